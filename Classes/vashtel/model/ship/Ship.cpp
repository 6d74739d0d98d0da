/*
 * Carries the player's ship from spawn to wreck. Each frame update() deals with the planet just
 * entered, turns the last wall contact into sparks, follows the body and lets the propeller search
 * the areas and push. A new area comes back through setActiveGravityArea(), which cuts the power
 * and mostly restores it through setPowerOn(), so that tether and planet border fit the new place.
 * A propeller must be set and respawn() must have made a body before the ship can fly. Both ways
 * to be destroyed meet in burst(), followed by a delayed game-over screen.
 */
#include "vashtel/model/ship/Ship.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/MotionStreak.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/effects/Particle.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/characters/charactershelper.h"
#include "vashtel/model/obstacles/Bullet.h"
#include "vashtel/model/orbits/Satellite.h"
#include "vashtel/model/pickups/Clock.h"
#include "vashtel/model/pickups/Star.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/powerups/AddBoostPassagesPowerup.h"
#include "vashtel/model/powerups/AutoAdvanceShipPowerup.h"
#include "vashtel/model/powerups/CornerBoostShipPowerup.h"
#include "vashtel/model/powerups/FirstPlanetInvinvibility.h"
#include "vashtel/model/powerups/FullEnergyPowerup.h"
#include "vashtel/model/powerups/KickBoostShipPowerup.h"
#include "vashtel/model/ship/ShipPropeller.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/model/walls/CollisionPathManager.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

using engine::RefPtr;
using engine::Vec2;
using muvex::EventDispatcher;
using muvex::EventScheduler;
using muvex::MathUtils;

namespace {

constexpr float SHIP_WIDTH = 42;
constexpr engine::ColorRgb STREAK_COLORS[] = {{237, 56, 149}, {254, 206, 5}, {68, 200, 245}};  // from left to right
constexpr float STREAK_SPACING = 12;
// Metres a second, added for each boost passage entered: two of them give 20, unless
// capExtraSpeed() cuts it.
constexpr float BOOST_PASSAGE_SPEED = 10;

muvex::Particle* createIdleParticle(const char* file) {
    auto* particle = muvex::Particle::create(file, 0, false);
    particle->hook().zOrder(5).view();
    return particle;
}

// Out of `source`, against `direction`.
void aimParticle(muvex::Particle* particle, const Vec2& source, const Vec2& direction) {
    particle->setSourcePosition(source);
    particle->getEmitter()->settings().angle.middle = MathUtils::fromRad(direction.angle() + PI);
}

ShipPowerup* createPowerup(PowerupType type, Ship* ship) {
    switch (type) {
        case PowerupType::AutoAdvance:
            return AutoAdvanceShipPowerup::create(ship);
        case PowerupType::AddBoostPassages:
            return AddBoostPassagesPowerup::create(ship);
        case PowerupType::FullEnergy:
            return FullEnergyPowerup::create(ship);
        case PowerupType::KickBoost:
            return KickBoostShipPowerup::create(ship);
        case PowerupType::CornerBoost:
            return CornerBoostShipPowerup::create(ship);
    }
    // A type without a case above ends here; activatePowerup() installs nothing for the null.
    muvex::Assertion::fail();
    return nullptr;
}

}  // namespace

int Ship::CollisionType = -1;
int Ship::EVENT_SHIP_INDEX_CHANGED = EventDispatcher::registerEventName();
int Ship::EVENT_SHIP_DESTROYED = EventDispatcher::registerEventName();

Ship::Ship() = default;

Ship::~Ship() = default;

bool Ship::init() {
    CollisionEntity::init();
    setContentSize({SHIP_WIDTH, SHIP_WIDTH});
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    sparks_ = createIdleParticle("particles/sparksBig.plist");
    powerupTrail_ = createIdleParticle("particles/poweruptrail.plist");
    for (size_t i = 0; i < streaks_.size(); ++i)
        streaks_[i] = engine::MotionStreak::create(1, 8, 14, STREAK_COLORS[i], "streak.png");
    setShipIndex(10);
    pieces_ = muvex::ExpandingObjectCache<Ref*>::create(
        [] {
            auto* piece = CollisionEntity::create();
            piece->setLocalZOrder(5);
            // The function below tells by the parent whether a piece is on show, which is why
            // respawn() takes the pieces out of the view.
            return piece;
        },
        [](Ref* piece) { return static_cast<CollisionEntity*>(piece)->hasParent(); });
    return true;
}

void Ship::initMotionStreak() {
    // Needs the ship's parent, so the ship has to be in the scene by now. As siblings one level
    // below it, the streaks don't turn or move with the ship.
    for (engine::MotionStreak* streak : streaks_) getParent()->addChild(streak, getLocalZOrder() - 1);
}

void Ship::initCollision() {
    createBody(CollisionType);
    running::physics()->setShipFilter(getBody());
}

void Ship::respawn() {
    destroyed_ = false;
    userPowerHeld_ = false;
    install(FirstPlanetInvinvibility::create(this));
    baseMaxSpeed_ = charactershelper::getCurrentCharacter()->speed;
    for (Ref* object : pieces_->objects()) {
        auto* piece = static_cast<CollisionEntity*>(object);
        piece->freeBody();
        piece->removeFromView();
    }

    // The planet that it was at may come back from the pool as the first one, so nothing of the last run may count.
    setPowerOn(false, false, false);
    // The quiet setter, because setGravityArea() would call back into the ship and could set a new
    // planet sequence.
    if (propeller_) propeller_->setCurrentGravityArea(nullptr);
    gravityArea_ = nullptr;
    passageDirection_ = {};
    inBoostPassage_ = false;
    setInvisiblePlanetBorder(false);
    // Frees the old body and its tether before initCollision() makes the next one.
    freeBody();
    for (engine::MotionStreak* streak : streaks_) streak->reset();

    const auto& planets = running::model()->getPlanets();
    // Without planets the ship stays without a body, and update() won't fly it.
    if (planets.empty()) return;
    // Halfway between the centre and the top of the rim: 100 above the centre for a radius of 200.
    // The body is made where the ship stands, so this precedes initCollision().
    setPosition(planets.front()->getPosition() + Vec2(0, planets.front()->getRadius() / 2));
    initCollision();
    setVisible(true);
    // Damping belongs to the body, so it has to be set again after each respawn. It slows a ship
    // that isn't pushed.
    if (running::model()->getGameMode() == GameMode::Shuffle) getBody()->SetLinearDamping(1.25f);
    if (running::model()->getGameMode() == GameMode::Feed) getBody()->SetLinearDamping(1.5f);
    // Comes after the body is made, because setMoored() can take the weight only from a body that
    // exists.
    setActive(false);
}

void Ship::update(float dt) {
    // While physics stands still, pushes would add up.
    const bool flying = getBody() && running::model()->isRunning();
    if (flying && gravityArea_) enterPlanet();
    setShredParticleEnabled(wall_ != nullptr);
    // touchWall() sets it again at the next contact, so a contact makes sparks for one frame only.
    wall_ = nullptr;
    if (!flying) return;

    // The streaks and the propeller work from the ship's position, so it has to catch up with the
    // body before them.
    followBody();
    if (streaksActive_) moveStreaks();
    // The propeller's search reads this, so it has to be set before the update.
    propeller_->getContext().forceAdvance = running::model()->isForceAdvancePlanets();
    propeller_->update(dt);
}

void Ship::enterPlanet() {
    Planet* planet = running::model()->getClosestPlanetToShipWithinRadius();
    // Once the back is closed, the rest is over for this planet.
    if (!planet || planet->isBackClosed()) return;
    if (planet == attachedPlanet_ && active_) letGo();
    // Only when the ship's area is the planet itself; while it is still in a passage the back
    // stays open.
    if (gravityArea_.as<Planet>()) planet->closeBackSide();
    setPlanetSequence(planet->getSequence());
    if (auto* behind = planet->getBackwardPlanetPassage())
        behind->redrawPassage(themeshelper::getCurrentPalette()->planetColor);
}

void Ship::setPlanetSequence(int sequence) { running::model()->setCurrentPlanetSequence(sequence); }

// --- Looks ---

void Ship::setShipIndex(int index) {
    // The cast turns a negative index into a huge one, so a single comparison covers both ends.
    muvex::Assertion::make(static_cast<size_t>(index) < charactershelper::getCharacters().size());
    shipIndex_ = index;
    setCharacterSprite(getShipTexturePath(index));
}

void Ship::setCharacterSprite(const std::string& path) {
    if (character_) character_->removeFromParent();
    character_ = muvex::spritehelper::newsprite(path)->stw(SHIP_WIDTH)->getsprite();
    addCentred(this, character_);
}

void Ship::setMotionStreakActive(bool active) {
    const bool wasActive = std::exchange(streaksActive_, active);
    for (engine::MotionStreak* streak : streaks_) {
        if (active) streak->reset();
        // Only streaks that were running are run dry, so switching off twice changes nothing.
        if (!active && wasActive) streak->runDry(0.5f);
    }
}

void Ship::moveStreaks() {
    // The angle gives a direction of length 1, so the outer streaks stay 12 units to either side
    // of the middle one at whatever speed.
    const Vec2 left = Vec2::forAngle(getVelocity().angle()).perpendicular() * STREAK_SPACING;
    streaks_[0]->setPosition(getPosition() + left);
    streaks_[1]->setPosition(getPosition());
    streaks_[2]->setPosition(getPosition() - left);
}

void Ship::setShredParticleEnabled(bool enabled) {
    if (!enabled) return sparks_->setEmissionRate(0);

    const int64_t now = muvex::timehelper::getActiveMillis();
    // Each call stores the new time, so one long scrape buzzes once, at its start; the next buzz
    // needs a gap of more than half a second.
    if (now - std::exchange(lastWallContact_, now) > 500) muvex::jni::vibrateFeedback(2);
    // The normal points from the wall to the ship, so one radius against it lies the point of
    // contact.
    aimParticle(sparks_, getPosition() - wallNormal_ * getRadius(), wallNormal_);
    const int rate = static_cast<int>(getVelocity().length() * muvex::PHYSICS_TO_VIEW / 4);
    // A quarter of the speed in units a second: 400 gives a rate of 100, less than 80 gives no
    // sparks, and from 1600 on it stays at 400.
    sparks_->setEmissionRate(rate < 20 ? 0 : std::min(rate, 400));
}

void Ship::setPowerupParticleEnabled(bool enabled) {
    if (enabled && getBody()) aimParticle(powerupTrail_, getPosition(), getVelocity());
    powerupTrail_->setEmissionRate(enabled ? 128 : 0);
}

// --- Power ---

void Ship::setPowerOn(bool on, bool fromUser, bool keepWhileHeld) {
    const bool wasHeld = userPowerHeld_;
    if (fromUser) {
        // Under autopilot a press is not noted but a release is, so the power can't count as held
        // after the player has let go.
        if (!on || !isUnderAutopilot()) userPowerHeld_ = on;
        if (isUnderAutopilot()) return;
    }
    if (keepWhileHeld && !on && wasHeld) return;

    // Only a change does the work below. To renew the tether in a new area, setActiveGravityArea()
    // therefore switches off and on again.
    if (std::exchange(powerOn_, on) != on) {
        auto* passage = gravityArea_.as<PlanetPassage>();
        // The old planet has to hear of it before letGo() forgets it.
        if (attachedPlanet_) attachedPlanet_->setPowerOn(false);
        letGo();
        setInvisiblePlanetBorder(false);
        if (passage) passage->setPowerOn(on);
        // Kept after the power goes off or the passage ends; it is the direction in which the
        // propeller pushes a ship without a planet.
        if (on && passage) passageDirection_ = passage->getDirection();
        if (on && !gravityArea_) headForWayOut();
        // In a passage, or without an area, this passes null and nothing is attached.
        if (on) attachToPlanet(gravityArea_.as<Planet>());
        if (attachedPlanet_) attachedPlanet_->setPowerOn(true);
    }
    // Also without a change, so a propeller that was put in meanwhile picks up the power at the
    // next call.
    if (propeller_) propeller_->setEnabled(powerOn_);
}

// A ship that has come to rest in the rounded corner, which is in no area, needs a direction to be pushed in.
void Ship::headForWayOut() {
    const Planet* planet = running::model()->getPlanetBySequence(running::model()->getCurrentPlanetSequence());
    if (!getBody() || !planet || !planet->getForwardPlanetPassage()) return;
    // A new ship has no area either, until its first frame.
    if (!running::model()->getClosestPlanet(this))
        passageDirection_ = planet->getForwardPlanetPassage()->getDirection();
}

void Ship::attachToPlanet(Planet* planet) {
    if (!getBody() || !planet) return;
    // The tether is as long as the ship is far, but keeps it inside the rim: with a planet of 150
    // and a ship of 20, a ship at 140 gets 130, one at 90 keeps 90.
    tether(planet, std::min(planet->getRadius() - getRadius(), distanceTo(planet)));
    // Comes after tether(), which sets the planet that the border is made from.
    setInvisiblePlanetBorder(true);
}

void Ship::moveWithin(Planet* planet) { moveWithin(planet, planet->getRadius() - getRadius()); }

void Ship::moveOffRim(Planet* planet) {
    // For a radius of 200, a ship at 199 is put at 198. One nearer than 198 stays, and so does one
    // at 200 or beyond, which is no longer inside.
    if (getBody() && distanceTo(planet) < planet->getRadius()) moveWithin(planet, 0.99f * planet->getRadius());
}

void Ship::moveWithin(Planet* planet, float farthest) {
    if (!getBody()) return;
    // Measured from the body, then written to both picture and body, so the two agree again.
    const Vec2 outwards = muvex::toView(getBody()->GetPosition()) - planet->getPosition();
    if (outwards.length() <= farthest) return;
    setPosition(planet->getPosition() + outwards.normalized() * farthest);
    setBodyPosition(getPosition());
}

void Ship::setInvisiblePlanetBorder(bool on) {
    // The old border goes in either case, so switching on twice replaces it rather than adding a
    // second.
    VSHCollisionWorld::destroyWall(planetBorder_);
    if (on && attachedPlanet_) planetBorder_ = attachedPlanet_->createPlanetBorder(false);
}

void Ship::setActive(bool active) {
    active_ = active;
    setMoored(active);
}

void Ship::setPropeller(ShipPropeller* propeller) {
    propeller->bind(this);
    propeller_ = propeller;
}

ShipPropeller* Ship::setDefaultShipPropeller() {
    // A default propeller that is already there stays, and with it its area and whether it is
    // enabled.
    if (!dynamic_cast<DefaultShipPropeller*>(propeller_.get())) setPropeller(DefaultShipPropeller::create());
    return propeller_;
}

void Ship::setActiveGravityArea(GravityArea* area) {
    const bool wasOn = powerOn_;
    // gravityArea_ is still the old one here, so it is the old passage or planet that loses its
    // power.
    setPowerOn(false, false, false);
    if (area != gravityArea_) {
        gravityArea_ = area;
        const auto* passage = gravityArea_.as<PlanetPassage>();
        const bool wasBoosted = std::exchange(inBoostPassage_, passage && passage->isBoostEnabled());
        if (inBoostPassage_) {
            // This adds up from passage to passage, unlike setExtraSpeed(), which only lifts the
            // value to a minimum.
            extraSpeed_ += BOOST_PASSAGE_SPEED;
            return setPowerOn(true, false, false);
        }
        if (wasBoosted && !isUnderAutopilot()) return;  // the player couldn't switch it on again
    }
    // Also without an area: the rounded corner at a way out lies outside both planet and passage.
    if (wasOn) setPowerOn(true, false, false);
}

void Ship::setExtraSpeed(float speed) { extraSpeed_ = std::max(extraSpeed_, speed); }

// The limit is for the total: with a base of 22, a limit of 30 cuts an extra of 15 to 8. A limit
// below the base leaves 0, never a negative extra.
void Ship::capExtraSpeed(float speed) { extraSpeed_ = std::max(0.0f, std::min(extraSpeed_, speed - baseMaxSpeed_)); }

// --- Contacts ---

void Ship::handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) {
    const int type = other->type;
    if (type == Star::CollisionType) {
        auto* star = static_cast<Star*>(other->entity);
        // A star that can't be taken makes neither sound nor sparkle.
        if (!star->take()) return;
        muvex::audiohelper::playpath(soundhelper::coinPickup, false)->volume(0.5f);
        star->sparkle();
    } else if (type == Clock::CollisionType || type == Planet::PowerupCollisionType) {
        static_cast<Pickup*>(other->entity)->take();
    } else if (type == Planet::CollisionType || type == Satellite::CollisionType) {
        // The entity need not be a planet here, so the cast is checked and another kind is passed
        // over.
        auto* planet = dynamic_cast<Planet*>(other->entity);
        if (planet && planet->hit(true)) muvex::jni::vibrateFeedback(5);
    } else if (type == Planet::WallCircleCollisionType || type == Planet::WallLineCollisionType) {
        touchWall(other, otherBody);
    } else if (type == Bullet::CollisionType) {
        // Destroying the ship frees its body, which Box2D forbids in the middle of a step, so it
        // is put off until after the contact.
        scheduleDestroyToPieces(false, nullptr);
    }
}

void Ship::touchWall(muvex::CollisionEntityHolder* wall, b2Body* body) {
    // Wall and normal are noted together, for the sparks of the next update() and for
    // isShreddingWall().
    wall_ = wall->entity;
    wallNormal_ = running::physics()->getContactListener()->getNormal();
    running::model()->handleShipWallContact(this, wall);
    if (wall->type == Planet::WallLineCollisionType && hasHitCorner(static_cast<Planet*>(wall->entity), body)) {
        EventScheduler::scheduleFunction([this] { boostRoundCorner(); }, 0, this);
    }
}

// Can be true only between a contact and the update() that clears wall_.
bool Ship::isShreddingWall() {
    const Vec2 velocity = getVelocity();
    return wall_ && velocity.length() > 5 && wallNormal_.perpendicular().angleTo(velocity) < PI / 20;
}

// Glancing along the wall that starts at the corner is no hit.
bool Ship::hasHitCorner(Planet* planet, b2Body* wall) {
    const Vec2 corner = planet->getInnerLineStartPoint();
    // A zero point stands for no corner, and a wall of a single shape has none to hit either.
    if (corner == Vec2() || engine::physics::shapesOf(wall).size() < 2) return false;
    // Flying within 15 degrees of straight away from the corner counts as glancing.
    if (std::abs(getVelocity().angleTo(getPosition() - corner)) <= PI / 12) return false;
    for (b2Contact* contact = running::physics()->getContactListener()->getContact(); contact;
         contact = contact->GetNext()) {
        if (CollisionPathManager::isPassageWall(contact->GetFixtureA()) ||
            CollisionPathManager::isPassageWall(contact->GetFixtureB()))
            return true;
    }
    return false;
}

void Ship::boostRoundCorner() {
    constexpr int WOBBLING = 1;
    // Dropped when another kind of power-up is running, since only a corner boost may be replaced
    // and this call doesn't extend.
    activatePowerup(PowerupType::CornerBoost, false);
    const Vec2 skew = wobble();
    // Ends a wobble that is still running, so that quick hits don't pull at the skew together.
    // Each wobble finishes at a skew of 0.
    stopActionByTag(WOBBLING);
    muvex::actionhelper::newaction()
        ->sequence()
        ->skewto(0.1f, skew.x, skew.y)
        ->skewto(1, 0, 0)
        ->easeelasticout()
        ->end()
        ->tag(WOBBLING)
        ->run(this);
}

// --- Power-ups ---

void Ship::activatePowerup(PowerupType type, bool extend) {
    if (destroyed_) return;
    // A corner boost gives way to whatever comes next. Other power-ups keep their place, and the
    // newcomer at most extends them, whatever its own type.
    if (powerup_ && !dynamic_cast<CornerBoostShipPowerup*>(powerup_.get())) {
        if (extend) powerup_->extend();
        return;
    }
    if (ShipPowerup* powerup = createPowerup(type, this)) install(powerup);
}

void Ship::install(ShipPowerup* powerup) {
    // The old power-up is deactivated before the new one is activated, so its clean-up can't undo
    // what the new one sets.
    removePowerup();
    // Set before activate(), so that a power change made in there is already judged by the new
    // power-up's rules.
    powerup_ = powerup;
    powerup->activate();
}

void Ship::removePowerup() {
    if (!powerup_) return;
    engine::keepForFrame(powerup_);  // it may be the caller
    // The field is empty before deactivate() runs: the ship no longer counts as under autopilot or
    // invincible, and a nested removal finds nothing to do.
    std::exchange(powerup_, nullptr)->deactivate();
}

bool Ship::isUnderAutopilot() const { return powerup_ && !powerup_->isUserPowerAllowed(); }

bool Ship::isPowerupActive() const { return powerup_ && powerup_->isShipInvincible(); }

// --- The end ---

void Ship::scheduleDestroyToPieces(bool force, Ref* reason) {
    setMotionStreakActive(false);
    // The RefPtr keeps the ship alive until the call comes.
    EventScheduler::scheduleFunction([ship = RefPtr(this), force, reason] { ship->destroyToPieces(force, reason); }, 0,
                                     reason);
}

void Ship::destroyToPieces(bool force, Ref* reason) {
    setShredParticleEnabled(false);
    if (display().hasGameEnded()) return;
    // A pause may begin in the very frame of the crash.
    if (!running::model()->isRunning()) return scheduleDestroyToPieces(force, reason);
    setMotionStreakActive(false);  // also of a ship that gets away with it
    // An invincible ship survives unless forced, as it is when its energy has run out.
    if (destroyed_ || (isPowerupActive() && !force)) return;
    // Has to precede burst(), which frees the body; without one the velocity is zero.
    knock_ = -getVelocity().normalized();
    burst();
    showGameOverAfter(1, GameOverReason::ShipDestroyed, reason);
    display().addToCameraRotation(chance());
}

void Ship::destroyDueToOutOfTime() {
    // Power-ups aren't asked here: invincibility doesn't help against the clock.
    if (display().hasGameEnded() || destroyed_) return;
    knock_ = {};
    burst();
    showGameOverAfter(1.5f, GameOverReason::OutOfTime, nullptr);
}

void Ship::burst() {
    // Set first, so that activatePowerup() refuses whatever is triggered during the steps below.
    destroyed_ = true;
    removePowerup();  // its blinking would show the ship again
    setPowerOn(false, false, false);
    // Sent while the body still exists, so listeners can still read where the ship is and how fast
    // it flies.
    EventDispatcher::dispatchEvent(EVENT_SHIP_DESTROYED, this);
    // Comes before the ship is hidden and its body freed, since the pieces are made from the ship
    // itself.
    display().explodeToPieces(this, pieces_, getColor(), 0, 0);
    freeBody();
    setVisible(false);
    muvex::audiohelper::play("audio/splash.mp3", false, true);
}

void Ship::showGameOverAfter(float seconds, GameOverReason reason, Ref* sender) {
    // If a call is already pending this one is dropped, so the first reason to end the game is the
    // one shown.
    if (!display().setPendingMethodCall(true)) return;
    const auto show = [reason, sender] {
        // The mark is taken back when the time is up; if it is gone by then, no screen is shown.
        if (display().setPendingMethodCall(false)) display().showGameOver(reason, sender);
    };
    EventScheduler::scheduleFunction(show, seconds, sender);
}

}  // namespace vashtel
