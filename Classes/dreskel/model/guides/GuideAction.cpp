/*
 * Decides each frame whether the racer should hold or let go. On the ground it looks at the slope
 * just ahead, in the air it follows the coming second of flight to the first island. Both cast
 * rays whose hits arrive in ReportFixture, where mode_ tells which question was asked. The answers
 * end in activate and release, which also drive the racer if applyForce_ is set.
 */
#include "dreskel/model/guides/GuideAction.h"

#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/islands/Island.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Vectors.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"

namespace dreskel {

using engine::Vec2;

namespace {

constexpr int FLIGHT_STEPS = 16;      // for one second
constexpr float HOPELESS_SPEED = 64;  // m/s; the faster the racer, the flatter its landing has to be
constexpr float JUMPING_SPEED = 11;   // m/s
constexpr float SAME_SLOPE = 15;      // degrees

float degreesBetween(const Vec2& a, const Vec2& b) { return std::abs(muvex::MathUtils::fromRad(a.angleTo(b))); }

}  // namespace

void GuideAction::setPlayer(Player* player) {
    muvex::Assertion::make(!player_);
    player_ = player;
}

void GuideAction::start() {
    muvex::GameplaySession::getInstance()->getLoop()->addUpdatable(this, [this](float dt) { update(dt); });
}

bool GuideAction::setFingerGuideEnabled(bool hold) { return hold ? activate() : release(); }

// Counts how often a change was asked for, so that one odd frame doesn't flip the advice. With a
// variance of 3 the first three calls say no and the fourth says yes; the count restarts only when
// the advice changes.
bool GuideAction::isSteady() { return stabilityCount_++ >= stabilityVariance_; }

bool GuideAction::activate() {
    // The order matters: isSteady counts, and must not be asked when there is nothing to change.
    if (isGuideActive() || !isSteady()) return false;
    stabilityCount_ = 0;
    if (applyForce_) player_->propel = true;
    setGuideActive(true);
    return true;
}

bool GuideAction::release() {
    // On the ground letting go takes effect at once, as a jump can't wait; only in the air must it
    // be steady.
    if (!isGuideActive() || (player_->isInAir() && !isSteady())) return false;
    stabilityCount_ = 0;
    if (applyForce_) {
        player_->propel = false;
        if (!player_->isInAir()) player_->jump();
    }
    setGuideActive(false);
    return true;
}

void GuideAction::update(float) {
    const b2Body* body = player_->getBody();
    if (!body || body->GetGravityScale() == 0) return;  // in a turn the rod steers
    if (player_->isInAir()) return predictFlight();

    angleThreshold_ = 30;
    // The gravity scale turns both distances round: above the island the ray runs downwards to the
    // right of the racer, below it upwards to the left.
    probeColumn(Mode::GroundAhead, 0.75f * body->GetGravityScale(), 5 * body->GetGravityScale());
}

// Assumes that the racer dives from now on, with the air push added to gravity, and asks whether
// it would land smoothly.
void GuideAction::predictFlight() {
    const b2Body* body = player_->getBody();
    const Vec2 diving = Player::AIR_PUSH / body->GetMass() - Vec2(0, DRKCollisionWorld::GRAVITY);
    // Speeds here are in metres per step, so an acceleration is divided by the steps squared: 14
    // m/s² become about 0.055.
    const Vec2 gain = diving * (body->GetGravityScale() / (FLIGHT_STEPS * FLIGHT_STEPS));
    mode_ = Mode::Flight;
    probeHit_ = decided_ = false;
    // 32 m/s become 2 metres a step.
    probeVelocity_ = engine::physics::fromB2(body->GetLinearVelocity()) / FLIGHT_STEPS;

    b2Vec2 point(body->GetPosition().x - weightOffset_, footLevel());
    for (int step = 0; step < FLIGHT_STEPS && !probeHit_; ++step) {
        probeVelocity_ += gain;
        const b2Vec2 from = std::exchange(point, point + engine::physics::toB2(probeVelocity_));
        engine::physics::rayCast(body->GetWorld(), this, from, point);
    }
    // Also reached when no island lies within the second.
    if (!decided_) release();
}

// From `reach` metres above the racer's level to as far below it.
void GuideAction::probeColumn(Mode mode, float ahead, float reach) {
    mode_ = mode;
    const b2Body* body = player_->getBody();
    const b2Vec2 at = body->GetPosition();
    engine::physics::rayCast(body->GetWorld(), this, at + b2Vec2(ahead, reach), at + b2Vec2(ahead, -reach));
}

// Returning 1 passes over the racer's own body, 0 ends the ray. So anything that isn't an island
// stops it without a verdict.
float GuideAction::ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float) {
    if (fixture->GetBody() == player_->getBody()) return 1;
    const Island* island = Island::owning(fixture->GetBody());
    if (!island) return 0;

    switch (mode_) {
        case Mode::Flight:
            judgeDive(engine::physics::fromB2(normal));
            break;
        case Mode::GroundAhead:
            judgeGroundAhead(point, engine::physics::fromB2(normal));
            break;
        case Mode::Landing:
            judgeLanding(island);
            break;
    }
    return 0;
}

void GuideAction::judgeDive(const Vec2& normal) {
    probeHit_ = true;
    // At 32 m/s half the threshold is left, 15 of 30 degrees; from 64 m/s on no landing is flat
    // enough.
    const float ease = 1 - player_->getBody()->GetLinearVelocity().Length() / HOPELESS_SPEED;
    if (degreesBetween(probeVelocity_, -normal.perpendicular()) >= ease * angleThreshold_) return;

    angleThreshold_ = 45;  // a dive that has begun isn't given up lightly
    decided_ = true;
    activate();
}

void GuideAction::judgeGroundAhead(const b2Vec2& point, const Vec2& normal) {
    const float angle = degreesBetween(normal, player_->getGroundNormal());
    // Normals that point opposite ways belong to the same slope, so 170 degrees count as 10.
    const bool sameSlope = std::min(angle, 180 - angle) < SAME_SLOPE;
    // Measured along gravity: feet at 5 and ground at 4 is a drop above the island, feet at -5 and
    // ground at -4 one below it.
    const bool dropsAway = (footLevel() - point.y) * player_->getBody()->GetGravityScale() > 0;
    // This casts a second ray from within the first one's callback and changes mode_; the first
    // ray ends right after and doesn't read it again.
    if (!sameSlope && dropsAway) return probeColumn(Mode::Landing, 2, 8);
    // Lets go only at a different slope that doesn't drop away, and only above the jumping speed.
    setFingerGuideEnabled(sameSlope || player_->getSpeedAlongGround() <= JUMPING_SPEED);
}

void GuideAction::judgeLanding(const Island* island) {
    // A drop back onto the island last touched is no gap, so the racer just rolls on.
    if (island == player_->getLastTouchedIsland() || !isGuideActive()) return;
    release();
    if (applyForce_) player_->jump();
}

float GuideAction::footLevel() const {
    const b2Body* body = player_->getBody();
    // The feet are on the side gravity pulls to: with the body at 10 m and a radius of 0.5 m, at
    // 9.5 above the island and at 10.5 below it.
    return body->GetPosition().y - body->GetGravityScale() * player_->getInteractionRadius() * muvex::VIEW_TO_PHYSICS;
}

}  // namespace dreskel
