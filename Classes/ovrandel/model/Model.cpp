/*
 * Sets up the drawn rope with its pegs and, on request, a chain of bodies beside it; both follow
 * the same finger.
 */
#include "ovrandel/model/Model.h"

#include "ovrandel/model/Drag.h"

namespace ovrandel::model {

void Model::createLevel(engine::Node* layer) {
    layer_ = layer;
    loop_ = muvex::MainGameLoop::createRunning();

    rope_ = Rope::create(layer, {50, 50});
    rope_->addPivot(RopePivot::create(layer, {100, 200}, 30));
    rope_->addPivot(RopePivot::create(layer, {150, 300}, 20));
    // The callback holds its own reference to the rope, not to the model.
    followDrags(layer, [rope = rope_](const engine::Vec2& to) { rope->setEndPosition(to); });
}

void Model::createChain(muvex::CollisionWorld* world) {
    collisionWorld_ = world;
    // The world comes first: the chain takes its b2World and creates bodies in it at once.
    world->init(loop_);
    world->setRunning(true, nullptr, loop_);
    chain_ = physics::Rope::create(layer_, world);
}

const common::ContactFilter* Model::getContactFilter() const {
    static constexpr common::ContactFilter FILTER({.types = 5, .unknownType = 4, .onlyWithSetsLastType = true});
    return collisionWorld_ ? &FILTER : nullptr;
}

}  // namespace ovrandel::model
