#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/DrawNode.h"
#include "engine/scene/Layer.h"

#include <vector>

namespace test {

// A small experiment that is tried with a finger. It has a layer of its own in the running scene for as long as it
// lives; all its places are that layer's.
class Prototype : public engine::Ref {
public:
    ~Prototype() override;
    virtual void init();

    engine::Layer* getLayer() const { return layer_; }

protected:
    static constexpr engine::ColorRgbaF WHITE{1, 1, 1, 1};
    static constexpr engine::ColorRgbaF RED{1, 0, 0, 1};
    static constexpr engine::ColorRgbaF ORANGE{1, 0.5f, 0, 1};
    static constexpr engine::ColorRgbaF YELLOW{1, 1, 0, 1};
    static constexpr engine::ColorRgbaF GREEN{0, 1, 0, 1};
    static constexpr engine::ColorRgbaF BLUE{0.2f, 0.45f, 1, 1};  // a pure one is lost on the board

    virtual void onTouchBegan(const engine::Touch&) {}
    virtual void onTouchMoved(const engine::Touch& touch) = 0;
    virtual void onTouchEnded(const engine::Touch&) {}

    engine::Vec2 inLayer(const engine::Vec2& onScreen) const { return layer_->convertToNodeSpace(onScreen); }
    engine::DrawNode* addPen();  // its lines are one unit wide

private:
    engine::RefPtr<engine::Layer> layer_;
};

}  // namespace test
