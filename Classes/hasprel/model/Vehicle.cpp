/*
 * Moves a disc by steering forces and draws it where they take it. An update picks a wish, seeking
 * or wandering, adds the avoidance of neighbours, applies the sum, wraps the position at the edges
 * and then moves the node. Steering counts in units and the node in points, 20 to the unit.
 */
#include "hasprel/model/Vehicle.h"

#include "muvex/utils/render/primitivehelper.h"
#include "muvex/utils/render/view.h"

namespace hasprel::model {

namespace {

using steering::Vec3;

constexpr float MAX_FORCE = 5;
constexpr float SEEKING_SPEED = 1;
constexpr float WANDERING_SPEED = 0.5f;
constexpr float FORESIGHT = 1;  // how long before a collision it gives way
constexpr float AVOIDANCE_WEIGHT = 20;

// Drops the height, so that no force can lift a disc out of the plane.
Vec3 flat(const Vec3& force) { return {force.x, 0, force.z}; }

// Past one edge a disc comes in at the other: with an edge of 8, 8.1 becomes -8 and -8.1 becomes
// 8.
float wrapped(float place, float edge) { return place < -edge ? edge : place > edge ? -edge : place; }

}  // namespace

Vehicle* Vehicle::create(engine::Node* world) {
    auto* vehicle = engine::autoreleased(new Vehicle);
    vehicle->steering_.setMaxForce(MAX_FORCE);
    vehicle->node_ = muvex::primitivehelper::newprimitive()
                         ->fillcolor({1, 0, 0, 1})
                         ->drawfillcircle(POINTS_PER_UNIT * vehicle->steering_.radius(), 32)
                         ->name("disc")
                         ->add(world)
                         ->get();
    return vehicle;
}

void Vehicle::update(float dt, const std::optional<engine::Vec2>& target, const steering::Vehicle::Group& others) {
    // A target at (100, 40) in points is (5, 0, 2) in units. Wandering adds the forward direction,
    // which keeps the disc driving on.
    const Vec3 wish = target ? flat(steering_.steerForSeek(Vec3{target->x, 0, target->y} / POINTS_PER_UNIT))
                             : flat(steering_.steerForWander(dt)) + steering_.forward();
    steering_.setMaxSpeed(target ? SEEKING_SPEED : WANDERING_SPEED);
    const Vec3 avoidance = flat(steering_.steerToAvoidNeighbors(FORESIGHT, others));
    // The weight lets avoidance outdo the wish when both pull, so discs gathering at a finger
    // still give way.
    steering_.applySteeringForce(wish + avoidance * AVOIDANCE_WEIGHT, dt);

    wrapAroundScreen();
    node_->setPosition(engine::Vec2(steering_.position().x, steering_.position().z) * POINTS_PER_UNIT);
}

void Vehicle::wrapAroundScreen() {
    // Half the size, because the world's origin is in the middle: a width of 320 points gives an
    // edge of 8 units.
    const engine::Size edge = muvex::view::getVisibleRect(true).size / 2 / POINTS_PER_UNIT;
    const Vec3 at = steering_.position();
    steering_.setPosition({wrapped(at.x, edge.width), at.y, wrapped(at.z, edge.height)});
}

}  // namespace hasprel::model
