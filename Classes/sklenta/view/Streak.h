#pragma once

#include "engine/scene/DrawNode.h"
#include "muvex/view/effects/Particle.h"

namespace sklenta::view {

// The skid mark of one braking: it grows wider while the car brakes, throws up squares, and stays on the road.
class Streak : public engine::DrawNode {
public:
    static Streak* create(const engine::ColorRgb& color);

    void setMarkColor(const engine::ColorRgb& color);  // from the next mark on
    void setMarking(bool on);                          // once it is on the road
    bool isMarking() const { return bool(particle_); }
    // Once a frame. The point is in the parent; the squares fly off at the angle, in degrees.
    void mark(const engine::Vec2& point, float angle);
    engine::Vec2 getEnd() const { return getPosition() + lastMark_; }  // in the parent
    void reset() { intensity_ = 0; }

private:
    engine::ColorRgb markColor_;
    engine::RefPtr<muvex::Particle> particle_;
    engine::Vec2 lastMark_;
    int intensity_ = 0;  // 0 to 30: the width
};

}  // namespace sklenta::view
