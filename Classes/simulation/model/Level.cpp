/*
 * Builds the field in one pass over the level file: an entry that is no placeholder becomes an
 * Image, with a wall body if it is marked so and a picture unless it is imageless. The ball's
 * placeholder is only remembered.
 */
#include "simulation/model/Level.h"

#include "engine/physics/Physics.h"
#include "simulation/model/Display.h"

namespace simulation {

Level* Level::create(Display& display, const std::string& directory) {
    auto* level = engine::autoreleased(new Level(display));
    level->init(directory);
    return level;
}

void Level::init(const std::string& directory) {
    display_.addB2DebugDrawToView(getCollisionWorld());
    for (common::LevelFile::Image* drawn : common::LevelFile::create(directory)->images) {
        if (!drawn->placeholder) build(*drawn);
        if (drawn->name != "ballPlaceholder") continue;
        drawn->name = "ball";
        // The reference keeps the entry beyond this loop. If several have the name, the last one
        // counts.
        ballPlaceholder_ = drawn;
    }
}

void Level::build(const common::LevelFile::Image& drawn) {
    constexpr int BASE_Z_ORDER = 50;
    Image* image = addImage(drawn, BASE_Z_ORDER);
    if (drawn.boxPhysics) image->createBoxPhysics(this);
    if (image->body) getContactFilter()->setContactType(image->body, WALL);
    if (!drawn.imageless) display_.addImageToView(image);
}

Image* Level::addImage(const common::LevelFile::Image& drawn, int baseZOrder) {
    Image* image = Image::create(drawn, baseZOrder);
    image->level = this;
    return image;
}

void Level::removeImage(Image* image) {
    getCollisionWorld()->getCollisionWorldTimeStepSupplier()->removePreSolveListener(image);
    // The pointer is cleared before the body is given up, so a second call finds no body to
    // destroy.
    if (b2Body* body = std::exchange(image->body, nullptr)) {
        engine::physics::setOwner(body, nullptr);
        engine::physics::destroyBodySoon(body);
    }
    getContactListener()->unregisterListener(image);
}

}  // namespace simulation
