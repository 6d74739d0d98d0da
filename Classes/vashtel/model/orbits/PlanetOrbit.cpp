/*
 * Keeps a movable stretch of a large circle filled with dots. init walks both ends outwards until
 * they meet the screen's edge, and update lets each end take one step a frame. Dots come from a
 * pool and are free for it again once they have no parent.
 */
#include "vashtel/model/orbits/PlanetOrbit.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "vashtel/model/Basics.h"

namespace vashtel {

PlanetOrbit* PlanetOrbit::create() {
    auto* orbit = new PlanetOrbit;
    return engine::created(orbit, orbit->init());
}

void PlanetOrbit::init(float radius, int count) {
    // wrapped() divides by the count, so zero must not get through, and a second call would
    // replace a pool whose dots are in use.
    if (!muvex::Assertion::make(count > 0 && !pool_)) return;
    radius_ = radius;
    count_ = count;
    visibleRect_ = muvex::VisibleRect::getVisibleRect();
    pool_ = muvex::ExpandingObjectCache<OrbitPoint*>::create(OrbitPoint::create, &OrbitPoint::isActive);
    // A circle that is all on the screen has no end to find.
    for (int i = 0; i < count && checkNext();) ++i;
    for (int i = 0; i < count && checkPrev();) ++i;
}

void PlanetOrbit::update(float) {
    if (!pool_) return;
    checkNext();
    checkPrev();
}

bool PlanetOrbit::isPointVisible(int index) {
    index = wrapped(index);
    const float angle = 2 * PI * static_cast<float>(index) / static_cast<float>(count_);
    const engine::Vec2 place = engine::Vec2::forAngle(angle) * radius_;
    if (!visibleRect_.containsPoint(convertToWorldSpace(place))) return false;
    if (points_.contains(index)) return true;

    OrbitPoint* point = points_[index] = pool_->get();
    point->index = index;
    point->setPosition(place);
    point->setRotation(90 - muvex::MathUtils::fromRad(angle));
    addChild(point);
    last_ = index;  // whichever end it was made for: the leading one walks forward again
    return true;
}

bool PlanetOrbit::checkEnd(int& end, int outwards) {
    // Indices run round the circle: with 60 dots, the step after 59 is 0 and the step before 0 is
    // 59.
    if (const int beyond = wrapped(end + outwards); isPointVisible(beyond)) {
        end = beyond;
        return true;
    }
    // When both ends share one index, that dot stays even off the screen, so the ends cannot pass
    // each other.
    if (isPointVisible(end) || last_ == first_) return false;
    if (const auto gone = points_.extract(wrapped(end))) {
        gone.mapped()->removeFromParent();
        end = wrapped(end - outwards);
    }
    return false;
}

}  // namespace vashtel
