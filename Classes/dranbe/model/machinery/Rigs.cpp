/*
 * Sets obstacles that already have bodies moving on springs and hinges, and starts endless actions
 * on nodes. To hold a stick, the hand is first made dynamic and steadied, then the stick is hinged
 * to the hand's body. Hinges and springs go through the loaded level's helper, so that level has
 * to be there first.
 */
#include "dranbe/model/machinery/Rigs.h"

#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace dranbe::model {

void makeSteadyProp(Obstacle* prop, const Drift& drift) {
    LevelHelper::makeDynamic(prop, 2, 20);
    prop->body->SetFixedRotation(true);
    if (drift.damping) prop->body->SetLinearDamping(*drift.damping);
    LevelHelper::createBalanceJoint(prop, drift.area, drift.impulse);
}

void holdStick(Obstacle* hand, Obstacle* stick, const Vec2& grip, const Drift& drift) {
    meetNothing(hand);
    makeSteadyProp(hand, drift);
    meetOnlySausages(stick);
    hingeInHand(hand, stick, grip, hand->getSize().height);
}

void hingeInHand(Obstacle* hand, Obstacle* stick, const Vec2& grip, float handHeight, float density, float spring) {
    LevelHelper& helper = loadedHelper();
    helper.makeDynamic(stick, b2::toMeters(handHeight / 2), density);
    // The hand has to be named before the joint is created, because the call below takes no second
    // body.
    helper.setNextJointOtherBody(hand);
    helper.createBouncyJoint(stick, grip, spring, 2 * b2_pi);
}

void makeWobbler(Obstacle* obstacle, const Wobble& wobble) {
    meetOnlySausages(obstacle);
    LevelHelper& helper = loadedHelper();
    makeHeavy(obstacle, b2::toMeters(wobble.diameter * obstacle->getSize().height), wobble.density);
    helper.createBouncyJoint(obstacle, {0.5f, 0}, wobble.spring, 2 * b2_pi);
}

void letBob(Obstacle* obstacle) {
    engine::physics::setType(obstacle->body, b2_dynamicBody);
    loadedHelper().createDistanceJointFromCenter(obstacle, 0.1f * muvex::nodehelper::vs.width, 1);
}

void tremble(Node* node, int places, float secondsEach, const Rect& reach) {
    auto* action = muvex::actionhelper::newaction()->forever()->sequence();
    for (int i = 0; i < places; ++i) {
        // The offsets are drawn once, here, so each round visits the same places. They are added
        // to the position at the time of the call, so the node doesn't wander off.
        const Vec2 offset{engine::uniformFloat(reach.getMinX(), reach.getMaxX()),
                          engine::uniformFloat(reach.getMinY(), reach.getMaxY())};
        action->moveto(secondsEach, node->getPosition() + offset);
    }
    action->end()->end()->run(node);
}

static void closeNowAndThen(Node* eye, float closedScaleX) {
    auto* action = muvex::actionhelper::newaction()->forever()->sequence();
    // The open scale is read now, so the eye must be open when this is called. A round takes 0.1 +
    // 2 + 0.1 + 0.1 = 2.3 seconds.
    action->scaleto(0.1f, eye->getScale())->delay(2)->scaleto(0.1f, closedScaleX, 0)->delay(0.1f);
    action->end()->end()->run(eye);
}

void blink(Node* eye) { closeNowAndThen(eye, 0); }

void squint(Node* eye) { closeNowAndThen(eye, eye->getScale()); }

}  // namespace dranbe::model
