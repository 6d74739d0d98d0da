/*
 * Sets the pub up in two steps: init() makes the world with its contact filter, and createWorld()
 * then makes the level, which runs on that world's loop. The getters for the loop and the contacts
 * reach through world_, so init() has to come before them.
 */
#pragma once

#include "simulation/model/Model.h"
#include "simulation/model/World.h"
#include "torvid/model/Level.h"

namespace torvid::model {

// The night in which the pub lies, and its clock.
class Model : public simulation::Model {
public:
    void init() override {
        // Holds each number from 0 to 12 once, so its length matches the 13 types.
        static constexpr int LISTING[] = {0, 1, 3, 2, 5, 6, 7, 8, 9, 10, 11, 4, 12};
        world_.emplace(common::ContactFilter::Settings{.types = 13, .unknownType = 12, .listing = LISTING});
    }
    void createWorld() override;

    Level* getLevel() const { return level_; }
    muvex::MainGameLoop* getLoop() const { return world_->getLoop(); }
    common::ContactListener* getContactListener() const { return world_->getContactListener(); }
    const common::ContactFilter* getContactFilter() const { return world_->getContactFilter(); }
    muvex::CollisionWorld* getCollisionWorld() const override { return world_->getCollisionWorld(); }

    // Read anew at every tick: with 0.5 a tick of 0.02 seconds moves the pub on by 0.01.
    float timeScale = 1;  // of everybody in the pub

private:
    std::optional<simulation::World> world_;
    engine::RefPtr<Level> level_;
};

}  // namespace torvid::model
