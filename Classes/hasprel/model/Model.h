#pragma once

#include "hasprel/model/Vehicle.h"
#include "simulation/model/Fingers.h"
#include "simulation/model/Level.h"
#include "simulation/model/Model.h"

namespace hasprel::model {

// Twenty discs, and the finger that calls them.
class Model : public simulation::Model {
public:
    void createWorld() override;
    void createLevel();  // a football pitch under them; the scene itself has none

    const steering::Vehicle::Group& getVehicles() const { return vehicles_; }

private:
    void point(const std::optional<engine::Vec2>& at);

    std::optional<engine::Vec2> touchPoint_;  // in the world, while a finger is down
    engine::RefPtr<engine::Node> marker_;
    steering::Vehicle::Group vehicles_;  // the loop keeps them
    engine::RefPtr<muvex::MainGameLoop> loop_;
    engine::RefPtr<simulation::Level> level_;
    std::optional<simulation::Fingers> fingers_;
};

}  // namespace hasprel::model
