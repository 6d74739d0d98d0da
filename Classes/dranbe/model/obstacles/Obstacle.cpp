/*
 * Makes an obstacle from its settings: first its picture, then its height from the picture's
 * proportions, then, if a shape is asked for, a static body. The outline is traced in the
 * picture's units, moved to its middle, scaled to the obstacle's width and thinned out before it
 * becomes a closed chain. Sorting and chain making are static, so that other things with an
 * outline can share them.
 */
#include "dranbe/model/obstacles/Obstacle.h"

#include "dranbe/model/Model.h"
#include "engine/base/LogOnce.h"
#include "engine/physics/Physics.h"
#include "engine/render/OutlineTracer.h"
#include "engine/render/SpriteFrame.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {
// The one sheet that obstacles can be frames of.
constexpr const char* OBSTACLE_SHEET = "levels/levelBbq/spritesheet-half.png";
}  // namespace

Obstacle* Obstacle::create(const Settings& settings) {
    auto* obstacle = autoreleased(new Obstacle);
    obstacle->name_ = settings.name;
    obstacle->imagePath_ = settings.imagePath;
    obstacle->position = settings.position;
    obstacle->zOrder = settings.zOrder;
    obstacle->size_.width = settings.width;
    // Without a path there is no body, whatever the shape, and the height stays 0.
    if (settings.imagePath.empty()) return obstacle;

    Rect picture;
    if (!settings.fromSpriteFrame) {
        obstacle->texture_ = nodehelper::tryloadtexture(settings.imagePath);
        if (obstacle->texture_) picture.size = obstacle->texture_->getContentSize();
    } else if (const SpriteFrame* frame = SpriteFrameCache::get().find(settings.imagePath)) {
        picture = frame->getRect();
    }
    // This also keeps the division below from dividing by 0. The obstacle is still returned,
    // without height or body, so callers must check the body.
    if (picture.size.width <= 0) {
        logErrorOnce(settings.imagePath, "%s: no such picture", settings.imagePath.c_str());
        return obstacle;
    }
    // A picture of 200 by 50 shown 100 wide becomes 100 / 200 * 50 = 25 high.
    obstacle->size_.height = settings.width / picture.size.width * picture.size.height;
    if (settings.shape != Shape::None) obstacle->createPhysics(settings, picture);
    return obstacle;
}

void Obstacle::createPhysics(const Settings& settings, const Rect& picture) {
    b2BodyDef definition = bodyAt(position, b2_staticBody);
    if (settings.shape == Shape::Outline) {
        definition.linearDamping = 2.5f;
        outline_ = traceOutline(settings.fromSpriteFrame, picture);
    }
    body = b2::createBody(definition, this);
    if (settings.shape == Shape::Round) {
        physics::addShape(body, physics::circle(b2::toMeters(size_.width) / 2), {.density = 1});
    } else if (!addOutline(body, outline_)) {
        physics::addShape(body, physics::box(b2::toMeters(Vec2(size_) / 2)), {.density = 1});
    }
    b2::FILTER.setContactType(body, settings.type);
    sortFromTop(outline_);
}

std::vector<Vec2> Obstacle::traceOutline(bool fromSpriteFrame, const Rect& picture) const {
    std::vector<Vec2> points = fromSpriteFrame ? OutlineTracer::trace(OBSTACLE_SHEET, Model::OUTLINE_TOLERANCE, picture)
                                               : Model::current()->getOutline(imagePath_);
    // With a picture of 200 by 50 and a width of 100, the point (200, 50) becomes (100, 25) * 0.5
    // = (50, 12.5).
    for (Vec2& point : points) point = (point - Vec2(picture.size) / 2) * (size_.width / picture.size.width);
    std::vector<Vec2> trimmed;
    if (!points.empty()) MathUtils::trimToTargetDistance(points, trimmed, 1);
    return trimmed;
}

b2Fixture* Obstacle::addOutline(b2Body* body, const std::vector<Vec2>& points) {
    if (points.size() < 3) return nullptr;
    std::vector<b2Vec2> loop;
    for (const Vec2& point : points) loop.push_back(b2::toMeters(point));
    return physics::addChain(body, loop, true, b2FixtureDef());
}

void Obstacle::sortFromTop(std::vector<Vec2>& points) {
    // The negated height puts the highest first, and equal heights go from left to right: (3, 5),
    // (0, 2), (1, 5) become (1, 5), (3, 5), (0, 2).
    std::ranges::sort(points, {}, [](const Vec2& point) { return std::pair(-point.y, point.x); });
}

}  // namespace dranbe::model
