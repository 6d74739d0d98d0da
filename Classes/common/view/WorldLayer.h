#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Layer.h"

namespace engine {
class Camera;
}

namespace common {

// The main layer of a game with a world: the world's (0, 0) is in the middle of the screen, a plain background stays
// behind it, and buttons and texts have a node and a camera of their own.
class WorldLayer : public engine::Layer {
public:
    static constexpr int BACKGROUND_COLOR = 0xDA4F37;

    // Both add the cameras and the interface's node to the running scene.
    bool init() override { return initWithLift(0); }
    bool initWithLift(float lift);  // of the world's middle above the screen's, in units

    engine::Node* getWorldNode() const { return worldNode_; }    // move it to look elsewhere
    engine::Node* getBackground() const { return background_; }  // white until it is given a colour
    engine::Node* getUiNode() const { return uiNode_; }          // covers the safe area
    void refreshBackground(bool animated);                       // back to the usual colour

    // Nodes don't inherit a mask: give it to each that is added.
    static constexpr unsigned short get2dWorldCameraMask() { return 1; }
    static constexpr unsigned short get3dWorldCameraMask() { return 4; }
    static constexpr unsigned short getUiCameraMask() { return 8; }

    // Further cameras in the running scene, with the flags 2, 4 and 8.
    static engine::Camera* create2dWorldCamera();
    static engine::Camera* create3dWorldCamera();
    static engine::Camera* createUICamera();

private:
    engine::RefPtr<engine::Node> centreNode_;
    engine::RefPtr<engine::Node> worldNode_;
    engine::RefPtr<engine::Node> background_;
    engine::RefPtr<engine::Node> uiNode_;
};

}  // namespace common
