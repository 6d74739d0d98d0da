/*
 * Sets a whale drifting with an eye pinned to it, and uses the eye's visibility as the sign of a
 * hit. A contact with the whale shows the eye, and the next sausage to spawn hides it again.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// A whale drifts in its sleep, and opens an eye when a sausage hits it.
class WhaleLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* whale = solid("whale");
        makeSteadyProp(whale, {.impulse = {10, 15}, .damping = {}});

        Obstacle* eye = solid("eye");
        // The eye has to be dynamic for the pin to carry it along with the whale.
        physics::setType(eye->body, b2_dynamicBody);
        pinTo(eye, whale);
        b2::contacts()->registerBeginContactListener(whale, [eye](Ref*) { nodeOf(eye)->setVisible(true); });
    }

    void handleSausageSpawn() override { nodeOf(solid("eye"))->setVisible(false); }
};

const LevelEntry<WhaleLevel> WHALE("levelWhale");

}  // namespace dranbe::model
