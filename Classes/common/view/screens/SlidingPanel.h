#pragma once

#include "engine/math/Ease.h"
#include "engine/scene/Node.h"

namespace common {

// A strip that slides in from an edge of the screen, and out again. A wish during a slide is carried out after it.
class SlidingPanel : public engine::Node {
public:
    virtual void setPanelVisible(bool visible);
    bool isPanelVisible() const { return wanted_; }
    void setPanelVisiblePosition(const engine::Vec2& position) { visiblePosition_ = position; }
    void tryRefreshState();

    void cleanup() override;

protected:
    explicit SlidingPanel(engine::EaseType arrival) : arrival_(arrival) {}
    virtual engine::Vec2 getHiddenPosition() const = 0;

    engine::Vec2 visiblePosition_;

private:
    engine::EaseType arrival_;
    bool wanted_ = false;
    bool sliding_ = false;
};

}  // namespace common
