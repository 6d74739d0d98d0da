/*
 * Steers the camera once a frame after one racer. Each update turns the racer's last move into a
 * zoom and its height above the ground into a height for the picture; both are smoothed here
 * before the camera smooths them again. The ground is found by a ray whose hits come back through
 * ReportFixture.
 */
#include "dreskel/model/camera/CameraMonitorAction.h"

#include "dreskel/model/Running.h"
#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/islands/Island.h"
#include "engine/physics/Physics.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/VisibleRect.h"

namespace dreskel {

void CameraMonitorAction::follow(Player* player) {
    // Followers share one tag, so that this call finds the present one and ends it before the next
    // starts.
    muvex::GameplaySession::getInstance()->getActionManager()->finishActionByTag(globalTag, false);
    muvex::autoreleased(new CameraMonitorAction)->player(player)->tag(globalTag)->runAction();
}

CameraMonitorAction* CameraMonitorAction::player(Player* player) {
    player_ = player;
    // Otherwise the first update would take the way from some other point for speed.
    lastPosition_ = player->getPosition();
    return this;
}

void CameraMonitorAction::start() {
    setUpdateRunning(true);
    target_ = player_->getPosition();
}

void CameraMonitorAction::setUpdateRunning(bool running) {
    // A repeated call changes nothing, so the loop never gets this action twice.
    if (std::exchange(updateRunning_, running) == running) return;
    auto* loop = muvex::GameplaySession::getInstance()->getLoop();
    if (running) {
        loop->addUpdatable(this, [this](float dt) { update(dt); });
    } else {
        loop->removeUpdatable(this);
    }
}

void CameraMonitorAction::update(float) {
    auto* camera = running::camera();
    const engine::Vec2 position = player_->getPosition();
    const float pace = std::min(position.distance(std::exchange(lastPosition_, position)), 8.0f);  // units a frame
    // Standing still aims at 1, 4 units a frame at 0.67, and 8 or more at 0.34.
    zoom_ = std::lerp(zoom_, 1 - 0.0825f * pace, 0.0625f);
    camera->setScale(zoom_);

    target_ = {position.x, std::lerp(target_.y, wantedHeight(), 0.0625f)};
    camera->setPosition(target_);
}

// Halfway between the racer and the ground. A low screen goes less far down, or the racer would leave it at the top.
float CameraMonitorAction::wantedHeight() {
    const b2Body* body = player_->getBody();
    // Gravity is off during a turn, so there is no downward direction for the ray; the racer
    // itself is the aim.
    if (!body || body->GetGravityScale() == 0) return player_->getPositionY();

    const b2Vec2 from = body->GetPosition();
    engine::physics::rayCast(body->GetWorld(), this, from, from - b2Vec2(0, 40 * body->GetGravityScale()));
    // A height of 240 gives 0.75, and 320 or more gives 1.
    const float screen = std::min(1.0f, muvex::VisibleRect::getVisibleRect().size.height / 320);
    return player_->getPositionY() - std::min(groundHeight_ * 0.5f, 500.0f) * screen;
}

// Returning 1 lets the ray go on past the racer's own body; returning the fraction cuts it at this
// hit, so that only nearer ones can follow. Without an island hit the old height stays.
float CameraMonitorAction::ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2&, float fraction) {
    const b2Body* body = player_->getBody();
    if (fixture->GetBody() == body) return 1;
    if (Island::owning(fixture->GetBody())) {
        groundHeight_ = std::lerp(groundHeight_, (body->GetPosition().y - point.y) * muvex::PHYSICS_TO_VIEW, 0.025f);
    }
    return fraction;
}

}  // namespace dreskel
