#pragma once

#include "sandbox/model/Model.h"
#include "sandbox/view/MainLayer.h"

#include <vector>

namespace pelkin::controller {

// A shape of the model with what shows it.
struct Shape {
    const model::Shape* modelShape = nullptr;
    engine::RefPtr<engine::Node> node;
};

// Between the sandbox's bodies and its layer. The bodies have no pictures: only the world's own drawing shows them.
class Controller : public engine::Ref {
public:
    void init(model::Model* model, view::MainLayer* layer);
    void addB2DebugDrawToView();  // once the model has its level

    // Hooks for a game that starts from here, and keeps its shapes in `shapes_`.
    virtual void addShapeToView(model::Shape*) {}
    virtual void removeShapeFromView(model::Shape*) {}
    virtual void createTouchListenerForShape(model::Shape*) {}
    const Shape* getControllerShape(const model::Shape* shape) const;  // null when it isn't shown

protected:
    model::Model* model_ = nullptr;
    view::MainLayer* layer_ = nullptr;
    std::vector<Shape> shapes_;
};

}  // namespace pelkin::controller
