#pragma once

#include "common/view/WorldLayer.h"
#include "simulation/model/Display.h"
#include "simulation/model/Model.h"

#include <unordered_map>

namespace simulation {

// Shows the pictures of a scene's model as sprites, and moves the camera.
class Controller : public engine::Ref, public Display {
public:
    struct Shown {
        engine::RefPtr<Image> image;
        engine::RefPtr<engine::Node> node;
    };

    void init(common::WorldLayer* layer, Model* model);  // and lets the model create its world

    // One frame's share of the way. Sideways the camera only follows a target that is near the screen's edge.
    void setCameraCenter(const engine::Vec2& target, float dt);
    const engine::Vec2& getCameraCenter() const { return cameraCenter_; }

    engine::Node* getWorldNode() const override { return layer_->getWorldNode(); }
    engine::Node* getBackground() const override { return layer_->getBackground(); }
    void addImageToView(Image* image) override;
    void removeImageFromView(const Image* image) override;
    engine::Node* getNodeForImage(const Image* image) const override;
    const Shown* getControllerImage(const Image* image) const;  // null when it isn't shown
    void addB2DebugDrawToView(muvex::CollisionWorld* world) override;

private:
    engine::RefPtr<common::WorldLayer> layer_;
    engine::Vec2 cameraCenter_;
    std::unordered_map<int, Shown> imagesById_;
};

}  // namespace simulation
