#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>

namespace quorvel {

enum class ButtonType : int {
    Continue = 0,
    LetsGo = 1,
    Back = 2,
    Yes = 3,
    Ok = 4,
    No = 5,
    Pause = 6,  // the only one that leaves the box open
    HintProgress = 7,
    UseHint = 8,
    CustomText = 9,
    CustomNode = 10,
};

// A message box with a title, a text and up to two buttons. Fill it in, init() it, give it its message id as name and
// hand it to the message registry. It closes when one of its buttons is pressed.
class MessageRectangleLayer : public engine::Layer {
public:
    MessageRectangleLayer();
    ~MessageRectangleLayer() override;

    // --- Before init() ---
    virtual void setMessage(const std::string& title, const std::string& text);
    virtual void addButton(ButtonType type, std::function<void()> onClick);
    virtual void addCustomTextButton(const std::string& text, std::function<void()> onClick,
                                     const engine::ColorRgb& color, float width);  // 0: the ordinary width
    virtual void addCustomNode(engine::Node* node);
    virtual void setDim(float amount);  // how dark everything behind the box becomes: 0 to 1
    virtual void setSize(const engine::Size& size);
    static engine::ColorRgb getDefaultButtonColor();

    bool init() override;

    // --- On screen ---
    virtual void addShakeWhenClickedOutside();
    virtual void addDimLayer();
    virtual engine::Node* getDimNode();
    virtual engine::Vec2 getCenterContainerPoint();
    bool fadeOutAndRemoveSelf();  // false when it is closing already
    void setLocalZOrder(int z) override;
    void onExit() override;
};

}  // namespace quorvel
