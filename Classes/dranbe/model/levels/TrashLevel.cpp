/*
 * Nothing moves until a sausage sticks to the spike. Then lid and fish both get weight, and a
 * single strong push sends the lid to the right.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// The lid slides off a dustbin, and shows who lives in it.
class TrashLevel : public Level {
    void handleLevelLoaded() override { setForceSpikeFeedback(true); }

    void handleSausageAttachedToSpike() override {
        Obstacle* lid = solid("lid");
        makeHeavy(lid, 2, 2);
        lid->body->ApplyForceToCenter({3000, 0}, true);

        Obstacle* fish = solid("fish");
        makeHeavy(fish, 0.5f, 2);
        b2::FILTER.setContactType(fish->body, b2::BLUNT);
        // Sausages are not on this list, so they don't hold up the fish.
        b2::FILTER.setContactOnlyWith(fish->body, {b2::FIXED, b2::BLUNT});
    }
};

const LevelEntry<TrashLevel> TRASH("levelTrash");

}  // namespace dranbe::model
