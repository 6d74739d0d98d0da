#pragma once

#include "common/view/MessageRectangleLayer.h"

namespace quorvel {

enum class ButtonType : int {
    Continue = 0,
    LetsGo = 1,
    Back = 2,
    Yes = 3,
    Ok = 4,
    No = 5,
    Pause = 6,         // the only one that leaves the box open
    HintProgress = 7,  // no button: how soon the next hint comes
    UseHint = 8,       // can be pressed while there are hints
    CustomText = 9,    // by addCustomTextButton()
    CustomNode = 10,   // by addCustomNode()
};

// The puzzle's message box: its colours, a soft shadow, and buttons for hints.
class MessageRectangleLayer : public common::MessageRectangleLayer {
public:
    virtual void addButton(ButtonType type, std::function<void()> onClick);
    engine::ColorRgb getDefaultButtonColor() override;
    bool init() override;
    engine::Node* createDimLayer() override;
    virtual void addDimLayer();  // for a box that is shown without the message registry

protected:
    engine::ColorRgb getDarkColor() override;
    engine::ColorRgb getRefuseButtonColor() override { return {242, 108, 108}; }
    float getTextButtonWidth() override;
    engine::Node* createBoxButton(const engine::Size& size, const engine::ColorRgb& color,
                                  std::function<void()> onClick) override;
    engine::Node* createRoundButton(const char* icon, std::function<void()> onClick, bool disableOnClick) override;
    engine::Node* createButton(common::ButtonTypeAndFunction* entry) override;

private:
    engine::Node* createHintProgress();
    engine::Node* createUseHintButton(common::ButtonTypeAndFunction* entry);
};

}  // namespace quorvel
