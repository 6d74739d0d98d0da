/*
 * Links the model with the layer: it puts the world's debug drawing on the layer and finds the
 * entry that belongs to a model's shape. init must come first, since both pointers are null until
 * then.
 */
#include "sandbox/controller/Controller.h"

#include <algorithm>

namespace pelkin::controller {

void Controller::init(model::Model* model, view::MainLayer* layer) {
    model_ = model;
    layer_ = layer;
}

void Controller::addB2DebugDrawToView() {
    // When the world gives no node, nothing is added.
    if (engine::Node* bodies = model_->getCollisionWorld()->createDebugDrawNode()) layer_->addChild(bodies, 100);
}

const Shape* Controller::getControllerShape(const model::Shape* shape) const {
    const auto found = std::ranges::find(shapes_, shape, &Shape::modelShape);
    // The pointer leads into the vector, so it holds only until shapes_ changes.
    return found == shapes_.end() ? nullptr : &*found;
}

}  // namespace pelkin::controller
