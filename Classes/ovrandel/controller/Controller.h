#pragma once

#include "ovrandel/model/Model.h"
#include "ovrandel/view/MainLayer.h"

namespace ovrandel::controller {

// The rope looks after itself. This only shows its twin of bodies and joints to those who ask for it.
class Controller : public engine::Ref {
public:
    void init(view::MainLayer* layer, model::Model* model);

    void showChain();
    void addB2DebugDrawToView();  // where the model has a world that offers one

private:
    engine::RefPtr<view::MainLayer> layer_;
    engine::RefPtr<model::Model> model_;
};

}  // namespace ovrandel::controller
