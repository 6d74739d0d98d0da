/*
 * Ties two balloons to strings when the level loads, and lets them rise from the first sausage
 * drop on. The BALLOONS table joins the obstacles that belong together, and all three handlers
 * walk it. For the rise a balloon goes along with its lift, its string and a callback that picks a
 * new colour.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Buoyancy.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

// Two balloons in party hats slip away upwards, and others keep coming from below.
class BalloonLevel : public Level {
    struct Balloon {
        const char* name;
        const char* string;
        const char* face;  // with the hat: a picture of its own, which the balloon's colour leaves alone
        int color;
        float gravityScale;
    };
    // A negative gravity scale turns the pull around: at -0.25 a balloon is pushed up with a
    // quarter of its weight.
    static constexpr Balloon BALLOONS[] = {
        {"balloon1", "balloonString1", "face1", 0x7C7EBD, -0.25f},
        {"balloon2", "balloonString2", "face2", 0xFC5BD6, -0.3f},
    };
    static constexpr int COLORS[] = {0xF04B3C, 0x7C7EBD, 0x3FEF9E, 0xFFFF3E, 0xFC5BD6};

    void handleLevelLoaded() override {
        for (const Balloon& kind : BALLOONS) {
            Obstacle *balloon = solid(kind.name), *string = solid(kind.string);
            levelHelper.makeDynamic(balloon, 1, 1);
            balloon->body->SetFixedRotation(true);
            balloon->body->SetLinearDamping(1);
            muvex::nodehelper::set(nodeOf(obstacle(kind.face)))->moveInside(nodeOf(balloon));
            // Otherwise the colour would tint the face too, as it is now a child of the balloon.
            nodeOf(balloon)->setCascadeColorEnabled(false);
            nodeOf(balloon)->setColor(rgb(kind.color));

            const float halfLength = b2::toMeters(string->getSize().height / 2);
            meetOnlySausages(string);
            levelHelper.makeDynamic(string, halfLength, 1);
            levelHelper.setNextJointOtherBody(balloon);
            // Speed and torque are 0, so no motor drives the string: it swings from its hinge
            // within the range.
            levelHelper.createRotatingJoint(string, 0, 0, aboveMiddle(string, 0.5f), b2_pi / 3);
        }
    }

    void handleFirstSausageDrop() override {
        for (const Balloon& kind : BALLOONS) {
            Obstacle* balloon = solid(kind.name);
            riseAgainAndAgain(balloon, kind.gravityScale, solid(kind.string),
                              [balloon] { nodeOf(balloon)->setColor(rgb(engine::pickOne(COLORS))); });
        }
    }

    void handleLevelComplete() override {
        // With no lift left, the linear damping of 1 slows the balloons down.
        for (const Balloon& kind : BALLOONS) solid(kind.name)->body->SetGravityScale(0);
    }
};

const LevelEntry<BalloonLevel> BALLOON("levelBalloon");

}  // namespace dranbe::model
