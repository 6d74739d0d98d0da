#pragma once

#include "test/Prototype.h"

namespace test {

// A thread from a fixed anchor to the finger. It winds round a peg and comes off again.
class RopeWeaving : public Prototype {
public:
    static constexpr engine::Vec2 PEG{200, 200};
    static constexpr float PEG_RADIUS = 30;

    void init() override;

    const std::vector<engine::Vec2>& getPoints() const { return points_; }  // the anchor, then those on the peg

private:
    void onTouchMoved(const engine::Touch& touch) override;
    void draw(const engine::Vec2& finger);
    static std::vector<engine::Vec2> cutsOf(const engine::Vec2& from, const engine::Vec2& to);

    engine::DrawNode* pen_ = nullptr;
    std::vector<engine::Vec2> points_ = {{100, 100}};
};

}  // namespace test
