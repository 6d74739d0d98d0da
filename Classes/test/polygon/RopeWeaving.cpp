#include "test/polygon/RopeWeaving.h"

#include "muvex/utils/MathUtils.h"

namespace test {

using engine::Vec2;

void RopeWeaving::init() {
    Prototype::init();
    pen_ = addPen();
}

void RopeWeaving::onTouchMoved(const engine::Touch& touch) {
    const Vec2 finger = inLayer(touch.getLocation());
    draw(finger);
    if (points_.size() >= 2 && cutsOf(points_[points_.size() - 2], finger).empty()) return points_.pop_back();

    // With one cut the finger is on the peg, and it is still open which way round the thread will go.
    const std::vector<Vec2> cuts = cutsOf(points_.back(), finger);
    if (cuts.size() != 2) return;
    const Vec2 along = (finger - points_.back()).normalized();
    const Vec2 outward = along.cross(PEG - finger) > 0 ? -along.perpendicular() : along.perpendicular();
    points_.push_back(PEG + outward * PEG_RADIUS);
    pen_->drawDot(points_.back(), 1, YELLOW);
}

// With a circle inside the peg's rim, so that a thread on the rim doesn't cut it.
std::vector<Vec2> RopeWeaving::cutsOf(const Vec2& from, const Vec2& to) {
    std::vector<Vec2> cuts;
    muvex::MathUtils::getCircleLineCollisionBetweenPoints(from, to, PEG, 0.9f * PEG_RADIUS, cuts);
    return cuts;
}

void RopeWeaving::draw(const Vec2& finger) {
    pen_->clear();
    pen_->drawDot(points_.back(), 5, GREEN);
    pen_->drawDot(finger, 5, RED);
    pen_->drawLine(points_.back(), finger, ORANGE);
    pen_->drawDot(PEG, PEG_RADIUS, BLUE);
    pen_->drawDot(PEG, 0.8f * PEG_RADIUS, YELLOW);
    for (std::size_t i = 1; i < points_.size(); ++i) pen_->drawLine(points_[i - 1], points_[i], ORANGE);
}

}  // namespace test
