#pragma once

#include "engine/scene/Layer.h"

namespace muvex {

class ScreenObject;

// Holds the screen objects of one layer of the gameplay view.
class ViewLayer : public engine::Layer {
public:
    static ViewLayer* create();

    virtual void addScreenObject(ScreenObject* object);
    virtual void removeScreenObject(ScreenObject* object);
    virtual void transformTo(ScreenObject*) {}
    virtual void transformFrom(ScreenObject*) {}
};

// A layer that a camera can move: objects live in a container node, so shifting the container and
// scaling or turning the layer moves the whole world.
class WorldViewLayer : public ViewLayer {
public:
    static WorldViewLayer* create();
    bool init() override;

    void addScreenObject(ScreenObject* object) override;
    void removeScreenObject(ScreenObject* object) override;

    engine::Node* getScContainerNode() const { return container_; }
    void setCenterPosition(const engine::Vec2& position);
    engine::Vec2 getCenterPosition() const;
    void setCameraScale(float scale);
    void setCameraRotation(float degrees);
    float getCameraRotation() const;

private:
    engine::Node* container_ = nullptr;  // a child of the layer
};

}  // namespace muvex
