#pragma once

#include "sandbox/model/Model.h"
#include "sandbox/view/MainLayer.h"

namespace pelkin::controller {

// Between the sandbox's bodies and its layer. The bodies have no pictures: only the world's own drawing shows them.
class Controller : public engine::Ref {
public:
    void addB2DebugDrawToView(model::Model* model, view::MainLayer* layer) {
        if (engine::Node* shapes = model->getCollisionWorld()->createDebugDrawNode()) layer->addChild(shapes, 100);
    }
};

}  // namespace pelkin::controller
