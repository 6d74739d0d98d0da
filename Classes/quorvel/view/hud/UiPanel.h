#pragma once

#include "common/view/screens/SlidingPanel.h"

#include <functional>
#include <string>

namespace quorvel {

// A strip of buttons along the top of the screen that slides in and out.
class UiPanel : public common::SlidingPanel {
public:
    UiPanel() : SlidingPanel(engine::EaseType::SineOut) {}
    bool init() override;

    void setPanelVisible(bool visible) override;  // also puts it into the gameplay scene when it is nowhere yet

    static void addDiscBehind(engine::Node* icon);  // so that it shows on every sky

    engine::Node* createButton(const std::string& image, const std::string& extrusionImage, const std::string& icon,
                               std::function<void()> onClick);
    engine::Node* createButton(const std::string& image, const std::string& icon, std::function<void()> onClick);

protected:
    explicit UiPanel(engine::EaseType arrival) : SlidingPanel(arrival) {}
    engine::Vec2 getHiddenPosition() const override;
};

}  // namespace quorvel
