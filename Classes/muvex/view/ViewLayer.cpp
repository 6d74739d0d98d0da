/*
 * Puts screen objects into the node tree, either directly under a layer or, for a world layer,
 * under a container inside it. The camera methods split their work: the position goes to the
 * container, scale and rotation to the layer around it.
 */
#include "muvex/view/ViewLayer.h"

#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

namespace {

template <typename T>
T* initialised(T* layer) {
    // init() is virtual, so a world layer has its container before create() returns it. Its other
    // methods rely on that.
    autoreleased(layer)->init();
    return layer;
}

}  // namespace

ViewLayer* ViewLayer::create() { return initialised(new ViewLayer); }

void ViewLayer::addScreenObject(ScreenObject* object) { addChild(object); }

void ViewLayer::removeScreenObject(ScreenObject* object) { removeChild(object); }

WorldViewLayer* WorldViewLayer::create() { return initialised(new WorldViewLayer); }

bool WorldViewLayer::init() {
    ViewLayer::init();
    // A repeated init() keeps the container and the objects in it.
    if (!container_) {
        container_ = engine::Node::create();
        addChild(container_);
    }
    return true;
}

// Passing the object's own z-order keeps its place among the others in the container.
void WorldViewLayer::addScreenObject(ScreenObject* object) { container_->addChild(object, object->getLocalZOrder()); }

void WorldViewLayer::removeScreenObject(ScreenObject* object) { container_->removeChild(object); }

// The layer's scale applies on top of this: at scale 2, a shift of 10 moves the world by 20.
void WorldViewLayer::setCenterPosition(const engine::Vec2& position) { container_->setPosition(position); }

engine::Vec2 WorldViewLayer::getCenterPosition() const { return container_->getPosition(); }

void WorldViewLayer::setCameraScale(float scale) { setScale(scale); }

void WorldViewLayer::setCameraRotation(float degrees) { setRotation(degrees); }

float WorldViewLayer::getCameraRotation() const { return getRotation(); }

}  // namespace muvex
