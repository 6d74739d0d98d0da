/*
 * Moves, zooms and turns the world layer to follow the ship. Each update goes a share of the way
 * towards a goal that depends on the state of the run, while a restart jumps there through
 * faceTheWay and settle. bootstrap has to come first, since it sets the flag that update waits
 * for.
 */
#include "vashtel/view/VSHGameplayCamera.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/view/ViewLayer.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayView.h"

#include <algorithm>

namespace vashtel {

namespace {

constexpr float RESTING_ZOOM = 0.5f;

}  // namespace

VSHGameplayCamera::~VSHGameplayCamera() { muvex::EventDispatcher::deleteListeners(this); }

void VSHGameplayCamera::bootstrap() {
    GameplayCamera::bootstrap();
    running_ = true;
    muvex::EventDispatcher::registerListener(Flow::EVENT_TOGGLE_GAME_ENDED, this,
                                             [this](muvex::Event*) { endTimer_ = 0; });
    muvex::EventDispatcher::registerListener(VSHGameplayModel::EVENT_GAME_RESTART_END, this,
                                             [this](muvex::Event*) { faceTheWay(); });
}

void VSHGameplayCamera::faceTheWay() {
    Planet* first = running::model()->getPlanetBySequence(0);
    // Without two planets the old direction stays, and settle still runs.
    if (const Planet* next = first ? first->getNextPlanet() : nullptr)
        setTargetRotation((next->Node::getPosition() - first->getPosition()).angle());
    settle();
}

void VSHGameplayCamera::settle() {
    auto* layer = running::view()->getWorldLayer();
    layer->setCameraScale(RESTING_ZOOM);
    layer->setCenterPosition(muvex::VisibleRect::center() - running::model()->getShip()->getPosition());
    // Less 90 degrees, so that the way ahead points up the screen: a direction of 90, straight up,
    // leaves the layer unturned.
    layer->setCameraRotation(muvex::MathUtils::fromRad(targetRotation_) - 90);
}

void VSHGameplayCamera::update(float dt) {
    using muvex::MathUtils;
    if (!running_) return;
    auto* layer = running::view()->getWorldLayer();
    auto* model = running::model();
    Ship* ship = model->getShip();

    engine::Vec2 focus = ship->getPosition();
    float zoom = layer->getScale();
    if (ship->isDestroyed() || flow()->isGameHasEnded()) {
        endTimer_ += dt;
        // First a close look at the ship, then, after 1.5 s, a wide view of its planet.
        const bool closeUp = endTimer_ <= 1.5f;
        zoom = closeUp ? 0.8f : 0.35f;
        const Planet* planet = model->getPlanetBySequence(model->getCurrentPlanetSequence());
        if (!closeUp && planet) focus = planet->getPosition();
    } else if (const b2Body* body = ship->getBody()) {
        // Faster means wider: a speed of 20 gives 0.37, and from about 46 on the floor of 0.2
        // holds.
        zoom = std::max(RESTING_ZOOM - 0.0065f * body->GetLinearVelocity().Length(), 0.2f);
    }

    // Shares of the remaining way, for each frame.
    layer->setCameraScale(std::lerp(layer->getScale(), zoom, 0.1f));
    // With a tenth for each frame, about a third of the way is left after ten frames.
    layer->setCenterPosition(layer->getCenterPosition().lerp(muvex::VisibleRect::center() - focus, 0.1f));
    const float turned = layer->getCameraRotation();
    layer->setCameraRotation(turned +
                             MathUtils::getRotationDeltaDeg(MathUtils::fromRad(targetRotation_) - 90, turned) * 0.05f);
}

// Adds chance() times 18 degrees to the target; update then turns the layer there bit by bit.
void VSHGameplayCamera::randomizeRotation() { addToRotation(0.1f * PI * chance()); }

}  // namespace vashtel
