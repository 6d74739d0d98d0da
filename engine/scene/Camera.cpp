/*
 * Keeps a list of the cameras that are on a stage, so that a scene's cameras are found without a
 * walk through its nodes. onEnter() and onExit() maintain it, and camerasOf() filters it by scene.
 */
#include "engine/scene/Camera.h"

#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace engine {

namespace {

// Plain pointers that keep no camera alive, which is why the destructor also takes its own out.
std::vector<Camera*>& onStage() {
    static std::vector<Camera*> cameras;
    return cameras;
}

}  // namespace

Camera* Camera::create() {
    auto* camera = new Camera;
    return created(camera, camera->init());
}

Camera::Camera() {
    setCornerPlaced(true);
    setAnchorPoint({0.5f, 0.5f});
}

Camera::~Camera() { std::erase(onStage(), this); }

bool Camera::init() {
    setContentSize(Screen::get().designSize);
    return Node::init();
}

void Camera::onEnter() {
    // Prevents a second entry; a camera that enters again moves to the end.
    std::erase(onStage(), this);
    onStage().push_back(this);
    Node::onEnter();
}

void Camera::onExit() {
    std::erase(onStage(), this);
    Node::onExit();
}

std::vector<Camera*> Camera::camerasOf(const Scene* scene) {
    std::vector<Camera*> cameras;  // nearly always empty, and then nothing is allocated
    for (Camera* camera : onStage())
        if (camera->getScene() == scene) cameras.push_back(camera);
    return cameras;
}

// The inverse, because moving the camera 10 to the right shifts what it sees 10 to the left.
Mat4 Camera::getViewTransform() const { return getNodeToWorldTransform().inverted(); }

}  // namespace engine
