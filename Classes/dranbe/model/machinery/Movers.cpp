/*
 * Keeps obstacles travelling by the motor of a rail, by tosses from below or by gravity alone.
 * putOnRail must come before the rail's other functions, which look the joint up and do nothing
 * without it. pingPong, wrapAround and relaunch watch the body from step listeners, while
 * dropCopies runs on node actions.
 */
#include "dranbe/model/machinery/Movers.h"

#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {

b2PrismaticJoint* driveAlongRail(Obstacle* obstacle, float speed) {
    b2PrismaticJoint* rail = LevelHelper::getPrismaticJoint(obstacle);
    if (!rail) return nullptr;
    rail->SetMotorSpeed(speed);
    rail->SetMaxMotorForce(1000);
    rail->EnableMotor(true);
    return rail;
}

// The end that its motor is heading for.
bool isAtRailEnd(const b2PrismaticJoint* rail) {
    // Travel is counted from 0 at the left end. With an upper limit of 6 and 5.9 travelled, a
    // motor going right has 0.1 left and is at its end; one going left still has 5.9 to go.
    const float travelled = rail->GetJointTranslation();
    return (rail->GetMotorSpeed() > 0 ? rail->GetUpperLimit() - travelled : travelled) < 0.2f;
}

void driftDown(Obstacle* obstacle, float density, bool fadeIn) {
    if (!obstacle->body) return;
    weighOutline(obstacle, density);
    // The random scale lets copies fall at slightly different rates.
    obstacle->body->SetGravityScale(uniformFloat(0.3f, 0.4f));
    obstacle->body->SetAwake(true);
    if (!fadeIn) return;
    nodeOf(obstacle)->setOpacity(0);
    actionhelper::newaction()->fadein(0.5f)->run(nodeOf(obstacle));
}

}  // namespace

void putOnRail(Obstacle* obstacle, LevelHelper::Range points) {
    physics::setType(obstacle->body, b2_dynamicBody);
    loadedHelper().createHorizontalPrismaticJoint(obstacle, points, 0);
}

void balanceOn(Obstacle* brick, Obstacle* rider, float spring) {
    meetOnlySausages(brick);
    meetOnlySausages(rider);
    LevelHelper& helper = loadedHelper();
    helper.makeDynamicBox(rider, {0.2f, b2::toMeters(rider->getSize().height / 2)}, 0.1f);
    rider->body->SetGravityScale(1);
    helper.setNextJointOtherBody(brick);
    // The hinge is the middle of the rider's lower edge, and it may sway within a range of 60
    // degrees.
    helper.createBouncyJoint(rider, {0.5f, 0}, spring, b2_pi / 3);
}

void pingPong(Obstacle* brick) {
    b2PrismaticJoint* rail = driveAlongRail(brick, -2);
    if (!rail) return;
    b2::steps()->addPreSolveListener(brick, [rail](float) {
        // Once the speed is reversed the other end is the one that counts, so it turns once and
        // doesn't flip again in the next step.
        if (isAtRailEnd(rail)) rail->SetMotorSpeed(-rail->GetMotorSpeed());
    });
}

void wrapAround(Obstacle* obstacle, float speed, Obstacle* rider) {
    const b2PrismaticJoint* rail = driveAlongRail(obstacle, speed);
    if (!rail) return;
    b2::steps()->addPreSolveListener(obstacle, [=, y = obstacle->body->GetPosition().y](float) {
        // With a sausage on it, it stays where it was hit.
        if (!isAtRailEnd(rail) || Model::current()->getLevel()->isReleasedSausageStuck()) return;
        // Goes back by the whole rail against the direction of travel: at speed 2 with an upper
        // limit of 6, x 2.9 becomes -3.1. The height is the one it had at the start.
        const b2Vec2 place{obstacle->body->GetPosition().x - std::copysign(rail->GetUpperLimit(), speed), y};
        physics::setTransform(obstacle->body, place, 0);
        if (rider) physics::setTransform(rider->body, place, 0);
    });
}

void setDriven(Obstacle* obstacle, bool driven) {
    // The speed stays set, so a motor that is switched on again goes on the same way.
    if (b2PrismaticJoint* rail = LevelHelper::getPrismaticJoint(obstacle)) rail->EnableMotor(driven);
}

void makeTossable(Obstacle* obstacle, float density) {
    physics::setType(obstacle->body, b2_dynamicBody);
    obstacle->body->GetFixtureList()->SetDensity(density);
    obstacle->body->SetLinearDamping(0.1f);
    obstacle->body->SetAngularDamping(0);
}

void relaunch(Obstacle* obstacle, const Toss& toss) {
    b2Body* body = obstacle->body;
    body->SetGravityScale(toss.gravityScale);
    body->SetAwake(true);
    const Size screen = nodehelper::vs;
    // For a screen 480 high this is 336 points below the middle, and so 96 below the lower edge.
    const float launchLine = b2::toMeters(-0.7f * screen.height);
    b2::steps()->addPreSolveListener(obstacle, [=, start = nodeOf(obstacle)->getPosition().x](float) {
        const b2Vec2 from = body->GetPosition();
        // Both tests are needed: a body that was just tossed is still at the launch line, but it
        // is rising and so isn't tossed twice.
        if (from.y >= launchLine || body->GetLinearVelocity().y >= -1)
            return body->ApplyAngularImpulse(toss.spin, true);

        const b2Vec2 to{b2::toMeters(start + toss.spread * screen.width * uniformFloat(-1, 1)), launchLine};
        physics::setTransform(body, to, body->GetAngle() + toss.turn);
        const Level* level = Model::current()->getLevel();
        // A stuck sausage makes the toss 1.4 times as fast: 23.8 to 26.2 metres a second on a
        // screen 480 high, instead of 17 to 18.7.
        const bool isLoaded = level->isReleasedSausageStuck();
        // The height counts in points here, not in metres.
        body->SetLinearVelocity({0, screen.height * (isLoaded ? 1.4f : 1) * uniformFloat(1, 1.1f) * 17 / 480});
        if (toss.onTossed) toss.onTossed(to - from);
        if (!isLoaded || level->getPin()->getSausage()) return;  // nothing hangs on it, or the hand has taken it

        // The sausage and its spike are tossed with it, or they would be torn apart.
        const auto takeAlong = [&](b2Body* piece) {
            // The piece's offset from the body is turned by the same angle as the body: with a
            // turn of 30 degrees, (1, 0) becomes about (0.87, 0.5). The piece's own angle is kept.
            const b2Vec2 place = to + b2Mul(b2Rot(toss.turn), piece->GetPosition() - from);
            physics::setTransform(piece, place, piece->GetAngle());
            piece->SetLinearVelocity(body->GetLinearVelocity());
        };
        for (b2Body* piece : level->getPin()->getReleasedSausage()->getBodies()) takeAlong(piece);
        for (const SausageSpike* spike : level->getSpikes()) takeAlong(spike->body);
    });
}

void makeLoose(Obstacle* box, float density) {
    if (!box->body) return;
    weighOutline(box, density);
    box->body->SetGravityScale(1);
    box->body->SetLinearDamping(0.1f);
}

void dropCopies(Obstacle* first, const parser::LevelParser& file, float density, bool fadeIn) {
    driftDown(first, density, fadeIn);
    const parser::Obstacle* parsed = file.getObstacle(first->getName());
    // Without an entry of that name in the file the first one drifts down alone.
    if (!parsed) return;
    // The entry is copied into the function, which runs long after this call, for the last time
    // after 30 seconds.
    const auto drop = [=, original = *parsed] {
        driftDown(Model::current()->getLevel()->createObstacle(original), density, fadeIn);
    };
    actionhelper::newaction()->repeat(15)->sequence()->delay(2)->func(drop)->end()->end()->run(nodeOf(first));
}

}  // namespace dranbe::model
