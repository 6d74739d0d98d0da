/*
 * Reads a level's text file and lays what it describes over the screen as rectangles, spikes,
 * point sets and a hint. After parsing, create builds the frame that turns drawing units into
 * screen points and runs the readers for stage, obstacles and lines in turn. They fill the level's
 * public fields and hand back a fault text; the first one that isn't empty is logged and the level
 * is thrown away. When the stage sits too low, create starts over with a scale that shrinks the
 * drawing.
 */
#include "dranbe/model/level/LevelParser.h"

#include "common/scene/Reach.h"
#include "engine/base/LogOnce.h"
#include "engine/base/Text.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvexparser/model/parser/entity/ParsableEntity.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>
#include <map>

namespace dranbe::model::parser {

using common::DrawingFrame;
using muvex::nodehelper;
using muvex::parser::ParsableEntity;
using muvex::parser::ParsableEntityParser;

namespace {

// The properties of type EMPTY carry no value: the readers ask for them with hasProperty, so being
// there is what counts.
ParsableEntityParser* createLevelFile() {
    using enum muvex::parser::ParsableEntityPropertyMappingType;
    return ParsableEntityParser::createStrict({{"name", STRING},
                                               {"pos", POINT},
                                               {"bounds", POINT_ARRAY},
                                               {"points", POINT_ARRAY},
                                               {"rect", POINT_ARRAY},
                                               {"zOrder", INTEGER},
                                               {"spiky", EMPTY},
                                               {"imageless", EMPTY},
                                               {"physicsless", EMPTY},
                                               {"boxPhysics", EMPTY},
                                               {"roundPhysics", EMPTY},
                                               {"attachSpike", EMPTY},
                                               {"attachedSpikeIndex", INTEGER},
                                               {"placeholder", EMPTY},
                                               {"relative", STRING}});
}

std::string nameOf(const ParsableEntity* entity) { return entity->getString("name", ""); }

// Gives 0 for a missing property and cuts large values, so 250000 becomes 100000. That keeps sums
// of a few such numbers far from the limits of an int.
int numberOf(const ParsableEntity* entity, const std::string& property) {
    return std::clamp(entity->getInt(property, 0), -100'000, 100'000);
}

// The physics can't work with what is tiny or miles away.
bool isSensible(const Rect& rect) {
    // Written with greater-than, so that a NaN side fails as well. An empty rectangle fails too,
    // which readStage counts on for things without corners.
    return rect.size.width > 0.1f && rect.size.height > 0.1f && common::isWithinReach(rect);
}

Obstacle readObstacle(const ParsableEntity* entity, const DrawingFrame& frame, const std::string& directory) {
    Obstacle obstacle{directory, nameOf(entity), numberOf(entity, "zOrder"), DrawingFrame::getOriginalRect(entity),
                      frame.getRect(entity)};
    // An image is for show: it leaves before the flags are read, so notSpiky stays false, and
    // spiky or boxPhysics in the file would have no effect.
    if (entity->name == "image") {
        obstacle.physicsless = true;
        return obstacle;
    }
    obstacle.notSpiky = !entity->hasProperty("spiky");
    obstacle.placeholder = entity->hasProperty("placeholder");
    obstacle.imageless = obstacle.placeholder || entity->hasProperty("imageless");
    obstacle.physicsless = obstacle.placeholder || entity->hasProperty("physicsless");
    obstacle.boxPhysics = entity->hasProperty("boxPhysics");
    obstacle.roundPhysics = entity->hasProperty("roundPhysics");
    obstacle.attachSpike = entity->hasProperty("attachSpike");
    if (obstacle.attachSpike) obstacle.attachedSpikeIndex = numberOf(entity, "attachedSpikeIndex");
    return obstacle;
}

}  // namespace

std::optional<LevelParser> LevelParser::create(const std::string& levelName, float scale) {
    const std::string directory = "levels/" + levelName, path = directory + "/level.txt";
    File* file = createLevelFile();
    if (!file->parseWhole(path)) return std::nullopt;
    const auto frame = DrawingFrame::read(file, path, nodehelper::vs, {.widens = true, .scale = scale});
    if (!frame) return std::nullopt;

    LevelParser level;
    std::string fault = level.readStage(file, *frame);
    if (fault.empty()) fault = level.readObstacles(file, *frame, directory);
    if (fault.empty()) fault = level.readLines(file, *frame);
    if (!fault.empty()) {
        engine::logErrorOnce(path, "%s: %s", path.c_str(), fault.c_str());
        return std::nullopt;
    }

    // Hand and spatula stay out of the lowest fifth of the screen.
    const float height = nodehelper::vs.height, bottom = level.surfaceRect.unionWith(level.sausageRect).getMinY();
    // Lifts the lower edge of surface and sausage to a fifth of the height, reckoned from the
    // middle of the screen. With a height of 1000 and a bottom of 100 the scale is (500 - 100) /
    // 300 = 1.33; the 400 below the middle shrink to 300, which leaves 200 at the bottom. The test
    // for a scale of 1 keeps the second call from scaling yet again.
    if (scale == 1 && bottom < 0.2f * height) return create(levelName, (0.5f * height - bottom) / (0.3f * height));
    level.scale = frame->getScale();
    return level;
}

std::string LevelParser::readStage(const File* file, const DrawingFrame& frame) {
    for (const auto& [kind, rect] :
         {std::pair("surface", &surfaceRect), {"sausage", &sausageRect}, {"camera", &cameraRect}}) {
        const ParsableEntity* entity = file->getFirst(kind);
        if (DrawingFrame::hasCorners(entity)) *rect = frame.getRect(entity);
        if (!isSensible(*rect)) return std::string("no ") + kind + " with a rectangle";
    }
    surfaceZOrder = numberOf(file->getFirst("surface"), "zOrder");
    sausageZOrder = numberOf(file->getFirst("sausage"), "zOrder");
    return "";
}

std::string LevelParser::readObstacles(const File* file, const DrawingFrame& frame, const std::string& directory) {
    std::vector<ParsableEntity*> entities = file->getAll("obstacle");
    file->getAll("image", entities);
    std::map<std::string, std::size_t> lastByName;
    std::map<std::string, std::string> references;
    for (const ParsableEntity* entity : entities) {
        const std::string name = nameOf(entity);
        if (!DrawingFrame::hasCorners(entity) || !isSensible(frame.getRect(entity))) return name + " has no rectangle";
        // An index, since push_back may move the obstacles to new memory. Of several obstacles
        // with one name the last is remembered here, while getObstacle finds the first.
        lastByName[name] = obstacles.size();
        obstacles.push_back(readObstacle(entity, frame, directory));
        if (entity->hasProperty("relative")) references[name] = entity->getString("relative");
    }
    // A second pass, because an obstacle may name a reference that comes later in the file.
    for (const auto& [name, referenceName] : references) {
        if (!lastByName.contains(referenceName))
            return name + " is relative to " + referenceName + ", which is missing";
        Obstacle& obstacle = obstacles[lastByName[name]];
        const Obstacle& reference = obstacles[lastByName[referenceName]];
        muvex::Assertion::make(DrawingFrame::hasArea(obstacle.drawnRect) && DrawingFrame::hasArea(reference.drawnRect));
        // The two drawn rectangles tell how the pair stands in the file, and reference.rect where
        // the reference is on the screen. When placeBeside has no answer, the obstacle keeps the
        // place the frame gave it.
        obstacle.rect =
            DrawingFrame::placeBeside(obstacle.drawnRect, reference.drawnRect, reference.rect).value_or(obstacle.rect);
    }
    return "";
}

std::string LevelParser::readLines(const File* file, const DrawingFrame& frame) {
    for (const char* kind : {"spike", "points", "hint"}) {
        for (const ParsableEntity* entity : file->getAll(kind)) {
            if (!DrawingFrame::hasCorners(entity, "points")) return entity->name + " with fewer than two points";
            std::vector<Vec2> points;
            for (const Vec2& point : entity->getPoints("points")) points.push_back(frame.getPoint(point));
            // A point gets sides of 1 to pass the size test, so what remains is whether it is
            // within reach.
            if (!std::ranges::all_of(points, [](const Vec2& point) { return isSensible({point, {1, 1}}); })) {
                return entity->name + " far outside the view";
            }
            if (entity->name == "spike") {
                if (points.front() == points.back()) return "spike without a direction";
                // The index is the number at the start of the name. Points between the first and
                // the last are dropped.
                spikes.push_back({engine::leadingInt(nameOf(entity)), points.front(), points.back()});
            } else if (entity->name == "points") {
                pointSets.push_back({nameOf(entity), points});
            } else if (entity == file->getFirst("hint")) {
                hintStart = points.front();
                hintEnd = points.back();
            }
        }
    }
    return "";
}

const Obstacle* LevelParser::getObstacle(const std::string& name) const {
    // The pointer leads into the obstacles vector, so it holds as long as this parser lives and
    // the vector isn't changed.
    const auto found = std::ranges::find(obstacles, name, &Obstacle::name);
    return found == obstacles.end() ? nullptr : &*found;
}

}  // namespace dranbe::model::parser
