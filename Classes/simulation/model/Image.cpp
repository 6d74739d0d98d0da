/*
 * Makes pictures from a level file's entries, sizes them by their texture and gives them a Box2D
 * body on request. Both physics methods end in createBody, which works in metres and notes the
 * body and its world in the image.
 */
#include "simulation/model/Image.h"

#include "engine/physics/Shapes.h"
#include "engine/render/Texture.h"
#include "muvex/utils/render/nodehelper.h"
#include "simulation/model/World.h"

namespace simulation {

Image* Image::create(const common::LevelFile::Image& drawn, int baseZOrder) {
    auto* image = engine::autoreleased(new Image);
    image->init(drawn.name, drawn.getFilePath(), toWorld(drawn.rect.getCenter()), drawn.rect.size.width);
    image->zOrder = baseZOrder + drawn.zOrder;
    return image;
}

void Image::init(const std::string& name, const std::string& imagePath, const engine::Vec2& at, float width) {
    name_ = name;
    imagePath_ = imagePath;
    pos = at;
    const engine::Texture* texture = muvex::nodehelper::loadtexture(imagePath);
    // Without a texture the picture counts as 1 by 1 and comes out square. A 200 by 100 texture at
    // width 64 gives a height of 64 / 200 * 100 = 32.
    const engine::Size picture = texture ? texture->getContentSize() : engine::Size(1, 1);
    size_ = {width, width / picture.width * picture.height};
}

void Image::createBoxPhysics(World* in) {
    // The box is given by its half sides, measured from the middle.
    createBody(in, engine::physics::box(SCALE.toMeters(engine::Vec2(size_) / 2)), false);
}

void Image::createCirclePhysics(World* in) {
    createBody(in, engine::physics::circle(SCALE.toMeters(size_.width / 2)), true);
}

void Image::createBody(World* in, const b2Shape& shape, bool falls) {
    muvex::Assertion::make(!body, "the old body stays in the world");
    b2BodyDef definition;
    definition.type = falls ? b2_dynamicBody : b2_staticBody;
    definition.position = SCALE.toMeters(pos);
    definition.linearDamping = definition.angularDamping = 0.5f;
    definition.gravityScale = falls ? 1 : 0;
    level = in;
    body = engine::physics::createBody(in->getCollisionWorld()->getWorld(), definition);
    engine::physics::addShape(body, shape, {.density = 1});
}

}  // namespace simulation
