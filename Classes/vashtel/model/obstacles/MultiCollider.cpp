/*
 * Rolls two bands that share a planet and treats them as one obstacle: attaching, detaching and
 * the question whether a point is covered are passed on to both. The bands are drawn at random in
 * create(), and the planet is settled on before they are attached to it.
 */
#include "vashtel/model/obstacles/MultiCollider.h"

#include "engine/base/Random.h"

namespace vashtel {

MultiCollider* MultiCollider::create() {
    const auto draw = [](int least, int most) { return static_cast<float>(engine::uniformInt(least, most)); };
    const Collider::Settings inner{.spiked = true, .width = draw(20, 30), .speed = draw(40, 180), .arc = draw(20, 70)};
    // The inner width is the outer offset: an inner band of 25 and an outer one of 30 reach 55
    // together, and the draws allow 40 to 70.
    const Collider::Settings outer{
        .offset = inner.width, .width = draw(20, 40), .speed = draw(40, 180), .arc = draw(20, 70)};

    auto* both = new MultiCollider;
    both->colliders_.pushBack(Collider::create(inner));
    both->colliders_.pushBack(Collider::create(outer));
    return engine::created(both, both->init());
}

void MultiCollider::attachToPlanet(Planet* planet) {
    settleOn(planet);
    for (Collider* collider : colliders_) collider->attachToPlanet(planet);
}

void MultiCollider::detachFromPlanet() {
    for (Collider* collider : colliders_) collider->detachFromPlanet();
    Obstacle::detachFromPlanet();
}

bool MultiCollider::covers(const engine::Vec2& point, float margin, float seconds) {
    return std::ranges::any_of(colliders_, [&](Collider* band) { return band->covers(point, margin, seconds); });
}

}  // namespace vashtel
