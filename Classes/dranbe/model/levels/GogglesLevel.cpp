/*
 * Floats the goggles as a steady prop and lets bubbles rise around them: the one drawn in the
 * level, and up to five copies of it with random size, place and lift. The drawn bubble and its
 * copies all go through letRise, so they collide and slow down alike.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Buoyancy.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/RenderUtils.h"

namespace dranbe::model {

// A fish has found a diving mask, deep down where the bubbles rise.
class GogglesLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0x2A2773);
        setHintColor(0xDDDDDD);
        setForceSpikeFeedback(true);
        makeSteadyProp(solid("goggles"), {.impulse = {15, 15}, .damping = {}});

        letRise(solid("bubble"), -0.25f);
        const parser::Obstacle* drawn = parser.getObstacle("bubble");
        // There are no copies if the level has no such drawing, or if it has no physics, since
        // letRise works on a body.
        for (int i = 0; i < 5 && drawn && !drawn->physicsless; ++i) {
            parser::Obstacle copy = *drawn;
            copy.rect =
                muvex::RenderUtils::scaleRectBy(drawn->drawnRect, {0.5f, 0.5f}, engine::uniformFloat(0.2f, 1), true);
            copy.rect.origin += Vec2{engine::uniformFloat(-25, 75), engine::uniformFloat(-200, 0)};
            letRise(createObstacle(copy), -engine::uniformFloat(0.2f, 0.3f));
        }
    }

    // The scale must be negative: Box2D multiplies gravity by it, so -0.25 pulls the bubble
    // upwards with a quarter of the usual strength.
    static void letRise(Obstacle* bubble, float gravityScale) {
        engine::physics::setType(bubble->body, b2_dynamicBody);
        bubble->body->SetFixedRotation(true);
        bubble->body->SetLinearDamping(1);
        b2::FILTER.setContactOnlyWith(bubble->body, {b2::SAUSAGE, b2::BLUNT});
        riseAgainAndAgain(bubble, gravityScale);
    }
};

const LevelEntry<GogglesLevel> GOGGLES("levelGoggles");

}  // namespace dranbe::model
