/*
 * Carries racers round the ends of a rod. Beyond an end the world's gravity is switched off and a
 * force towards that end takes its place; back between the ends, damping, propulsion and gravity
 * are restored for the side reached. The state lives in the racer's shared data, so the rods must
 * agree through regionState on whose turn it is.
 */
#include "dreskel/model/gravity/GravityRod.h"

#include "dreskel/model/Running.h"
#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "engine/physics/Vectors.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"

namespace dreskel {

using engine::Vec2;

namespace {

using Region = GravityRodPlayerData::Region;

constexpr float PULL_ON_GROUND = 10;  // newtons
constexpr float PULL_IN_AIR = 32;
constexpr float DAMPING_IN_AIR = 1.25f;

// Null for all but the racer that is being watched.
DRKGameplayCamera* cameraOn(const Player* player) {
    return running::level()->getEntityManager()->getPlayer() == player ? running::camera() : nullptr;
}

}  // namespace

int GravityRod::EVENT_GRAVITYPLANE_CHANGED = muvex::EventDispatcher::registerEventName();

void GravityRod::initCollisionChain(const std::vector<Vec2>& points) {
    muvex::Assertion::make(points.size() == 2);
    if (points.size() < 2) return;
    leftPoint_ = points[0];
    rightPoint_ = points[1];
    // With the ends in order, the cross product in letGo is positive above the rod.
    if (rightPoint_.x < leftPoint_.x) std::swap(leftPoint_, rightPoint_);
}

GravityRodPlayerData* GravityRod::getOrCreatePlayerData(Player* player) {
    return running::physics()->getOrCreatePlayerData(player);
}

void GravityRod::monitorTurn(Player* player, Region turn) {
    b2Body* body = player->getBody();
    if (!body) return;
    GravityRodPlayerData& data = *getOrCreatePlayerData(player);
    const bool left = turn == Region::LeftTurn;
    const bool inside = left ? player->getPositionX() < leftPoint_.x : player->getPositionX() > rightPoint_.x;
    if (!inside) {
        // Only the rod that makes this kind of turn ends it; for any other state there is nothing
        // to undo.
        if (data.regionState == turn) letGo(data);
        return;
    }

    // On entry only: swingRound changes the damping, and saving it again in the next frame could
    // store the value for the air as the body's own.
    if (data.regionState == Region::Straight) {
        data.regionState = turn;
        data.savedDamping = body->GetLinearDamping();
        body->SetGravityScale(0);
    }
    swingRound(data, left ? leftPoint_ : rightPoint_);
}

// Called each frame of the turn, since landing or taking off changes damping, pull and propulsion
// at once.
void GravityRod::swingRound(GravityRodPlayerData& data, const Vec2& centre) {
    Player* player = data.player;
    b2Body* body = player->getBody();
    const bool inAir = player->isInAir();
    body->SetLinearDamping(inAir ? DAMPING_IN_AIR : data.savedDamping);
    player->propel = !inAir;

    const Vec2 outwards = (player->getPosition() - centre).normalized();
    // For a racer straight to the left of the centre, outwards is (-1, 0), and the force is (10,
    // 0) on the ground or (32, 0) in the air.
    const Vec2 force = outwards * -(inAir ? PULL_IN_AIR : PULL_ON_GROUND);
    body->ApplyForceToCenter(engine::physics::toB2(force), true);
    player->setGravityAngle(outwards.angle());
    if (auto* camera = cameraOn(player)) camera->setRotation(-player->getRotation());
}

void GravityRod::letGo(GravityRodPlayerData& data) const {
    Player* player = data.player;
    player->propel = player->propelRestore;
    player->getBody()->SetLinearDamping(data.savedDamping);
    // Back to straight before the turn is reported below, so that the data is no longer in a turn
    // when the event is sent.
    const Region turn = std::exchange(data.regionState, Region::Straight);

    // For a rod from (0, 0) to (10, 0) and a racer at (1, 3) the product is 30, so it is above.
    const bool above = (rightPoint_ - leftPoint_).cross(player->getPosition() - leftPoint_) > 0;
    if (auto* camera = cameraOn(player)) camera->easeRotationTo(above ? 0 : 180);
    // The race runs clockwise: up at the left end, down at the right.
    if (above == (turn == Region::LeftTurn)) {
        // Leaving the left turn above or the right turn below is forwards; the other two cases are
        // backwards.
        data.setNextGravityRegion(!above);
    } else {
        data.setPrevGravityRegion(!above);
    }
    // The scale of -1 makes the world's gravity pull upwards, against the underside.
    player->getBody()->SetGravityScale(above ? 1 : -1);
}

}  // namespace dreskel
