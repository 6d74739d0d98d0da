#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A hat drops out of the sky onto a pepper. Its outline is hollow, and comes to rest on a peg that nobody sees.
class MexicanHatLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        b2::FILTER.removeContactWith(solid("pepperSquare")->body, {b2::SAUSAGE});
        makeWobbler(solid("pepper"), {.diameter = 0.75f, .density = 0.05f, .spring = 2});

        Obstacle* hat = solid("hatOutline");
        const float above = b2::toMeters(nodehelper::vs.height / 2 + hat->getSize().height);
        physics::setTransform(hat->body, {hat->body->GetPosition().x, above}, 0);
        hat->body->SetGravityScale(1.25f);
        levelHelper.makeDynamic(hat, 1, 0.5f);
        hat->setImagePath(obstacle("hat")->getImagePath());
        if (!hat->getImagePath().empty()) display()->addObstacleToView(hat);
    }
};

const LevelEntry<MexicanHatLevel> MEXICAN_HAT("levelMexicanHat");

}  // namespace dranbe::model
