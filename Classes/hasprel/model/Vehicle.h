#pragma once

#include "engine/scene/Node.h"
#include "steering/Vehicle.h"

#include <optional>

namespace hasprel::model {

// A red disc that drives about. It steers in the plane of x and z, and z is up the screen.
class Vehicle : public engine::Ref {
public:
    static constexpr float POINTS_PER_UNIT = 20;

    static Vehicle* create(engine::Node* world);  // at rest in the middle of the screen

    // It heads for the target, a place in the world, or wanders without one.
    void update(float dt, const std::optional<engine::Vec2>& target, const steering::Vehicle::Group& others);
    steering::Vehicle& getSteering() { return steering_; }

private:
    void wrapAroundScreen();

    steering::Vehicle steering_;
    engine::RefPtr<engine::Node> node_;
};

}  // namespace hasprel::model
