#pragma once

#include "engine/scene/Layer.h"

#include <functional>
#include <vector>

namespace wistomere {

// A box with a title, a text and room for more, over a dimmed screen. Set it up, then init(), add it and roll it in.
class MessageRectangleLayer : public engine::Layer {
public:
    enum class ButtonType { Custom, Confirm, Cancel };

    void setMessage(const std::string& title, const std::string& text);
    void setSize(const engine::Size& size) { size_ = size; }
    void setDim(float dim);  // 0 to 1
    float getDim() const { return dim_; }
    // Two at most, for the lower edge. Only custom nodes have a look.
    void addCustomNode(Node* node) { entries_.push_back({ButtonType::Custom, nullptr, node, {}}); }
    void addButton(ButtonType type, std::function<void()> onClick) {
        entries_.push_back({type, std::move(onClick), nullptr, getDefaultButtonColor()});
    }
    engine::ColorRgb getDefaultButtonColor() const { return {117, 174, 99}; }
    bool init() override;

    engine::Vec2 getCenterContainerPoint() const;
    void addDimLayer(Node* stage);  // before the box itself is added there; it lets no touch through
    Node* getDimNode() const { return dimLayer_; }
    void addShakeWhenClickedOutside();
    bool fadeOutAndRemoveSelf();  // false when it has been called before

    void setLocalZOrder(int z) override;
    void onExit() override;

protected:
    struct ButtonTypeAndFunction {
        ButtonType type;
        std::function<void()> onClick;
        engine::RefPtr<Node> node;
        engine::ColorRgb color;
    };

    // Adds it to the box. Null for all but a custom node: a box that wants other buttons draws them here.
    virtual Node* createButton(const ButtonTypeAndFunction& entry);

private:
    void placeEntries();

    std::string title_;
    std::string text_;
    engine::Size size_;
    float dim_ = 0.5f;
    std::vector<ButtonTypeAndFunction> entries_;
    engine::RefPtr<engine::GradientLayer> dimLayer_;
    bool removed_ = false;
};

}  // namespace wistomere
