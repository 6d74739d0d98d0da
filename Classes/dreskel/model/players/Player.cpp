/*
 * Moves a racer by impulses on its physics body and lets its picture follow. setPhysics() must
 * give it a body first; until then update() does nothing. On contact handleCollision() notes the
 * ground's normal and clears inAirFlag_. update() then pushes along the ground or dives, depending
 * on that flag, and raises it again, so only a fresh contact keeps the racer on the ground. The
 * normal's angle also steers jumping and the upright pose.
 */
#include "dreskel/model/players/Player.h"

#include "dreskel/model/Running.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/islands/Island.h"
#include "dreskel/model/players/EntityManager.h"
#include "dreskel/model/players/ScreenObjectPosSyncMonitor.h"
#include "engine/physics/Vectors.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace dreskel {

using namespace muvex;
using engine::Vec2;

namespace {

constexpr int SIGN_FADE_TAG = 2;
constexpr int DIRT_PER_SECOND = 120;

}  // namespace

int Player::collisionCategory = 0;
int Player::ids = 0;

Player* Player::create() {
    auto* player = new Player;
    return engine::created(player, player->init());
}

RivalPlayer* RivalPlayer::create() {
    auto* rival = autoreleased(new RivalPlayer);
    rival->init();
    rival->setOpacity(100);
    return rival;
}

bool Player::init() {
    pictures_.fill("Gameplay/Characters/sample.png");
    ContentLoader::init(this, pictures_[static_cast<int>(state_)]);
    nodehelper::set(this)->stw(getInteractionRadius() * 2 * 1.2f);
    addOverheadSign();
    addDirt();
    return true;
}

void Player::addOverheadSign() {
    overheadSign_ = ScreenObject::create();
    ContentLoader::init(overheadSign_, "Gameplay/Characters/player_overheadsign.png");
    overheadSign_->setAnchorPoint({0.5f, -1});
    overheadSign_->hook().view();
    nudgeOverheadIndicator();
    autoreleased(new ScreenObjectPosSyncMonitor)->master(this)->slave(overheadSign_)->speed(0.4f)->runAction();
}

void Player::addDirt() {
    dirtParticles_ = Particle::create("Particles/rollingDirtSquares.plist", 0, false);
    dirtParticles_->hook().zOrder(10).view();
}

void Player::setPhysics(const PlayerPhysics& physics) {
    if (physics.color) setPlayerColor(EntityManager::getColor(*physics.color));
    // Carried over to the new body; otherwise a racer below the island, where gravity is turned
    // over, would drop away from it. The first body gets 1.
    const float gravityScale = getBody() ? getBody()->GetGravityScale() : 1;
    auto definition = running::physics()->createRoundBody();
    definition.radius(physics.size).damping(physics.damping).friction(physics.friction).density(physics.density);
    definition.restitution(physics.restitution).setFixedRotation(true).setHolder(collisionCategory).build(this);
    getBody()->SetSleepingAllowed(false);
    getBody()->SetGravityScale(gravityScale);
    EventDispatcher::dispatchEvent(DRKCollisionWorld::EVENT_PLAYERBODY_CHANGED, this);
}

void Player::update(float dt) {
    if (!getBody()) return;
    groundMonitor_.monitor();

    if (inAirFlag_) {
        // After a contact the count runs 10, 9, 8 and so on; isInAir() turns true at 4, in the
        // sixth frame without one.
        airFrames_ = std::max(airFrames_ - 1, 0);
        dirtParticles_->setEmissionRate(0);
        // At a gravity scale of -1 the push (6, -24) becomes (-6, 24), again forwards and towards
        // the island; in a turn, at 0, it vanishes.
        if (propel) push(AIR_PUSH * getBody()->GetGravityScale(), dt);
    } else {
        dirtParticles_->setEmissionRate(DIRT_PER_SECOND);
        dirtParticles_->setSourcePosition(getPosition() + groundNormal_ * getInteractionRadius());
        if (propel) push(Vec2::forAngle(getGravityAngle()).perpendicular() * -GROUND_PUSH, dt);
    }
    inAirFlag_ = true;  // until the next step finds a contact

    setPosition(toView(getBody()->GetPosition()));
    updateRotation();
    watchHeadway(dt);
}

// Below the island the way leads back and gravity is turned over. In a turn there is none: the next straight begins.
void Player::watchHeadway(float dt) {
    const float gravity = getBody()->GetGravityScale();
    // Below the island x falls as the racer advances: from 500 to 400 at a scale of -1, the way
    // grows from -500 to -400.
    const float way = getPositionX() * gravity;
    secondsWithoutHeadway_ += dt;
    if (gravity != 0 && way < furthest_ + 1) return;
    // Without the reset, a straight that ended at 3000 would leave the one below, starting at
    // -3000, without headway all along.
    furthest_ = gravity == 0 ? NOWHERE : way;
    secondsWithoutHeadway_ = 0;
}

void Player::push(const Vec2& force, float dt) {
    getBody()->ApplyLinearImpulseToCenter(engine::physics::toB2(force * dt), true);
}

void Player::updateRotation() {
    // On top of the island the angle is 90 degrees and upright is 0; below, at -90, upright is 180
    // and the racer hangs head down.
    const float upright = 90 - MathUtils::fromRad(getGravityAngle());
    setRotation(getRotation() + MathUtils::getRotationDeltaRad(upright, getRotation()) * 0.125f);
}

void Player::handleCollision(CollisionEntityHolder* other, b2Body*) {
    if (other->type != Island::collisionCategory) return;

    // A chain is always the first of a contact, so the normal points from the island to the racer.
    const Vec2 normal = running::physics()->getContactListener()->getNormal();
    groundNormal_ = -normal;
    setGravityAngle(normal.angle());
    lastTouchedIsland_ = dynamic_cast<Island*>(other->entity);
    airFrames_ = 10;

    // update() leaves the flag raised, so the first contact after it gives the jump back, and only
    // a further one before the next update() sets the state.
    if (std::exchange(inAirFlag_, false)) {
        jumpCount_ = 0;
    } else {
        setState(propel ? State::Propelling : State::Rolling);
    }
}

void Player::jump() {
    // After a jump all three conditions fail until the next contact: the count is 1, the flag is
    // up and airFrames_ is 0. Sliding off leaves the count at 0, which allows one jump in the air.
    if (jumpCount_ < 1 || !inAirFlag_ || airFrames_ != 0) jump(1);
}

void Player::jump(float) {
    setState(State::Jumping);
    ++jumpCount_;
    airFrames_ = 0;
    inAirFlag_ = true;
    if (!getBody()) return;

    const Vec2 up = Vec2::forAngle(getGravityAngle());
    // At 20 m/s along level ground this adds 5 m/s upwards; a racer at rest gains nothing.
    const Vec2 gain = up * (0.25f * speedAcross(up));
    getBody()->SetLinearVelocity(getBody()->GetLinearVelocity() + engine::physics::toB2(gain));
}

float Player::getSpeedAlongGround() { return speedAcross(groundNormal_); }

float Player::speedAcross(const Vec2& direction) {
    // The cross product with a unit vector leaves the part at right angles to it: for (0, 1) and a
    // velocity of (30, 5) that is 30.
    return std::abs(direction.cross(engine::physics::fromB2(getBody()->GetLinearVelocity())));
}

void Player::setState(State state) {
    if (std::exchange(state_, state) == state) return;
    ContentLoader::reinit(this, pictures_[static_cast<int>(state)]);
}

void Player::setPicture(const std::string& file) {
    pictures_.fill(file);
    ContentLoader::reinit(this, file);
}

void Player::setPlayerColor(const engine::ColorRgb& color) {
    playerColor_ = color;
    if (overheadSign_) overheadSign_->setColor(color);
}

void Player::nudgeOverheadIndicator() {
    // An earlier fade would otherwise run on and hide the sign before the new forty seconds are
    // over.
    overheadSign_->stopActionByTag(SIGN_FADE_TAG);
    auto* fade = actionhelper::newaction()->sequence()->fadeto(0.25f, 255)->delay(40)->fadeout(0.25f)->end();
    fade->tag(SIGN_FADE_TAG)->run(overheadSign_);
}

}  // namespace dreskel
