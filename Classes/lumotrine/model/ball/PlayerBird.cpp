/*
 * Turns hops and touches into the ball's part in a run, mostly through flags that a later call
 * consumes. Spent energy ends the run at a hop or one second after a touch, and a bomb's touch is
 * remembered for crash(). The reset clears these marks and puts on a skin, while each update
 * advances the streak's clock and turns the skin with the body.
 */
#include "lumotrine/model/ball/PlayerBird.h"

#include "engine/physics/Joints.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/model/WireBird.h"
#include "lumotrine/model/ball/Puff.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"

#include <box2d/box2d.h>

namespace lumotrine {

namespace {

// Its neighbour there is the first link that the ball falls through.
bool bordersOnTheGap(wires::WireLink* link) {
    // Looks for a jointed neighbour that has fixtures but no longer collides with the ball, as
    // Wire::hangHoop() leaves the links of the gap. A body without fixtures is a wall and doesn't
    // count.
    return engine::physics::findJoint(link->getBody(), [](const b2JointEdge& edge) {
        const bool isWall = !edge.other->GetFixtureList();
        return !isWall && !muvex::CollisionEntityFilterManager::hasMask(edge.other, PlayerBird::CollisionFilter);
    });
}

}  // namespace

PlayerBird* PlayerBird::create() {
    auto* ball = engine::autoreleased(new PlayerBird);
    ball->init();
    return ball;
}

bool PlayerBird::init() {
    wires::PlayerBird::init();
    setName("player");
    getBody()->SetAngularDamping(0.5f);
    return true;
}

void PlayerBird::reset() {
    wires::PlayerBird::reset();
    // A wait left over from the last run would cut short the last second of this one.
    stopActionByTag(LAST_SECOND_TAG);
    streak_.reset();
    dropping_ = false;
    energyDepleted_ = false;
    hitABomb_ = false;
    stopActionByTag(STAR_TAG);
    setScale(1);
    setBodyRotation(0);
    getBody()->SetAngularVelocity(0);
    setSkin(running::model().createPlayerSkin(-1));
}

// The skin turns, not the node: the shadow has to stay on its side.
void PlayerBird::update(float dt) {
    wires::PlayerBird::update(dt);
    streak_.advance(dt);
    // The body's angle is in radians and runs the other way round, hence the conversion and the
    // minus.
    if (skin_) skin_->setRotation(-muvex::MathUtils::fromRad(getBody()->GetAngle()));
}

void PlayerBird::onHop() {
    giveUpIfSpent();
    showPuff(
        {.effect = common::EffectDefinition::Name::Splash, .width = 80, .opacity = 0.9f, .seconds = 0.5f, .sink = 40},
        getPosition());
}

void PlayerBird::drop() {
    if (!wasOnScreen()) return;
    dropping_ = true;
    launch(running::model().getCurrentNormal(), 250);
    noteChangeOfCourse();
}

// --- Touches ---

void PlayerBird::onTouchWire(wires::WireLink* link) {
    const bool record = link->getWire()->isRecordWire();
    // Brushing a link at the edge of the gap doesn't count as touching the wire, so the streak
    // keeps its longer limit of four seconds.
    if (!record && !bordersOnTheGap(link)) streak_.touchWire();
    if ((record && link->hasJoint()) || link->isBurnt()) {
        breakWireAt(link);
        if (link->isElectrified()) electrocute();
    }
    onTouchOther(wires::Wire::CollisionType);
}

void PlayerBird::onTouchWireBird(wires::WireBird* bird) {
    static_cast<WireBird*>(bird)->explode();
    hitABomb_ = true;
}

void PlayerBird::onTouchOther(int) {
    // The first touch with spent energy starts the second; further touches don't start it afresh.
    if (!energyDepleted_ || getActionByTag(LAST_SECOND_TAG)) return;
    muvex::actionhelper* wait = muvex::actionhelper::newaction()->sequence()->delay(1);
    wait->func([this] { giveUpIfSpent(); })->end()->tag(LAST_SECOND_TAG)->run(this);
}

void PlayerBird::giveUpIfSpent() {
    // Reading the flag clears it, so a hop and the wait can't both end the run. If the energy is
    // restored in time, the wait runs out without effect.
    if (std::exchange(energyDepleted_, false)) wires::display().showGameOver(true);
}

void PlayerBird::crash() {
    if (!hitABomb_) return;
    standStill([this] {
        // The sign is opposite to that in drop(), so the ball is flung up.
        launch(wires::running::model().getCurrentNormal(), -330);
        getBody()->SetAngularVelocity(-22.0f * static_cast<float>(getHorizontalDirection()));
    });
}

// --- Its look ---

void PlayerBird::beTheStar() {
    muvex::actionhelper::newaction()->scaleto(0.3f, 1.3f)->easebackout()->tag(STAR_TAG)->run(this);
}

void PlayerBird::setSkin(PlayerSkin* skin) {
    skin_ = skin;
    if (!skin) return;
    // The ball must be known to the skin before this, because a trail starts at the ball's
    // position.
    skin->setPlayer(this);
    skin->createEffect(PlayerSkin::EffectScale::LOW);
}

void PlayerBird::setSkinEffect(PlayerSkin::EffectScale scale) {
    if (skin_) skin_->createEffect(scale);
}

PlayerSkin::EffectScale PlayerBird::getSkinEffect() const {
    return skin_ ? skin_->getEffectScale() : PlayerSkin::EffectScale::NONE;
}

}  // namespace lumotrine
