#pragma once

#include "ovrandel/model/Model.h"
#include "ovrandel/view/MainLayer.h"

namespace ovrandel::controller {

// The rope looks after itself. This only shows its twin of bodies and joints to those who ask for it.
class Controller : public engine::Ref {
public:
    // A thing of the model, and what shows it.
    struct Shape {
        engine::RefPtr<engine::Ref> shape;
        engine::RefPtr<engine::Node> node;
    };

    void init(view::MainLayer* layer, model::Model* model);

    void showChain();
    void addB2DebugDrawToView();  // where the model has a world that offers one

    // For a model whose things don't show themselves, as the rope and its pegs do.
    virtual void addShapeToView(engine::Ref* /*shape*/) {}
    virtual void removeShapeFromView(engine::Ref* /*shape*/) {}
    virtual void createTouchListenerForShape(engine::Ref* /*shape*/) {}
    const Shape* getControllerShape(const engine::Ref* shape) const;  // the first, or null

protected:
    std::vector<Shape> shapes_;

private:
    engine::RefPtr<view::MainLayer> layer_;
    engine::RefPtr<model::Model> model_;
};

}  // namespace ovrandel::controller
