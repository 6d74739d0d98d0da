/*
 * Reads an exported drawing into a list of layers and a list of paths. The artboard is looked up
 * first, since its bounds give both the size and the origin from which pointsFrom measures all
 * other coordinates. Then the entities are walked in file order: readLayer builds the layers, and
 * paths are taken over directly. A missing artboard ends the reading, while a faulty layer or path
 * costs just itself.
 */
#include "common/scene/ArtboardFile.h"

#include "engine/base/LogOnce.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <cmath>

namespace common {

namespace {

using engine::Vec2;
using muvex::parser::ParsableEntity;

// Without the property the list comes back empty, so a caller can treat missing and empty points
// alike. With the origin at (0, -1080), the point (400, -900) becomes (400, 180).
std::vector<Vec2> pointsFrom(const Vec2& origin, const ParsableEntity* entity, const std::string& property) {
    std::vector<Vec2> points;
    if (entity->hasProperty(property)) {
        for (const Vec2& point : entity->getPoints(property)) points.push_back(point - origin);
    }
    return points;
}

// A null entity has no bounds either, so a file without an artboard needs no test of its own.
bool hasBounds(const ParsableEntity* entity) {
    const std::size_t corners = entity && entity->hasProperty("bounds") ? entity->getPoints("bounds").size() : 0;
    return corners == 2 || corners == 4;
}

std::optional<ArtboardFile::Layer> readLayer(ParsableEntity* entity, const Vec2& origin) {
    if (!entity->hasProperty("name") || !hasBounds(entity)) return std::nullopt;
    ArtboardFile::Layer layer;
    layer.name = entity->getString("name");
    layer.picture = entity->getString("path", layer.name);
    layer.points = pointsFrom(origin, entity, "points");
    layer.entity = entity;

    if (entity->hasProperty("path") && entity->hasProperty("rectangle")) {
        const std::vector<Vec2> corners = pointsFrom(origin, entity, "rectangle");
        if (corners.size() < 3) return std::nullopt;
        layer.position = corners[1];
        layer.size = {corners[1].distance(corners[0]), corners[1].distance(corners[2])};
        // The edge from the lower left to the lower right corner shows the turn. With the lower
        // left at (0, 0) and the lower right at (0, 100), that edge points straight up: the width
        // is 100 and the angle about -1.57, a quarter turn to the left.
        layer.angle = -(corners[0] - corners[1]).angle();
    } else {
        const std::vector<Vec2> corners = pointsFrom(origin, entity, "bounds");
        // On an artboard from (0, 0) to (1920, -1080), bounds from (0, 0) to (960, -540) arrive
        // here as (0, 1080) and (960, 540). That gives the position (0, 540) and the size 960 by
        // 540.
        layer.position = {corners[0].x, corners[1].y};
        layer.size = {corners[1].x - corners[0].x, corners[0].y - corners[1].y};
    }
    return layer;
}

}  // namespace

std::optional<ArtboardFile> ArtboardFile::read(const std::string& path,
                                               muvex::parser::ParsableEntityPropertyMapping::Types ownProperties) {
    using enum muvex::parser::ParsableEntityPropertyMappingType;
    ownProperties.insert({{"bounds", POINT_ARRAY},
                          {"name", STRING},
                          {"path", STRING},
                          {"points", POINT_ARRAY},
                          {"rectangle", POINT_ARRAY}});
    auto* file = muvex::parser::ParsableEntityParser::createStrict(ownProperties);
    if (!file->parseWhole(path)) return std::nullopt;

    const ParsableEntity* artboard = file->getFirst("artboard");
    // Without bounds both corners are the same point, so the test of the area below refuses the
    // file.
    const auto corners = hasBounds(artboard) ? artboard->getPoints("bounds") : std::vector<Vec2>(2);
    ArtboardFile drawing;
    drawing.size = {std::abs(corners[1].x - corners[0].x), std::abs(corners[1].y - corners[0].y)};
    // Asked this way round, the test also refuses a size that is not a number.
    if (!(drawing.size.width > 0 && drawing.size.height > 0)) {
        engine::logErrorOnce(path, "%s: no artboard with an area", path.c_str());
        return std::nullopt;
    }

    const Vec2 origin(corners[0].x, corners[1].y);
    for (ParsableEntity* entity : file->getEntities()) {
        const std::string name = entity->getString("name", "");
        // Entities of other kinds, the artboard among them, are passed over without a line in the
        // log.
        if (entity->name == "layer") {
            if (auto layer = readLayer(entity, origin)) {
                drawing.layers.push_back(std::move(*layer));
            } else {
                engine::logErrorOnce(path, "%s: layer %s lacks its name or its corners", path.c_str(), name.c_str());
            }
        } else if (entity->name == "path") {
            if (auto points = pointsFrom(origin, entity, "points"); !name.empty() && !points.empty()) {
                drawing.paths.push_back({name, std::move(points)});
            } else {
                engine::logErrorOnce(path, "%s: path %s lacks its name or its points", path.c_str(), name.c_str());
            }
        }
    }
    return drawing;
}

}  // namespace common
