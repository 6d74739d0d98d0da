/*
 * Gives a prototype its layer and passes the touches that the layer's listener gets to the virtual
 * handlers. A subclass calls this init first, because addPen and inLayer need the layer.
 */
#include "test/Prototype.h"

#include "engine/app/Director.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/utils/render/nodehelper.h"

namespace test {

Prototype::~Prototype() {
    // There is no layer if init never ran.
    if (!layer_) return;
    // The listener's lambdas hold a bare this, so they must go before the prototype does, even if
    // somebody else still keeps the layer.
    engine::InputDispatcher::get().removeAllOf(layer_);
    layer_->removeFromParent();
}

void Prototype::init() {
    using muvex::nodehelper;
    layer_ = engine::Layer::create();
    nodehelper::set(layer_)->size(nodehelper::vs)->pos(nodehelper::vo)->add(engine::Director::get().getRunningScene());

    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [this](engine::Touch* touch, engine::Event*) {
        onTouchBegan(*touch);
        return true;
    };
    listener->onTouchMoved = [this](engine::Touch* touch, engine::Event*) { onTouchMoved(*touch); };
    listener->onTouchEnded = [this](engine::Touch* touch, engine::Event*) { onTouchEnded(*touch); };
    engine::InputDispatcher::get().add(listener, layer_);
}

engine::DrawNode* Prototype::addPen() {
    auto* pen = engine::DrawNode::create();
    layer_->addChild(pen);
    return pen;
}

}  // namespace test
