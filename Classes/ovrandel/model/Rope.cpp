#include "ovrandel/model/Rope.h"

#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace ovrandel::model {

using engine::Vec2;

namespace {

constexpr float SHORTEST_PIECE = 5;
constexpr float OVERLAP = 0.5f;
constexpr float CUT = 0.99f;  // of a peg's radius: a rope that lies on its rim doesn't cut it

}  // namespace

Rope* Rope::create(engine::Node* layer, const Vec2& start) {
    auto* rope = engine::autoreleased(new Rope);
    rope->layer_ = layer;
    rope->setStartPosition(start);
    return rope;
}

void Rope::setStartPosition(const Vec2& start) {
    points_.push_back({start, start});
    createSprite();
}

void Rope::setEndPosition(const Vec2& end) {
    endPosition_ = end;
    tryRemoveLastPoint();
    tryAddNewPoint();
    updateView();
}

// A bend holds for as long as the rope turns towards its peg there.
bool Rope::tryRemoveLastPoint() {
    if (points_.size() < 2) return false;
    const RopePoint& bend = points_.back();
    const Vec2 before = points_[points_.size() - 2].position;
    const auto sideOf = [&](const Vec2& point) { return (bend.position - before).cross(point - before); };
    if (sideOf(endPosition_) * sideOf(bend.pivot->getPosition()) >= 0) return false;

    bend.segment->removeFromParent();
    points_.pop_back();
    return true;
}

bool Rope::tryAddNewPoint() {
    const Vec2 last = points_.back().position;
    if (last.distance(endPosition_) <= SHORTEST_PIECE) return false;
    const Vec2 along = (endPosition_ - last).normalized();

    for (const RopePivot* pivot : pivots_) {
        const Vec2 centre = pivot->getPosition();
        std::vector<Vec2> cuts;
        muvex::MathUtils::getCircleLineCollisionBetweenPoints(last, endPosition_, centre, CUT * pivot->getRadius(),
                                                              cuts);
        if (cuts.size() != 2) continue;

        // The nearest point of the rim. Straight through the middle, either side will do.
        const Vec2 outward = along.cross(centre - last) > 0 ? -along.perpendicular() : along.perpendicular();
        const Vec2 bend = centre + outward * pivot->getRadius();
        points_.push_back({bend, bend - along * OVERLAP, pivot});
        createSprite();
        return true;
    }
    return false;
}

void Rope::createSprite() {
    RopePoint& point = points_.back();
    point.segment = muvex::spritehelper::newsprite("ropeTest2.png")
                        ->anchor({0, 0.5f})
                        ->pos(point.backPosition)
                        ->sth(THICKNESS)
                        ->add(layer_)
                        ->getsprite();
    segmentSize_ = point.segment->getContentSize();
    point.segment->getTexture()->setRepeat(true);
}

// The twist of the rope is counted from the free end, so that it seems to be pulled out of the start.
void Rope::updateView() {
    Vec2 next = endPosition_;
    float toEnd = 0;
    for (auto point = points_.rbegin(); point != points_.rend(); ++point) {
        const float length = point->position.distance(next);
        const float early = point->position.distance(point->backPosition);
        const float scale = point->segment->getScale();
        toEnd += length;
        point->segment->setTextureRect({-(toEnd + early) / scale, 0, (length + early) / scale, segmentSize_.height});
        muvex::nodehelper::set(point->segment)->rotrad(-(next - point->backPosition).angle());
        next = point->position;
    }
}

}  // namespace ovrandel::model
