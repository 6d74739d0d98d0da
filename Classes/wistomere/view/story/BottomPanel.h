#pragma once

#include "common/view/screens/SlidingPanel.h"

#include <functional>

namespace wistomere {

// A bar of the screen's width that rolls up from the bottom edge. At first it is hidden.
class BottomPanel : public common::SlidingPanel {
public:
    static BottomPanel* create(float height);
    // A round button for it.
    static Node* createButton(const std::string& image, const std::string& icon, std::function<void()> onClick);

private:
    BottomPanel() : SlidingPanel(engine::EaseType::SineInOut) {}
    engine::Vec2 getHiddenPosition() const override;
};

}  // namespace wistomere
