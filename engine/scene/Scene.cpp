#include "engine/scene/Scene.h"

#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/scene/Camera.h"

namespace engine {

Scene* Scene::create() {
    auto* scene = new Scene;
    return created(scene, scene->init());
}

Scene::Scene() {
    setCornerPlaced(true);
    setAnchorPoint({0.5f, 0.5f});
}

bool Scene::init() {
    setContentSize(Screen::get().designSize);
    return Node::init();
}

void Scene::render(Renderer* renderer) {
    const auto cameras = Camera::camerasOf(this);
    // A camera's own picture holds the whole design, of which the screen may show a part.
    const auto& [width, height] = Screen::get().designSize;
    const Mat4 whole = Mat4::orthographic(0, width, 0, height, -2 * height, 2 * height);
    for (Camera* camera : cameras) {
        RenderTarget* target = camera->getTarget();
        if (!target) continue;
        const Camera::Drawing flag(camera->getCameraFlag());
        target->begin(whole);
        target->clear(camera->getClearColor());
        visit(renderer, camera->getViewTransform(), 0);
        target->end();
    }
    {
        const Camera::Drawing flag(Camera::DEFAULT);
        visit(renderer, Mat4::IDENTITY, 0);
    }
    for (Camera* camera : cameras) {
        if (camera->getTarget()) continue;
        renderer->forgetDepth();  // distances from two cameras can't be compared
        const Camera::Drawing flag(camera->getCameraFlag());
        visit(renderer, camera->getViewTransform(), 0);
    }
}

}  // namespace engine
