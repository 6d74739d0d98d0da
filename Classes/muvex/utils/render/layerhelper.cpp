/*
 * Creates layers and runs panels that slide in from a side of their parent, follow the finger and
 * slide out again. rollout() places the layer just outside the side, notes that position as home
 * in a LayerData stored as the layer's user object, and starts the move. From then on the touch
 * listener drives PanelDrag, which finds the panel's state through LayerData::of(). hideLayer()
 * takes that object away, and this is how later touches and calls know that the panel is finished.
 * Listeners and the no-touch flag set before rollout() wait in the shared helper and are used up
 * by it.
 */
#include "muvex/utils/render/layerhelper.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/buttonhelper.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using namespace engine;

namespace {

constexpr int ROLL_IN_TAG = 100000;

// A panel's way along its one axis. Numbers are made positive towards home, where it came from.
class PanelDrag {
public:
    // For a panel from the right with home 800 and both distances 300, limit_ is 500 and
    // hideBeyond_ is 575: let go above 575, it leaves. The initializers build on one another, so
    // the fields must stay declared in this order.
    PanelDrag(const Vec2& side, const Vec2& home, float distance, float dragDistance)
        : axis_(side.y != 0 ? &Vec2::y : &Vec2::x),
          homewards_(side.*axis_),
          limit_(home.*axis_ - homewards_ * dragDistance),
          hideBeyond_(home.*axis_ - homewards_ * std::min(distance, dragDistance) * 0.75f) {}

    // Refuses touches while the panel rolls in, because a drag would fight the running move. A tap
    // outside hides the panel and still returns true, so the listener claims that touch too.
    bool begin(Node* layer, const Vec2& location) const {
        if (layer->getActionByTag(ROLL_IN_TAG)) return false;
        const AtomicRef<LayerData*> data = LayerData::of(layer);
        if (!data) return false;

        const Rect panel({}, nodehelper::getscaledsize(layer));
        if (panel.containsPoint(layer->convertToNodeSpace(location))) {
            data->lastTouchLocation = location;
            data->dragStartPosition = layer->getPosition();
        } else {
            data->hideLayer();
        }
        return true;
    }

    void move(Node* layer, const Touch& touch) const {
        LayerData* data = LayerData::of(layer);
        // Empty after a tap outside: begin() has hidden the panel, but the same touch still sends
        // its moves and its end.
        if (!data) return;

        const float location = touch.getLocation().*axis_;
        const float delta = location - data->lastTouchLocation.*axis_;
        data->lastTouchLocation = touch.getLocation();

        Vec2 position = layer->getPosition();
        position.*axis_ += delta;
        // Past the limit the position is worked out anew from the whole drag instead of adding up
        // deltas. `before` is the room there was up to the limit when the drag began, `beyond` the
        // finger's way after that. With limit 500 and homewards_ 1, 25 beyond puts the panel at
        // 480 and 100 beyond only at 460. Moves towards home skip this and follow the finger.
        if (delta * homewards_ < 0 && beyondLimit(position.*axis_)) {
            const float before = (data->dragStartPosition.*axis_ - limit_) * homewards_;
            const float beyond = (touch.getStartLocation().*axis_ - location) * homewards_ - before;
            position.*axis_ = limit_ - homewards_ * (beyond > 0 ? 4 * std::sqrt(beyond) : beyond);
        }
        layer->setPosition(position);
    }

    // Past the limit the panel springs back to it, close enough to home it hides, and in between
    // it stays where it was let go.
    void end(Node* layer) const {
        const AtomicRef<LayerData*> data = LayerData::of(layer);
        if (!data) return;

        const float position = layer->getPosition().*axis_;
        if (beyondLimit(position)) {
            Vec2 back;
            back.*axis_ = limit_ - position;
            actionhelper::newaction()->moveby(0.25f, back)->easebackout()->run(layer);
        } else if ((position - hideBeyond_) * homewards_ > 0) {
            data->hideLayer();
        }
    }

private:
    bool beyondLimit(float position) const { return (position - limit_) * homewards_ < 0; }

    float Vec2::*axis_;
    float homewards_;  // 1 or -1
    float limit_;      // the finger moves the panel freely up to here
    float hideBeyond_;
};

TouchListener* listenToDrags(Node* layer, const PanelDrag& drag) {
    auto* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    // The lambdas copy `drag`, since the caller's object is a temporary that is gone before the
    // first touch.
    listener->onTouchBegan = [drag](Touch* touch, engine::Event* event) {
        Node* layer = event->getCurrentTarget();
        if (!layer->getActionByTag(ROLL_IN_TAG)) buttonhelper::setBeginTouch(touch);
        return drag.begin(layer, touch->getLocation());
    };
    listener->onTouchMoved = [drag](Touch* touch, engine::Event* event) {
        drag.move(event->getCurrentTarget(), *touch);
    };
    listener->onTouchEnded = [drag](Touch* touch, engine::Event* event) {
        buttonhelper::setEndTouch(touch);
        drag.end(event->getCurrentTarget());
    };
    listener->onTouchCancelled = listener->onTouchEnded;
    InputDispatcher::get().add(listener, layer);
    return listener;
}

}  // namespace

// Gives null for a null layer, for one without a user object and for one whose user object is of
// another type.
LayerData* LayerData::of(Node* layer) { return layer ? dynamic_cast<LayerData*>(layer->getUserObject()) : nullptr; }

void LayerData::hideLayer() {
    // These references keep both objects alive to the end: a listener may let go of the panel, and
    // clearing the user object below may drop the last other hold on this data.
    const AtomicRef<LayerData*> alive = this;
    const AtomicRef<Node*> panel = layer;
    // Taken out first: a listener may hide the panel again.
    for (const auto& listener : std::exchange(hideListeners, {})) listener();

    if (auto* touched = dynamic_cast<Layer*>(layer)) touched->setTouchEnabled(false);
    // Stops a roll-in or spring-back still under way, which would pull against the move home.
    layer->stopAllActions();
    actionhelper::newaction()->sequence()->moveto(0.15f, home)->easesinein()->removeself()->end()->run(layer);
    layer->setUserObject(nullptr);
}

constinit layerhelper layerhelper::instance;

Node* layerhelper::getNode() { return layer_; }

layerhelper* layerhelper::set(Layer* layer) {
    instance.layer_ = layer;
    return &instance;
}

layerhelper* layerhelper::newlayer() { return set(Layer::create()); }

layerhelper* layerhelper::touch(bool enabled) {
    if (Assertion::make(layer_ != nullptr)) layer_->setTouchEnabled(enabled);
    return this;
}

layerhelper* layerhelper::rollout(const Vec2& side, float distance, float dragDistance, const Vec2& offset) {
    Layer* layer = layer_;
    if (!Assertion::make(layer && layer->getParent())) return this;

    layer->setSwallowsTouches(true);
    // Shifts the start inwards by the visible origin: with vo.x = 40 a panel from the right gets
    // -40, one from the left +40.
    if (side.x != 0) offsetfromx(layer->getParent(), -side.x * vo.x, static_cast<int>(side.x));
    if (side.y != 0) offsetfromy(layer->getParent(), -side.y * vo.y, static_cast<int>(side.y));
    addpos(offset);

    auto* data = autoreleased(new LayerData);
    data->layer = layer;
    // Has to be read after all placing and before the roll-in starts, because dragging and hiding
    // both measure from it.
    data->home = layer->getPosition();
    data->hideListeners = std::exchange(nextHideListeners_, {});
    if (!std::exchange(withoutTouch_, false)) {
        data->dragListener = listenToDrags(layer, PanelDrag(side, data->home, distance, dragDistance));
    }
    Assertion::make(layer->getUserObject() == nullptr);
    layer->setUserObject(data);

    // The tag is what begin() looks for to refuse touches during this half second.
    actionhelper::newaction()->moveby(0.5f, side * -distance)->easebackout()->tag(ROLL_IN_TAG)->run(layer);
    return this;
}

layerhelper* layerhelper::disablerollouttouch() {
    withoutTouch_ = true;
    return this;
}

// Before rollout() the layer has no LayerData, so the listener waits for the next panel;
// afterwards it joins the current one.
layerhelper* layerhelper::addrolloutlistener(std::function<void()> onHide) {
    LayerData* data = LayerData::of(layer_);
    (data ? data->hideListeners : nextHideListeners_).push_back(std::move(onHide));
    return this;
}

// Does nothing once the panel is on its way out, as its data is gone by then.
layerhelper* layerhelper::hiderollout() {
    LayerData* data = LayerData::of(layer_);
    if (data && layer_->getParent()) data->hideLayer();
    return this;
}

layerhelper* layerhelper::cancelnextrollout() {
    withoutTouch_ = false;
    // The list is emptied before the calls, so a listener can already register for the following
    // panel without disturbing this loop.
    for (const auto& listener : std::exchange(nextHideListeners_, {})) listener();
    return this;
}

// The tap is caught by a child node of its own, which gives the listener a place in the z-order
// apart from the layer. While onTap returns false, the touch isn't claimed and the listener stays.
layerhelper* layerhelper::addbegintaplistener(std::function<bool(Touch*)> onTap, int z, bool below) {
    if (!Assertion::make(layer_ != nullptr)) return this;

    Node* catcher = Node::create();
    layer_->addChild(catcher, z);
    if (below) setChildFirstInOrderOfArrival(catcher);

    auto* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [onTap = std::move(onTap), listener](Touch* touch, engine::Event*) {
        if (!onTap(touch)) return false;
        // Removal is left to a scheduled call because this lambda belongs to the listener and is
        // still running.
        EventScheduler::scheduleFunction([listener] { InputDispatcher::get().remove(listener); }, 0, listener);
        return true;
    };
    InputDispatcher::get().add(listener, catcher);
    return this;
}

}  // namespace muvex
