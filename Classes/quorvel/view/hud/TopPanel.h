#pragma once

#include "quorvel/view/hud/UiPanel.h"

namespace quorvel {

// A high panel at the top of the screen.
class TopPanel : public UiPanel {
public:
    TopPanel() : UiPanel(engine::EaseType::SineInOut) {}
    bool init() override;

    static engine::Node* createButton(const std::string& image, const std::string& extrusionImage,
                                      const std::string& icon, std::function<void()> onClick);

private:
    engine::Vec2 getHiddenPosition() const override;
};

}  // namespace quorvel
