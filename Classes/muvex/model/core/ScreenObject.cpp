/*
 * Screen objects join a session through a chain of small definitions, each holding just the
 * object's pointer and returned by value. view() places the object in the session's view, and
 * updatable() registers a per-frame call with its loop, along with a test of whether the object
 * still has a parent. These steps reach for the current session, so one must exist.
 */
#include "muvex/model/core/ScreenObject.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/view/GameplayView.h"

namespace muvex {

ScreenObject* ScreenObject::create() {
    auto* object = autoreleased(new ScreenObject);
    object->init();
    return object;
}

ScreenObject::~ScreenObject() {
    if (registeredIn_) registeredIn_->forget(this);
}

void ScreenObject::removeFromView() { GameplaySession::getInstance()->getView()->removeScreenObject(this); }

// Degrees run clockwise, the plane's angles counter-clockwise.
float ScreenObject::convertRotationToWorldSpace(float degrees) const {
    // For an object turned 30 degrees clockwise, 0 gives the direction (1, 0), which on the screen
    // points to -30 degrees counter-clockwise and is returned as 30.
    const engine::Vec2 direction = engine::Vec2::forAngle(-MathUtils::toRad(degrees));
    // Subtracting the converted origin takes out the object's position and leaves pure direction.
    // A direction holds no full turns, so 370 comes back as 10 on an unturned object.
    return -MathUtils::fromRad((convertToWorldSpace(direction) - convertToWorldSpace({0, 0})).angle());
}

float ScreenObject::convertRotationToNodeSpace(float degrees) const {
    const engine::Vec2 direction = engine::Vec2::forAngle(-MathUtils::toRad(degrees));
    return -MathUtils::fromRad((convertToNodeSpace(direction) - convertToNodeSpace({0, 0})).angle());
}

ScreenObjectDefinition ScreenObjectDefinition::updatable() {
    // Captures the object and not this, because the definition is a temporary that is gone before
    // the first frame.
    return updatable([object = object_](float dt) { object->update(dt); });
}

ScreenObjectDefinition ScreenObjectDefinition::updatable(std::function<void(float)> callback) {
    // The loop keeps the object alive for as long as it calls it.
    GameplaySession::getInstance()->getLoop()->addUpdatable(object_, std::move(callback),
                                                            [object = object_] { return object->hasParent(); });
    return *this;
}

ScreenObjectDefinition ScreenObjectDefinition::updatableAgain() {
    // A callback given earlier counts as well: it stays, and update(dt) is not registered in its
    // place.
    return GameplaySession::getInstance()->getLoop()->containsUpdatable(object_) ? *this : updatable();
}

ScreenObjectDefinition ScreenObjectDefinition::zOrder(int z) {
    object_->setLocalZOrder(z);
    return *this;
}

ScreenObjectDefinition ScreenObjectDefinition::pos(const engine::Vec2& position) {
    object_->setPosition(position);
    return *this;
}

ScreenObjectDefinition ScreenObjectDefinition::view(ViewLayerType type) {
    Assertion::make(!object_->getParent(), "take it out of its parent first");
    GameplaySession::getInstance()->getView()->addScreenObject(object_, type);
    return *this;
}

}  // namespace muvex
