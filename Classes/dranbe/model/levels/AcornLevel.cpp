/*
 * Hinges a leaf to an acorn at the first sausage drop and hands the acorn to relaunch, with a
 * callback that brings the leaf along. The hinge lasts until the level is complete, when it is
 * destroyed and the leaf comes loose.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// An acorn tumbles up and down with its leaf, which comes off when the sausage sticks.
class AcornLevel : public Level {
    void handleLevelLoaded() override { makeTossable(solid("acorn"), 1); }

    void handleFirstSausageDrop() override {
        Obstacle* acorn = solid("acorn");
        Obstacle* leaf = solid("leaf");
        levelHelper.makeDynamic(acorn, 0.5f, 1);
        makeHeavy(leaf, 0.1f, 0.3f);
        meetOnlySausages(leaf);
        levelHelper.setNextJointOtherBody(acorn);
        // The leaf's lower left corner: a leaf of 2 by 1 metres around (5, 5) is hinged at (4,
        // 4.5).
        const b2Vec2 stalk = leaf->body->GetPosition() - b2::toMeters(Vec2(leaf->getSize()) / 2);
        levelHelper.createRotatingJoint(leaf, 0, 0, stalk, b2_pi / 6);

        // The leaf takes the same shift as the tossed acorn; otherwise the hinge would be
        // stretched across the jump and yank at both.
        const auto takeLeafAlong = [acorn, leaf](const b2Vec2& shift) {
            leaf->body->SetLinearVelocity(b2Vec2_zero);
            physics::setTransform(leaf->body, leaf->body->GetPosition() + shift, leaf->body->GetAngle());
            acorn->body->ApplyAngularImpulse(0.01f, true);
        };
        relaunch(acorn, {.gravityScale = 0.5f, .spread = 0.1f, .turn = 0, .spin = 0.002f, .onTossed = takeLeafAlong});
    }

    void handleLevelComplete() override {
        if (b2Joint* stalk = LevelHelper::getRotatingJoint(solid("leaf"))) physics::destroyJoint(stalk);
    }
};

const LevelEntry<AcornLevel> ACORN("levelAcorn");

}  // namespace dranbe::model
