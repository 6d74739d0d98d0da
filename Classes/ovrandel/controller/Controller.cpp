/*
 * Has the model build its chain on request, then lays the world's debug drawing over the layer.
 */
#include "ovrandel/controller/Controller.h"

#include "simulation/model/DrawnWorld.h"

#include <algorithm>

namespace ovrandel::controller {

void Controller::init(view::MainLayer* layer, model::Model* model) {
    layer_ = layer;
    model_ = model;
}

void Controller::showChain() {
    // One chain is enough: a second would replace the first in the model.
    if (model_->getChain()) return;
    model_->createChain(engine::autoreleased(new simulation::DrawnWorld));
    addB2DebugDrawToView();
}

const Controller::Shape* Controller::getControllerShape(const engine::Ref* shape) const {
    const auto found = std::ranges::find_if(shapes_, [&](const Shape& one) { return one.shape == shape; });
    // Points into the vector, so it holds only until shapes_ changes.
    return found == shapes_.end() ? nullptr : &*found;
}

void Controller::addB2DebugDrawToView() {
    muvex::CollisionWorld* world = model_->getCollisionWorld();
    if (engine::Node* drawing = world ? world->createDebugDrawNode() : nullptr) layer_->addChild(drawing, 100);
}

}  // namespace ovrandel::controller
