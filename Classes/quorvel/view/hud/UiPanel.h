#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <string>

namespace quorvel {

// A strip of buttons along the top of the screen that slides in and out.
class UiPanel : public engine::Node {
public:
    bool init() override;
    void cleanup() override;

    void setPanelVisible(bool visible);  // also puts it into the gameplay scene when it is nowhere yet
    bool isPanelVisible() const { return wantedVisible_; }
    void setPanelVisiblePosition(const engine::Vec2& position) { visiblePosition_ = position; }
    void tryRefreshState();  // a wish during a slide is carried out after it

    static void addDiscBehind(engine::Node* icon);  // so that it shows on every sky

    engine::Node* createButton(const std::string& image, const std::string& extrusionImage, const std::string& icon,
                               std::function<void()> onClick);
    engine::Node* createButton(const std::string& image, const std::string& icon, std::function<void()> onClick);

private:
    bool sliding_ = false;
    bool wantedVisible_ = false;
    engine::Vec2 visiblePosition_;
};

}  // namespace quorvel
