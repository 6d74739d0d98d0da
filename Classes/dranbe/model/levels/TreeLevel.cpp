/*
 * Makes a dynamic sensor of each obstacle that has a body and "leaf" in its image path. The first
 * touch sets its gravity, and from then on it falls.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

#include <string>

namespace dranbe::model {

// A leaf that the sausage brushes sails to the ground.
class TreeLevel : public Level {
    void handleLevelLoaded() override {
        for (Obstacle* leaf : levelHelper.obstacles) {
            if (!leaf->body || leaf->getImagePath().find("leaf") == std::string::npos) continue;
            engine::physics::setType(leaf->body, b2_dynamicBody);
            // A sensor reports the touch but doesn't push back, so the sausage flies on through
            // the leaves.
            engine::physics::setSensor(leaf->body->GetFixtureList(), true);
            meetOnlySausages(leaf);
            b2::contacts()->registerBeginContactListener(leaf, [leaf](engine::Ref*) {
                leaf->body->SetGravityScale(0.5f);
                // Box2D doesn't move a sleeping body, and a new gravity scale alone doesn't wake
                // it.
                leaf->body->SetAwake(true);
            });
        }
    }
};

const LevelEntry<TreeLevel> TREE("levelTree");

}  // namespace dranbe::model
