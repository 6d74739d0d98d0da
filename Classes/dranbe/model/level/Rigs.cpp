/*
 * Builds small machines out of obstacles with the LevelHelper of the loaded level: a drifting
 * prop, a stick held by such a prop, and a wobbler on a spring. The stick and the wobbler choose
 * their contacts first, then get their weight, and last their hinge. The blinking is apart from
 * this, an endless action on a node.
 */
#include "dranbe/model/level/Rigs.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/level/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

void makeSteadyProp(Obstacle* prop, const Drift& drift) {
    LevelHelper::makeDynamic(prop, 2, 20);
    prop->body->SetFixedRotation(true);
    prop->body->SetLinearDamping(2);
    LevelHelper::createBalanceJoint(prop, drift.area, drift.impulse);
}

void holdStick(Obstacle* hand, Obstacle* stick, const Vec2& grip, const Drift& drift) {
    b2::FILTER.setContactOnlyWith(hand->body, {});
    makeSteadyProp(hand, drift);
    meetOnlySausages(stick);
    LevelHelper& helper = Mvc::model()->getLevel()->levelHelper;
    helper.makeDynamic(stick, b2::toMeters(hand->getSize().height / 2), 1);
    // Counts for one joint, so it stands right before the hinge; otherwise the stick would be
    // pinned to the ground.
    helper.setNextJointOtherBody(hand);
    helper.createBouncyJoint(stick, grip, 1, 2 * b2_pi);
}

void makeWobbler(Obstacle* obstacle, const Wobble& wobble) {
    meetOnlySausages(obstacle);
    LevelHelper& helper = Mvc::model()->getLevel()->levelHelper;
    helper.makeDynamic(obstacle, b2::toMeters(wobble.diameter * obstacle->getSize().height), wobble.density);
    obstacle->body->SetGravityScale(1);
    helper.createBouncyJoint(obstacle, {0.5f, 0}, wobble.spring, 2 * b2_pi);
}

void blink(Node* eye) {
    auto* action = muvex::actionhelper::newaction()->forever()->sequence();
    // A round takes 0.1 + 2 + 0.1 + 0.1 = 2.3 seconds. The open size is read once, here, so the
    // eye must not be shut at the call.
    action->scaleto(0.1f, eye->getScale())->delay(2)->scaleto(0.1f, 0)->delay(0.1f)->end()->end()->run(eye);
}

}  // namespace dranbe::model
