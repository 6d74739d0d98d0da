/*
 * Drives the hammer by a motor on its hinge that stays switched on, while an endless action on the
 * hammer's node merely flips the sign of its speed. The hinge's limits end each stroke, and the
 * motor presses the hammer against them until the next flip. A sausage that is stuck when a strike
 * falls due keeps the flip from happening.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace muvex;

// A hammer strikes to the left and rises again. With a sausage on its claw it stays up.
class HammerLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* hammer = firstSolid();
        levelHelper.makeDynamic(hammer, 1, 100);
        b2::FILTER.setContactType(hammer->body, b2::SPIKY);
        meetOnlySausages(hammer);
        b2RevoluteJoint* hinge = levelHelper.createRotatingJoint(hammer, 0, 5000, aboveMiddle(hammer, -0.5f), b2_pi);
        hinge->SetLimits(-b2_pi / 2, 0);
        // The first blow begins here at load, so the action's first strike, 1.5 seconds later,
        // changes nothing. At full speed the quarter turn between the limits takes about 0.67
        // seconds, well within either delay.
        hinge->SetMotorSpeed(-SWING_SPEED);
        hinge->EnableMotor(true);

        const auto strike = [this, hinge] {
            const Sausage* sausage = pin->getReleasedSausage();
            // When the strike is skipped, the speed stays as rise left it, and the hammer remains
            // up.
            if (!sausage || !sausage->isStuck()) hinge->SetMotorSpeed(-SWING_SPEED);
        };
        const auto rise = [hinge] { hinge->SetMotorSpeed(SWING_SPEED); };
        auto* blows = actionhelper::newaction()->forever()->sequence();
        blows->delay(1.5f)->func(strike)->delay(2)->func(rise)->end()->end()->run(nodeOf(hammer));
    }

    static constexpr float SWING_SPEED = 3 * b2_pi / 4;  // radians a second
};

const LevelEntry<HammerLevel> HAMMER("levelHammer");

}  // namespace dranbe::model
