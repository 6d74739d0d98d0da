/*
 * Sorts game objects into layers and keeps a record of where each one went. types_ maps an object
 * to its layer type and layers_ maps the type to the layer, so a removal needs only the object.
 * Each recorded object also points back through registeredIn_, and the two sides have to change
 * together, which addScreenObject() and forget() see to. bootstrap() needs a session that already
 * has its scene.
 */
#include "muvex/view/GameplayView.h"

#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/ViewLayer.h"

namespace muvex {

bool View::init() { return Sprite::init(); }

GameplayView::~GameplayView() {
    // An object can outlive the view, and its back pointer would then lead to a destroyed one.
    for (auto& [object, type] : types_) object->registeredIn_ = nullptr;
}

bool GameplayView::init() {
    View::init();
    centredLayer_ = createLayer(viewlayer::CENTRED);
    // Gives null when an overriding createLayer() returns another kind of layer for this type.
    worldLayer_ = dynamic_cast<WorldViewLayer*>(createLayer(viewlayer::WORLD));
    createLayer(viewlayer::PLAIN);
    return true;
}

void GameplayView::bootstrap() {
    init();
    GameplaySession::getInstance()->getScene()->addChild(this);
}

ViewLayer* GameplayView::createLayer(ViewLayerType type) {
    const bool inWorld = type == viewlayer::CENTRED || type == viewlayer::WORLD;
    ViewLayer* layer = inWorld ? WorldViewLayer::create() : ViewLayer::create();
    if (type == viewlayer::CENTRED) {
        // Position and anchor together put the layer's origin in the middle of the screen.
        layer->setPosition(VisibleRect::center());
        layer->setAnchorPoint({0, 0});
    }
    registerLayer(type, layer);
    addChild(layer);
    return layer;
}

void GameplayView::registerLayer(ViewLayerType type, ViewLayer* layer) { layers_[type] = layer; }

ViewLayer* GameplayView::getLayer(ViewLayerType type) const {
    auto found = layers_.find(type);
    return found == layers_.end() ? nullptr : found->second;
}

void GameplayView::addScreenObject(ScreenObject* object, ViewLayerType type) {
    ViewLayer* layer = getLayer(type);
    if (!Assertion::make(layer != nullptr, "a layer has to be made before anything is shown in it")) return;
    if (object->registeredIn_ && object->registeredIn_ != this) object->registeredIn_->forget(object);
    object->registeredIn_ = this;
    types_[object] = type;
    layer->addScreenObject(object);
}

void GameplayView::removeScreenObject(ScreenObject* object) {
    // Taking the object out of its layer may drop the last other reference, so this one keeps it
    // until the method ends.
    const AtomicRef<ScreenObject*> alive = object;
    object->cleanup();
    auto found = types_.find(object);
    if (found == types_.end()) return;
    ViewLayer* layer = getLayer(found->second);
    // The record goes before the child does, so code that runs during the removal finds the object
    // already unregistered.
    forget(object);
    if (layer) layer->removeScreenObject(object);
}

void GameplayView::forget(ScreenObject* object) {
    types_.erase(object);
    object->registeredIn_ = nullptr;
}

bool GameplayView::tryRemoveScreenObject(ScreenObject* object) {
    if (!types_.contains(object)) return false;
    removeScreenObject(object);
    return true;
}

ViewLayerType GameplayView::getViewLayerType(ScreenObject* object) const {
    auto found = types_.find(object);
    return found == types_.end() ? viewlayer::NONE : found->second;
}

void GameplayView::switchViewLayer(ScreenObject* object, ViewLayerType type) {
    if (!Assertion::make(getLayer(type) != nullptr)) return;
    const AtomicRef<ScreenObject*> alive = object;
    // Place and rotation are read while the object still hangs in its old layer, because the
    // conversion goes through its parents.
    const engine::Vec2 place = object->convertToWorldSpaceAR({0, 0});
    const float rotation = object->convertRotationToWorldSpace(0);

    removeScreenObject(object);
    addScreenObject(object, type);
    if (auto* parent = object->getParent()) object->setPosition(parent->convertToNodeSpace(place));
    // Takes off what the new parents add. An object at 30 degrees in an unturned layer that moves
    // to one turned by 10 would show 40; 30 + 30 - 40 = 20 brings it back to 30.
    object->setRotation(object->getRotation() + rotation - object->convertRotationToWorldSpace(0));
}

void GameplayView::reloadState() {
    // Each removal erases from types_, so the loop runs over a copy. An object that an earlier
    // removal already took out is skipped by tryRemoveScreenObject().
    const auto types = types_;
    for (const auto& [object, type] : types) tryRemoveScreenObject(object);
}

}  // namespace muvex
