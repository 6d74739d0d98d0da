/*
 * Floats an obstacle on a chain of joints, or sends one up through the screen again and again. In
 * the first case the slider runs on a rail, the carrier hangs on the slider and the floater rocks
 * on the carrier. In the second a step listener watches the height and puts the riser back below.
 */
#include "dranbe/model/machinery/Buoyancy.h"

#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

void setAfloat(Obstacle* floater, const Raft& raft, const Afloat& afloat) {
    LevelHelper& helper = loadedHelper();
    helper.makeDynamic(floater, 0.5f, afloat.density);
    floater->body->SetLinearDamping(1);
    for (Obstacle* brick : {raft.slider, raft.carrier}) {
        engine::physics::setType(brick->body, b2_dynamicBody);
        meetNothing(brick);
        brick->body->SetFixedRotation(true);
    }
    raft.carrier->body->SetGravityScale(0.05f);

    // The rail is centred on the floater: on a screen 320 wide with the floater at x 50, way is 96
    // and the rail runs from 2 to 98.
    const float way = 0.3f * muvex::nodehelper::vs.width, x = b2::fromMeters(floater->body->GetPosition().x);
    helper.createHorizontalPrismaticJoint(raft.slider, {x - way / 2, x + way / 2}, 0);
    if (afloat.drifts) helper.createBalanceJoint(raft.slider, {b2::toMeters(way), 0}, {0.5f, 0});
    // This holds for the joint that is made next, so each call must stand right before its own
    // joint.
    helper.setNextJointOtherBody(raft.slider);
    helper.createDistanceJointFromCenter(raft.carrier, 1, 30);
    helper.setNextJointOtherBody(raft.carrier);
    helper.createBouncyJoint(floater, afloat.hinge, afloat.spring, afloat.range);
}

void riseAgainAndAgain(Obstacle* riser, float gravityScale, Obstacle* load, std::function<void()> onReturn) {
    riser->body->SetGravityScale(gravityScale);
    const Size screen = muvex::nodehelper::vs;
    // High enough for riser and load to be out of sight: 240 + 60 + 40 = 340 points for a screen
    // 480 high and heights of 60 and 40.
    const float top = b2::toMeters(screen.height / 2 + riser->getSize().height + (load ? load->getSize().height : 0));
    b2::steps()->addPreSolveListener(riser, [=, startX = riser->body->GetPosition().x](float) {
        if (!riser->body || riser->body->GetPosition().y <= top) return;
        // Reckoned from the first x and not from the present one, so the shifts don't add up.
        const float x = startX + b2::toMeters(0.15f * screen.width * engine::uniformFloat(-1, 0));
        for (Obstacle* part : {load, riser}) {
            if (!part) continue;
            part->body->SetLinearVelocity(b2Vec2_zero);
            engine::physics::setTransform(part->body, {x, -top}, 0);
        }
        if (onReturn) onReturn();
    });
}

}  // namespace dranbe::model
