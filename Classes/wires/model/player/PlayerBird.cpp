/*
 * Sorts the player's contacts by what was hit: walls turn it, eggs are picked up by an action, and
 * wires and their birds go to hooks of the subclass. The shock is a tagged action that shakes the
 * camera and may end in the game over screen, while a gravity pause is counted down separately by
 * isGravityPaused().
 */
#include "wires/model/player/PlayerBird.h"

#include "engine/base/Random.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/utils/render/ActionUtils.h"
#include "wires/model/Display.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/path/Egg.h"
#include "wires/model/wire/Wire.h"
#include "wires/model/wire/WireBird.h"
#include "wires/model/wire/WireLink.h"

namespace wires {

using muvex::actionhelper;

namespace {

// Further up and right than down and left.
void shakeCamera() {
    const float x = engine::uniformFloat(-3.5f, 7), y = engine::uniformFloat(-3.5f, 7);
    display().setCameraOffset({x, y});
}

}  // namespace

PlayerBird::PlayerBird() = default;
PlayerBird::~PlayerBird() = default;

bool PlayerBird::init() {
    initBody(running::physicsWorld(), CollisionType, CollisionFilter, 0xFFFF);
    return true;
}

void PlayerBird::hop() {
    if (!wasOnScreen()) return;
    ++hopSequence_;
    kick(running::model().getCurrentNormal());
    onHop();
}

void PlayerBird::reset() {
    // The hop count is not reset here, unlike the collision count.
    if (const auto egg = std::exchange(egg_, nullptr)) egg->reset();
    lastWire_.reset();
    collisionSequence_ = 0;
    gravityPause_ = 0;
    dropBoost();
    electrocuted_ = false;
    // A shock left running would shake the camera in the new run and could still show the game
    // over screen.
    stopActionByTag(SHOCK_TAG);
    display().setCameraOffset({});
}

bool PlayerBird::isGravityPaused(float dt) {
    if (gravityPause_ <= 0) return false;
    // The call that uses up the rest still reports a pause: 0.1 seconds at steps of 0.06 gives
    // true, true, then false.
    gravityPause_ = std::max(0.0f, gravityPause_ - dt);
    return true;
}

void PlayerBird::standStill(const std::function<void()>& then) {
    const auto setTimeScale = [](float scale) {
        running::physicsWorld().getCollisionWorldTimeStepSupplier()->setStepTimeScale(scale);
    };
    setTimeScale(0);
    const auto goOn = [=] {
        setTimeScale(1);
        then();
    };
    // The time scale returns to 1 only through this action, so stopping the bird's actions
    // meanwhile would leave the world frozen.
    actionhelper::newaction()->sequence()->delay(STANDSTILL_SECONDS)->func(goOn)->end()->run(this);
}

void PlayerBird::electrocute() {
    // The flag is set only when wires are enabled, and further calls do nothing until the shock
    // has ended or reset() has run.
    if (!running::model().getWiresEnabled() || std::exchange(electrocuted_, true)) return;
    pauseGravityFor(1.5f);
    onElectrocute();

    actionhelper* shock = actionhelper::newaction()->sequence();
    // Twelve shakes of 0.1 seconds and the 0.25 after them make 1.45, just within the gravity
    // pause of 1.5.
    for (int shake = 0; shake < 12; ++shake) shock->func(shakeCamera)->delay(0.1f);
    shock->func([] { display().setCameraOffset({}); })->delay(0.25f);
    shock->func([this] {
        if (gameOverEnabled_) display().showGameOver();
        electrocuted_ = false;
    });
    shock->end()->tag(SHOCK_TAG)->run(this);
}

void PlayerBird::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    ++collisionSequence_;
    const int before = getHorizontalDirection();
    if (turnAtWall(other->type)) {
        if (getHorizontalDirection() != before) onTurnAtWall();
        return;
    }
    if (auto* link = dynamic_cast<WireLink*>(other->entity)) return onTouchWire(link);
    if (auto* egg = dynamic_cast<Egg*>(other->entity)) return touchEgg(egg);
    auto* bird = dynamic_cast<WireBird*>(other->entity);
    if (!bird) return onTouchOther(other->type);

    if (bird->getWire()) bird->getWire()->makeBirdAngry();
    onTouchWireBird(bird);
    if (gameOverEnabled_) display().showGameOver();
}

// The egg needs a new body to fall, which has to wait until the step is over.
void PlayerBird::touchEgg(Egg* egg) {
    egg_ = egg;
    // The capture is a RefPtr of its own, so the egg lives until the action has run even if egg_
    // changes.
    actionhelper::newaction()->func([egg = egg_] { egg->pickup(); })->run(this);
}

bool PlayerBird::breakWireAt(WireLink* link) {
    const int wire = link->getWire()->getSequence();
    // Contacts with other links of the same wire end here too, as the wire's number is compared
    // and not the link.
    if (lastWire_ == wire) return false;
    lastWire_ = wire;
    link->setToDestroy();
    return true;
}

}  // namespace wires
