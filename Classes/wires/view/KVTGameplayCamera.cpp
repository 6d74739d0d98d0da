/*
 * Moves, turns and scales the world layer so that the path's current point stays at the centre of
 * the screen. setPath jumps to the goal, and update then closes a fifth of the remaining gap with
 * each call, whatever the frame time. The offset counts only in update, so it eases in after a
 * jump.
 */
#include "wires/view/KVTGameplayCamera.h"

#include "muvex/utils/MathUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "wires/view/KVTGameplayView.h"

namespace wires {

engine::Vec2 KVTGameplayCamera::wantedPosition() const {
    return muvex::VisibleRect::center() - path_->getCurrentPoint();
}

float KVTGameplayCamera::wantedRotation() const {
    // A normal at -90 degrees gives a rotation of 0.
    return muvex::MathUtils::fromRad(path_->getCurrentNormal().angle()) + 90;
}

void KVTGameplayCamera::setPath(muvex::Path* path) {
    // On a narrower screen the world shrinks, or the player would turn at walls that can't be seen.
    constexpr float CORRIDOR_WIDTH = 270;
    path_ = path;
    const float screenWidth = muvex::VisibleRect::getVisibleRect().size.width;
    // A screen 216 wide gives a scale of 0.8; one of 270 or more keeps 1.
    view_->getWorldLayer()->setCameraScale(std::min(1.0f, screenWidth / CORRIDOR_WIDTH));
    view_->getWorldLayer()->setCenterPosition(wantedPosition());
    view_->getWorldLayer()->setCameraRotation(wantedRotation());
}

void KVTGameplayCamera::update(float) {
    if (!path_) return;
    constexpr float EASE = 0.2f;
    muvex::WorldViewLayer* world = view_->getWorldLayer();
    const engine::Vec2 way = wantedPosition() + offset_ - world->getCenterPosition();
    world->setCenterPosition(world->getCenterPosition() + way * EASE);
    // Takes the short way round: from 350 to 10 the difference of -340 becomes 20.
    const float turn = std::remainder(wantedRotation() - world->getCameraRotation(), 360.0f);
    world->setCameraRotation(world->getCameraRotation() + turn * EASE);

    // The player falls out of the sun.
    engine::Node* glare = view_->getGlare();
    if (glare->isVisible()) glare->setPositionY(glare->getPositionY() + 0.05f * way.length());
}

}  // namespace wires
