#include "dranbe/model/machinery/Movers.h"

#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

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
    const float travelled = rail->GetJointTranslation();
    return (rail->GetMotorSpeed() > 0 ? rail->GetUpperLimit() - travelled : travelled) < 0.2f;
}

void driftDown(Obstacle* obstacle, float density, bool fadeIn) {
    if (!obstacle->body) return;
    weighOutline(obstacle, density);
    obstacle->body->SetGravityScale(uniformFloat(0.3f, 0.4f));
    obstacle->body->SetAwake(true);
    if (!fadeIn) return;
    nodeOf(obstacle)->setOpacity(0);
    actionhelper::newaction()->fadein(0.5f)->run(nodeOf(obstacle));
}

b2Vec2 mean(const Sausage& sausage, const b2Vec2& (b2Body::*value)() const) {
    b2Vec2 sum{0, 0};
    for (const b2Body* body : sausage.getBodies()) sum += (body->*value)();
    return 1.0f / Sausage::BODIES * sum;
}

struct Pose {
    b2Vec2 place{0, 0};
    b2Vec2 speed{0, 0};
    float angle = 0;
    float spin = 0;
};

// It follows the course, seconds from now. What hits it pushes it aside for a moment.
void steer(Obstacle* obstacle, std::function<Pose(float)> course) {
    obstacle->body->SetGravityScale(0);
    obstacle->body->SetAwake(true);
    const float stepTime = b2::steps()->getStepDurationSeconds();
    const auto follow = [=, course = std::move(course), last = Pose{}, step = 0](float) mutable {
        b2Body* body = obstacle->body;
        if (!body) return;
        const Pose pose = course(static_cast<float>(step++) * stepTime);
        // What changes on the course at once, and a tenth of what a push has changed.
        const b2Vec2 speed = body->GetLinearVelocity() + pose.speed - last.speed;
        const b2Vec2 wanted = pose.speed + 6 * (pose.place - body->GetPosition());
        body->SetLinearVelocity(speed + 0.1f * (wanted - speed));
        const float spin = body->GetAngularVelocity() + pose.spin - last.spin;
        const float wantedSpin = pose.spin + 6 * std::remainder(pose.angle - body->GetAngle(), 2 * b2_pi);
        body->SetAngularVelocity(spin + 0.1f * (wantedSpin - spin));
        last = pose;
    };
    b2::steps()->addPreSolveListener(obstacle, follow);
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
    helper.createBouncyJoint(rider, {0.5f, 0}, spring, b2_pi / 3);
}

void pingPong(Obstacle* brick, float speed) {
    b2PrismaticJoint* rail = driveAlongRail(brick, -speed);
    if (!rail) return;
    const auto ride = [=, start = rail->GetJointTranslation(), waited = false](float) mutable {
        const bool waits = Model::current()->getLevel()->isSausageInHand();
        if (waits) {
            rail->SetMotorSpeed(std::clamp(6 * (start - rail->GetJointTranslation()), -3.0f, 3.0f));
        } else if (waited) {
            rail->SetMotorSpeed(-speed);
        } else if (isAtRailEnd(rail)) {
            rail->SetMotorSpeed(-rail->GetMotorSpeed());
        }
        waited = waits;
    };
    b2::steps()->addPreSolveListener(brick, ride);
}

void wrapAround(Obstacle* obstacle, float speed, Obstacle* rider) {
    const b2PrismaticJoint* rail = driveAlongRail(obstacle, speed);
    if (!rail) return;
    b2::steps()->addPreSolveListener(obstacle, [=, y = obstacle->body->GetPosition().y](float) {
        // With a sausage on it, it stays where it was hit.
        if (!isAtRailEnd(rail) || Model::current()->getLevel()->isReleasedSausageStuck()) return;
        const b2Vec2 place{obstacle->body->GetPosition().x - std::copysign(rail->GetUpperLimit(), speed), y};
        physics::setTransform(obstacle->body, place, 0);
        if (rider) physics::setTransform(rider->body, place, 0);
    });
}

void setDriven(Obstacle* obstacle, bool driven) {
    if (b2PrismaticJoint* rail = LevelHelper::getPrismaticJoint(obstacle)) rail->EnableMotor(driven);
}

void makeTossable(Obstacle* obstacle, float density) {
    LevelHelper::makeDynamic(obstacle, 0.8f, 2 * density);  // an outline alone has no weight to turn
    obstacle->body->SetLinearDamping(0.1f);
    obstacle->body->SetAngularDamping(0);
}

void relaunch(Obstacle* obstacle, const Toss& toss) {
    meetOnlySausages(obstacle);
    steer(obstacle, [=, top = obstacle->body->GetPosition()](float time) {
        constexpr float HOPS = 0.15f;  // as deep as before, with a sausage: the picture of a win is small
        const b2Vec2 fall = Model::current()->getLevel()->isReleasedSausageStuck() ? HOPS * toss.fall : toss.fall;
        const float gravity = 0.3f * b2::world()->getWorld()->GetGravity().y;
        const float halfBeat = std::sqrt(2 * fall.y / gravity);
        const float sinceTop = std::remainder(time, 2 * halfBeat);  // before it: below 0
        const float pace = b2_pi / halfBeat, beat = pace * sinceTop;
        const b2Vec2 acceleration = 2 / (halfBeat * halfBeat) * fall;
        return Pose{.place = top + 0.5f * sinceTop * sinceTop * acceleration,
                    .speed = sinceTop * acceleration,
                    .angle = toss.turns * pace * time - toss.lean * std::sin(beat),
                    .spin = pace * (toss.turns - toss.lean * std::cos(beat))};
    });
}

void throwTo(const Sausage& sausage, const b2Vec2& place, float seconds) {
    const float damping = sausage.getBodies().front()->GetLinearDamping();
    const b2Vec2 falling = 1 / damping * b2::world()->getWorld()->GetGravity();  // its speed in the end
    const b2Vec2 way = place - mean(sausage, &b2Body::GetPosition) - seconds * falling;
    const b2Vec2 velocity = damping / (1 - std::exp(-damping * seconds)) * way + falling;
    for (b2Body* body : sausage.getBodies()) body->SetLinearVelocity(velocity);
}

// By hand, since a chain of discs swallows what the physics would let it bounce.
void makeSpringy(Obstacle* mat, float speed) {
    const auto yield = [node = nodeOf(mat), width = nodeOf(mat)->getScaleX(), height = nodeOf(mat)->getScaleY()] {
        auto* action = actionhelper::newaction()->sequence();
        action->scaleto(0.05f, 1.08f * width, 0.75f * height)->scaleto(0.08f, 0.96f * width, 1.1f * height);
        action->scaleto(0.1f, width, height)->end()->run(node);
    };
    b2::contacts()->registerBeginContactListener(mat, [=](Ref* other) {
        const auto* sausage = dynamic_cast<Sausage*>(other);
        if (!sausage || sausage->isStuck()) return;
        const bool matIsFirst = b2::contacts()->getContact()->GetFixtureA()->GetBody() == mat->body;
        const b2Vec2 away = (matIsFirst ? 1.0f : -1.0f) * b2::contacts()->getContactNormal();
        const b2Vec2 velocity = mean(*sausage, &b2Body::GetLinearVelocity);
        const float leaving = b2Dot(velocity, away);
        if (leaving >= 0) return;  // another part of it has landed before
        for (b2Body* body : sausage->getBodies()) body->SetLinearVelocity(velocity + (speed - leaving) * away);
        yield();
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
    if (!parsed) return;
    const auto drop = [=, original = *parsed] {
        driftDown(Model::current()->getLevel()->createObstacle(original), density, fadeIn);
    };
    actionhelper::newaction()->repeat(15)->sequence()->delay(2)->func(drop)->end()->end()->run(nodeOf(first));
}

}  // namespace dranbe::model
