/*
 * Turns the cork loose when a sausage sticks and shoots it almost straight up.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// The cork pops when the sausage sticks.
class ChampagneLevel : public Level {
    void handleSausageAttachedToSpike() override {
        Obstacle* cork = solid("cork");
        weighOutline(cork, 50);
        // For the first quarter second the cork hits nothing, so the bottle can't hold it back;
        // then it meets blunt and fixed things, if its body still exists.
        meetNothing(cork);
        runLater(0.25f, [cork] {
            if (cork->body) b2::FILTER.setContactOnlyWith(cork->body, {b2::BLUNT, b2::FIXED});
        });
        cork->body->SetGravityScale(1);
        cork->body->ApplyForceToCenter({2000, 40000}, true);
    }
};

const LevelEntry<ChampagneLevel> CHAMPAGNE("levelChampagne");

}  // namespace dranbe::model
