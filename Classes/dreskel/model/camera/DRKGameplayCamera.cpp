/*
 * Changes the session's world layer, not a camera of its own. Position, scale and rotation are
 * read back from the layer at each call and moved by a fixed share of what remains, so the speed
 * depends on how often they are called.
 */
#include "dreskel/model/camera/DRKGameplayCamera.h"

#include "engine/base/Log.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/view/GameplayView.h"
#include "muvex/view/ViewLayer.h"

namespace dreskel {

using namespace muvex;

namespace {

constexpr int EASE_TAG = 1;

WorldViewLayer* worldLayer() { return GameplaySession::getInstance()->getView()->getWorldLayer(); }

// The turn to add to the layer's present rotation, not the rotation to end with.
float turnTo(float degrees) { return MathUtils::getRotationDeltaDeg(degrees, worldLayer()->getRotation()); }

}  // namespace

void DRKGameplayCamera::setPosition(const engine::Vec2& target) {
    previousCenter_ = worldLayer()->getCenterPosition();
    // The layer moves against the target. If 100 units are missing, this call covers 20 and the
    // next 16.
    currentCenter_ = previousCenter_.lerp(VisibleRect::center() - target, 0.2f);
    worldLayer()->setCenterPosition(currentCenter_);
}

void DRKGameplayCamera::setScale(float scale) {
    worldLayer()->setScale(std::lerp(worldLayer()->getScale(), scale, 0.125f));
}

void DRKGameplayCamera::setRotation(float degrees) {
    const float turn = turnTo(degrees);
    if (turn >= 90) engine::log("wrong");
    worldLayer()->setRotation(worldLayer()->getRotation() + turn * 0.0625f);
}

void DRKGameplayCamera::easeRotationTo(float degrees) {
    // Two turns at once would add up, and leave the island aslant.
    worldLayer()->stopActionByTag(EASE_TAG);
    actionhelper::newaction()->rotateby(0.25f, turnTo(degrees))->tag(EASE_TAG)->run(worldLayer());
}

}  // namespace dreskel
