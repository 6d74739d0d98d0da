/*
 * Maps the pictures and points of a scene file from the design view into the target size. read()
 * works in passes: it maps each picture by its snap, moves those that stand beside another, drops
 * the ones out of reach and then maps the points. The mapping helpers use targetSize, so create()
 * sets it before it calls read(). A picture that can't be used is logged and left out, and the
 * rest still loads.
 */
#include "common/scene/SceneParser.h"

#include "common/scene/Reach.h"
#include "engine/base/LogOnce.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>
#include <cmath>

namespace common {

using namespace engine;
using namespace muvex;
using muvex::parser::ParsableEntityParser;
using Type = muvex::parser::ParsableEntityPropertyMappingType;

namespace {

// The parser gets its knowledge of the properties and their types from this table, so a new
// property needs an entry here.
const parser::ParsableEntityPropertyMapping::Types propertyTypes = {
    {"name", Type::STRING},        {"pos", Type::POINT},         {"bounds", Type::POINT_ARRAY},
    {"points", Type::POINT_ARRAY}, {"rect", Type::POINT_ARRAY},  {"snap", Type::STRING},
    {"zOrder", Type::INTEGER},     {"placeholder", Type::EMPTY}, {"relative", Type::STRING},
    {"stretch", Type::STRING},
};

// Gives the snap as fractions of the view, with y counted from the bottom: "topRight" is (1, 1). A
// missing or unlisted snap gives the centre, (0.5, 0.5).
Vec2 anchorOf(const SceneParser::Entity* entity) {
    static const std::map<std::string, Vec2> anchors = {
        {"bottom", {0.5f, 0}}, {"top", {0.5f, 1}},      {"topRight", {1, 1}},
        {"topLeft", {0, 1}},   {"bottomRight", {1, 0}}, {"bottomLeft", {0, 0}},
    };
    const auto found = anchors.find(entity->getString("snap", ""));
    return found == anchors.end() ? Vec2(0.5f, 0.5f) : found->second;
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
    AtomicRef<ParsableEntityParser*> file = ParsableEntityParser::createStrict(propertyTypes);
    // create() still returns the parser in this case, with empty lists and a scale of 1.
    if (!file->parse(path)) return logErrorOnce(path, "Scene not found: %s", path.c_str());

    const auto frame = DrawingFrame::read(file, path, targetSize, {.widens = true, .scale = viewScale});
    if (!frame) return;
    const Rect& view = frame->getView();
    // This sets the member; the parameter has another name and goes only into the reading of the
    // frame.
    scale = getScale(view);

    const std::vector<Entity*> entities = file->getAll("image");
    // Collected during the loop and used after it, because a picture may refer to one further down
    // the file that isn't mapped yet.
    std::map<std::string, std::string> references;  // by the name of the picture that is placed beside another
    for (Entity* entity : entities) {
        if (!entity->hasProperty("name") || !DrawingFrame::hasCorners(entity)) {
            logErrorOnce(path, "%s: image %s lacks its name or its rect", path.c_str(),
                         entity->getString("name", "").c_str());
            continue;
        }
        // Only the last entity of the whole file, whatever its kind, can count as cut short. A
        // missing zOrder is taken as a sign of it too.
        const bool isCutShort =
            entity == file->getEntities().back() && (file->wasCutShort() || !entity->hasProperty("zOrder"));
        auto* image = autoreleased(new ParserImage(entity, directory, isCutShort));
        // The aspect is kept unless "stretch" is present; its value isn't looked at.
        image->rect = getRect(entity, view, anchorOf(entity), !entity->hasProperty("stretch"));
        image->zOrder = entity->getInt("zOrder");
        if (entity->hasProperty("relative")) references[image->name] = entity->getString("relative");
        images.pushBack(image);
    }
    // The map runs in the order of the names, not of the file. Each picture is placed against the
    // rect that its reference has at that moment.
    for (const auto& [name, reference] : references) placeBeside(name, reference, path);
    // Empties the list and refills it in the same order without the pictures that are too far
    // away. This has to follow the placing, which can still move a picture.
    for (const auto& image : std::exchange(images, {})) {
        if (isWithinReach(image->rect)) {
            images.pushBack(image);
        } else {
            logErrorOnce(path, "%s: image %s reaches far beyond the screen", path.c_str(), image->name.c_str());
        }
    }

    // Points have no snap, so they are mapped around the centre of the view.
    for (const Entity* entity : file->getAll("points")) {
        auto* mapped = autoreleased(new Points);
        for (const Vec2& point : entity->getPoints("points")) {
            mapped->points.push_back(getPoint(point, view, {0.5f, 0.5f}));
        }
        points.pushBack(mapped);
    }
}

// The picture keeps its distance to the other one and is drawn at the same scale.
void SceneParser::placeBeside(const std::string& name, const std::string& reference, const std::string& path) {
    // Never null here: a reference is noted only for a picture that is also added to the list, and
    // none is dropped before this step.
    ParserImage* image = getLastImage(name);
    const ParserImage* other = getLastImage(reference);
    if (!other)
        return logErrorOnce(path, "%s: %s stands beside the missing %s", path.c_str(), name.c_str(), reference.c_str());
    // This loop only names the picture at fault; whether the two can be placed is decided by the
    // call below.
    for (const ParserImage* one : {other, static_cast<const ParserImage*>(image)}) {
        if (!DrawingFrame::hasArea(one->designRect))
            logErrorOnce(path, "%s: image %s has no area", path.c_str(), one->name.c_str());
    }
    const auto placed = DrawingFrame::placeBeside(image->designRect, other->designRect, other->rect);
    if (!placed) return;
    // The origin is taken over in any case, the size only if the widths differ by more than 0.01:
    // 100.005 against 100 counts as the same scale.
    image->rect.origin = placed->origin;
    // One that has that scale already keeps its height, which may be stretched.
    if (std::abs(placed->size.width - image->rect.size.width) > 0.01f) image->rect.size = placed->size;
}

// Finds the first picture of the name, whereas getLastImage() finds the last.
ParserImage* SceneParser::getImage(const std::string& name) {
    const auto found =
        std::find_if(images.begin(), images.end(), [&](const auto& image) { return image->name == name; });
    return found == images.end() ? nullptr : found->get();
}

ParserImage* SceneParser::getLastImage(const std::string& name) const {
    // The index is unsigned, so it is tested before it is lowered; an empty list ends the loop at
    // once.
    for (std::size_t i = images.size(); i-- > 0;) {
        if (images[i]->name == name) return images[i];
    }
    return nullptr;
}

Rect SceneParser::getOriginalRect(const Entity* entity) { return DrawingFrame::getOriginalRect(entity); }

Rect SceneParser::getRect(const Entity* entity, const Rect& view, const Vec2& anchor, bool keepAspect) const {
    return DrawingFrame(view, targetSize).getRectByHeight(entity, anchor, keepAspect);
}

Vec2 SceneParser::getPoint(const Vec2& point, const Rect& view, const Vec2& anchor) const {
    return DrawingFrame(view, targetSize).getPoint(point, anchor);
}

float SceneParser::getScale(const Rect& view) const { return DrawingFrame(view, targetSize).getScale(); }

}  // namespace common
