#include "common/scene/SceneParser.h"

#include "engine/base/Log.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/RenderUtils.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <cmath>

namespace common {

using namespace engine;
using namespace muvex;
using muvex::parser::ParsableEntityParser;
using Type = muvex::parser::ParsableEntityPropertyMappingType;

namespace {

constexpr float designAspect = 384.0f / 667;  // width against height; wider targets show the whole height

const parser::ParsableEntityPropertyMapping::Types propertyTypes = {
    {"name", Type::STRING},        {"pos", Type::POINT},         {"bounds", Type::POINT_ARRAY},
    {"points", Type::POINT_ARRAY}, {"rect", Type::POINT_ARRAY},  {"snap", Type::STRING},
    {"zOrder", Type::INTEGER},     {"placeholder", Type::EMPTY}, {"relative", Type::STRING},
    {"stretch", Type::STRING},
};

Vec2 anchorOf(const SceneParser::Entity* entity) {
    static const std::map<std::string, Vec2> anchors = {
        {"bottom", {0.5f, 0}}, {"top", {0.5f, 1}},      {"topRight", {1, 1}},
        {"topLeft", {0, 1}},   {"bottomRight", {1, 0}}, {"bottomLeft", {0, 0}},
    };
    const auto found = entity->hasProperty("snap") ? anchors.find(entity->getString("snap")) : anchors.end();
    return found == anchors.end() ? Vec2(0.5f, 0.5f) : found->second;
}

// The size is that of the corners, whichever of them comes first.
Size sizeBetween(const std::vector<Vec2>& corners) {
    return {std::abs(corners[1].x - corners[0].x), std::abs(corners[1].y - corners[0].y)};
}

bool hasCorners(const SceneParser::Entity* entity, const std::string& name) {
    return entity && entity->hasProperty(name) && entity->getPoints(name).size() >= 2;
}

}  // namespace

SceneParser* SceneParser::create(const std::string& directory, const Size& targetSize, float scale) {
    auto* scene = autoreleased(new SceneParser);
    scene->targetSize = targetSize;
    scene->read(directory, scale);
    return scene;
}

void SceneParser::read(const std::string& directory, float viewScale) {
    const std::string path = directory + "/scene.txt";
    AtomicRef<ParsableEntityParser*> file = ParsableEntityParser::create();
    file->strict = true;
    file->setPropertyMapping(propertyTypes);
    if (!file->parse(path)) return logError("Scene not found: %s", path.c_str());

    const Entity* viewEntity = file->getFirst("view");
    if (!hasCorners(viewEntity, "bounds")) return logError("%s: no view with two corners", path.c_str());
    const auto& corners = viewEntity->getPoints("bounds");
    const float widening = std::max(1.0f, targetSize.width / targetSize.height / designAspect);
    const Rect view =
        RenderUtils::scaleRectBy({corners[0], sizeBetween(corners)}, {0.5f, 0.5f}, widening * viewScale, true);
    if (view.size.width <= 0 || view.size.height <= 0) return logError("%s: the view is empty", path.c_str());
    scale = getScale(view);

    std::vector<Entity*> entities;
    file->getAll("image", entities);
    std::map<std::string, std::string> references;  // by the name of the picture that is placed beside another
    for (Entity* entity : entities) {
        if (!entity->hasProperty("name") || !hasCorners(entity, "rect")) {
            logError("%s: image %s lacks its name or its rect", path.c_str(),
                     entity->hasProperty("name") ? entity->getString("name").c_str() : "");
            continue;
        }
        auto* image = autoreleased(new ParserImage);
        image->directory = directory;
        image->name = entity->getString("name");
        image->designRect = getOriginalRect(entity);
        image->rect = getRect(entity, view, anchorOf(entity), !entity->hasProperty("stretch"));
        image->zOrder = entity->getInt("zOrder");
        image->placeholder = entity->hasProperty("placeholder");
        if (entity->hasProperty("relative")) references[image->name] = entity->getString("relative");
        images.pushBack(image);
    }
    for (const auto& [name, reference] : references) placeBeside(name, reference, path);

    entities.clear();
    file->getAll("points", entities);
    for (const Entity* entity : entities) {
        auto* mapped = autoreleased(new Points);
        for (const Vec2& point : entity->getPoints("points")) {
            mapped->points.push_back(getPoint(point, view, {0.5f, 0.5f}));
        }
        points.pushBack(mapped);
    }
}

// The picture keeps its distance to the other one and is drawn at the same scale.
void SceneParser::placeBeside(const std::string& name, const std::string& reference, const std::string& path) {
    ParserImage* image = getLastImage(name);
    const ParserImage* other = getLastImage(reference);
    if (!other) return logError("%s: %s stands beside the missing %s", path.c_str(), name.c_str(), reference.c_str());

    const auto hasArea = [](const Rect& rect) { return rect.size.width > 0 && rect.size.height > 0; };
    if (!Assertion::make(hasArea(image->rect) && hasArea(other->rect))) return;

    const float factor = other->rect.size.width / other->designRect.size.width;
    if (image->rect.size.width != image->designRect.size.width * factor) {
        image->rect.size = image->designRect.size * factor;
    }
    image->rect.origin = other->rect.origin + (image->designRect.origin - other->designRect.origin) * factor;
}

ParserImage* SceneParser::getImage(const std::string& name) {
    const auto found =
        std::find_if(images.begin(), images.end(), [&](const auto& image) { return image->name == name; });
    return found == images.end() ? nullptr : found->get();
}

ParserImage* SceneParser::getLastImage(const std::string& name) const {
    for (std::size_t i = images.size(); i-- > 0;) {
        if (images[i]->name == name) return images[i];
    }
    return nullptr;
}

Rect SceneParser::getOriginalRect(const Entity* entity) {
    const auto& corners = entity->getPoints("rect");
    return {corners[0], Size(corners[1] - corners[0])};
}

Rect SceneParser::getRect(const Entity* entity, const Rect& view, const Vec2& anchor, bool keepAspect) const {
    const auto& corners = entity->getPoints("rect");
    const float scaleX = getScale(view);
    const float scaleY = targetSize.height / view.size.height;
    const Size size = sizeBetween(corners);
    const Vec2 fromAnchor = corners[0] - (view.origin + anchor * Vec2(view.size));
    return {anchor.x * targetSize.width + scaleX * fromAnchor.x,
            anchor.y * targetSize.height + (anchor.y == 0.5f ? scaleX : scaleY) * fromAnchor.y, scaleX * size.width,
            (keepAspect ? scaleX : scaleY) * size.height};
}

Vec2 SceneParser::getPoint(const Vec2& point, const Rect& view, const Vec2& anchor) const {
    return anchor * Vec2(targetSize) + (point - (view.origin + anchor * Vec2(view.size))) * getScale(view);
}

float SceneParser::getScale(const Rect& view) const { return targetSize.width / view.size.width; }

}  // namespace common
