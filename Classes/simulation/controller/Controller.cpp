/*
 * Puts a model's images on the layer's world node as sprites and keeps them by image id. init()
 * ties layer and model together; after that sprites with a body follow it through the level's
 * loop, and the camera moves by shifting the world node the other way.
 */
#include "simulation/controller/Controller.h"

#include "muvex/utils/render/spritehelper.h"
#include "simulation/model/World.h"

namespace simulation {

using muvex::nodehelper;

void Controller::init(common::WorldLayer* layer, Model* model) {
    layer_ = layer;
    // Needs layer_ for the camera mask. The display is set before createWorld(), so whatever the
    // model shows while it builds has somewhere to go.
    if (muvex::CollisionWorld* world = model->getCollisionWorld()) addB2DebugDrawToView(world);
    model->setDisplay(this);
    model->createWorld();
}

void Controller::setCameraCenter(const engine::Vec2& target, float) {
    const float deadZone = 0.4f * nodehelper::vs.width;
    const engine::Vec2 away = target - cameraCenter_;
    // Sideways the camera rests while the target is within the dead zone, then covers half of the
    // excess per call. On a width of 1000 the zone is 400: a target 500 away moves it by 50, one
    // 300 away not at all. Upwards and downwards it covers a twentieth of the distance.
    cameraCenter_.x += (away.x - std::clamp(away.x, -deadZone, deadZone)) * 0.5f;
    cameraCenter_.y += away.y * 0.05f;
    getWorldNode()->setPosition(-cameraCenter_);
}

void Controller::addImageToView(Image* image) {
    engine::Node* sprite = muvex::spritehelper::newsprite(image->getImagePath())
                               ->stw(image->getSize().width)
                               ->pos(image->pos)
                               ->name(image->getName())
                               ->zorder(image->zOrder)
                               ->cameraMask(layer_->get2dWorldCameraMask())
                               ->add(getWorldNode())
                               ->get();
    imagesById_[image->id] = {image, sprite};
    if (!image->body) return;

    // Holds a reference to the image, as the loop may outlast other owners. The body is checked on
    // each call because it can go before the sprite does.
    const auto followBody = [image = engine::RefPtr(image), sprite](float) {
        if (image->body) SCALE.sync(image->body, sprite);
    };
    // Once right away, so the sprite doesn't wait for the loop's first step to reach its body.
    followBody(0);
    nodehelper::set(sprite)->loop(image->level->getLoop())->updatable(followBody);
}

void Controller::removeImageFromView(const Image* image) {
    // An unknown id gives an empty entry and changes nothing. Otherwise the entry keeps the node
    // until the function ends.
    const auto entry = imagesById_.extract(image->id);
    if (!entry.empty()) entry.mapped().node->removeFromParent();
}

const Controller::Shown* Controller::getControllerImage(const Image* image) const {
    const auto entry = imagesById_.find(image->id);
    // Points into the map, so it is good only until the image is removed.
    return entry == imagesById_.end() ? nullptr : &entry->second;
}

engine::Node* Controller::getNodeForImage(const Image* image) const {
    const Shown* shown = getControllerImage(image);
    return shown ? shown->node.get() : nullptr;
}

void Controller::addB2DebugDrawToView(muvex::CollisionWorld* world) {
    if (engine::Node* drawing = world->createDebugDrawNode()) {
        nodehelper::set(drawing)->zorder(100)->cameraMask(layer_->get2dWorldCameraMask())->add(getWorldNode());
    }
}

}  // namespace simulation
