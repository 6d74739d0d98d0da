#pragma once

#include "ovrandel/model/Rope.h"
#include "ovrandel/model/physics/Rope.h"
#include "simulation/model/Model.h"
#include "simulation/model/World.h"

namespace ovrandel::model {

// Two pegs, and a rope whose free end follows the finger.
class Model : public simulation::Model {
public:
    void createLevel(engine::Node* layer);  // which shows the rope and hears the finger; all places are its own
    void createChain(muvex::CollisionWorld* world);  // beside the rope, in a world that has had no `init` yet

    Rope* getRope() const { return rope_; }
    muvex::MainGameLoop* getLoop() const { return loop_; }
    // Null without a chain.
    physics::Rope* getChain() const { return chain_; }
    muvex::CollisionWorld* getCollisionWorld() const override { return collisionWorld_; }
    const common::ContactFilter* getContactFilter() const;

private:
    engine::Node* layer_ = nullptr;
    engine::RefPtr<muvex::MainGameLoop> loop_;
    engine::RefPtr<Rope> rope_;
    engine::RefPtr<muvex::CollisionWorld> collisionWorld_;
    engine::RefPtr<physics::Rope> chain_;
};

}  // namespace ovrandel::model
