#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <string>

namespace engine {
class Sprite;
}

namespace common {

enum class ButtonType : int {
    CONTINUE = 0,
    LETS_GO = 1,
    BACK = 2,
    YES = 3,
    OK = 4,
    NO = 5,
    PAUSE = 6,  // the only one that leaves the box open
    CUSTOM_TEXT = 7,
    CUSTOM_NODE = 8,
};

// One button of a message box, before it is made.
class ButtonTypeAndFunction : public engine::Ref {
public:
    ButtonType type = ButtonType::OK;
    std::function<void()> onClick;
    std::string text;                      // of a CUSTOM_TEXT button
    muvex::AtomicRef<engine::Node*> node;  // of a CUSTOM_NODE entry
    engine::ColorRgb color;
    float width = 0;  // 0: the ordinary one
};

// A message box with a title, a text and up to two buttons. Fill it in, init() it, give it its message id as name and
// hand it to the message registry. It closes when one of its buttons is pressed.
class MessageRectangleLayer : public engine::Layer {
public:
    MessageRectangleLayer();
    ~MessageRectangleLayer() override;

    // Both as 0xRRGGBB; games may change them.
    static int backgroundDarkColor;    // the text and the lower half
    static int backgroundButtonColor;  // the round buttons

    // --- Before init() ---
    virtual void setMessage(const std::string& title, const std::string& message);
    virtual void addButton(ButtonType type, const std::function<void()>& onClick);
    virtual void addCustomTextButton(const std::string& text, const std::function<void()>& onClick,
                                     const engine::ColorRgb& color, float width);
    virtual void addCustomNode(engine::Node* node);
    virtual void setDim(float amount);  // how dark everything behind the box becomes: 0 to 1
    virtual void setSize(const engine::Size& size);
    virtual engine::ColorRgb getDefaultButtonColor() { return {117, 174, 99}; }

    bool init() override;

    // --- On screen ---
    virtual void addShakeWhenClickedOutside();
    virtual engine::Node* createDimLayer();  // null when nothing is to be dimmed
    virtual engine::Node* getDimNode();
    virtual engine::Vec2 getCenterContainerPoint();
    bool fadeOutAndRemoveSelf();  // false when it is closing already

    void setLocalZOrder(int z) override;  // the dim layer's too
    void onExit() override;

    // A face of one colour on a darker base, onto which it sinks when pressed.
    static engine::Sprite* createExcrudedButton(const engine::Size& size, const engine::ColorRgb& color,
                                                std::function<void()> onClick, bool disableOnClick);
    // A picture that changes to a shorter one when pressed, with an icon on top.
    static engine::Sprite* createExcrudedButton(const char* image, const char* pressedImage, const char* icon,
                                                std::function<void()> onClick, bool disableOnClick, float iconSize);

protected:
    // --- The look, for games with one of their own ---
    virtual engine::ColorRgb getDarkColor();
    virtual engine::ColorRgb getLowerHalfColor() { return getDarkColor(); }
    virtual engine::ColorRgb getTitleColor() { return {169, 169, 169}; }
    virtual engine::ColorRgb getRefuseButtonColor() { return {0xE0, 0x61, 0x86}; }
    virtual float getTextButtonWidth() { return 125; }
    virtual engine::Node* createBoxButton(const engine::Size& size, const engine::ColorRgb& color,
                                          std::function<void()> onClick);
    virtual engine::Node* createRoundButton(const char* icon, std::function<void()> onClick, bool disableOnClick);

    // Adds the button to the box; null for a type that the box doesn't know.
    virtual engine::Node* createButton(ButtonTypeAndFunction* entry);
    virtual engine::Node* createTextButton(ButtonTypeAndFunction* entry, const std::string& text);
    engine::Node* addTextButton(engine::Node* button, const std::string& text);
    std::function<void()> closing(ButtonTypeAndFunction* entry);  // closes the box, then calls the entry's function
    bool hasTitle() const { return !title_.empty(); }

private:
    void buildHalves();
    void buildButtons();

    muvex::AtomicRef<engine::GradientLayer*> dim_;
    muvex::AtomicRef<engine::Node*> dimHolder_;  // stands in the scene, right behind the box
    bool closing_ = false;
    float dimAmount_ = 0.5f;
    engine::Size size_;
    engine::RefVector<ButtonTypeAndFunction> buttons_;
    muvex::AtomicRef<engine::Node*> bottomHalf_;
    muvex::AtomicRef<engine::Node*> topHalf_;
    std::string title_;
    std::string message_;
};

}  // namespace common
