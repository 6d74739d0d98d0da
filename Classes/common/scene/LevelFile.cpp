/*
 * Loads a level's pictures and lines and places them on the screen. create makes an empty level
 * and has read fill it: the file is parsed, its view becomes a DrawingFrame, and the entities of
 * the chosen kinds go through addImage or addWaypoints, which both need that frame for their
 * coordinates. Without a file or a usable view, create still returns a level, with both lists
 * empty. An entity that fails its checks is logged and the rest go on.
 */
#include "common/scene/LevelFile.h"

#include "common/scene/Reach.h"
#include "engine/base/LogOnce.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>

namespace common {

namespace {

using muvex::parser::ParsableEntity;
using muvex::parser::ParsableEntityParser;

// "pos", "relative" and "line" stand in exported files and mean nothing here.
muvex::parser::ParsableEntityPropertyMapping::Types levelProperties() {
    using enum muvex::parser::ParsableEntityPropertyMappingType;
    return {{"name", STRING},      {"pos", POINT},        {"bounds", POINT_ARRAY}, {"points", POINT_ARRAY},
            {"rect", POINT_ARRAY}, {"zOrder", INTEGER},   {"snap", STRING},        {"relative", STRING},
            {"boxPhysics", EMPTY}, {"line", POINT_ARRAY}, {"imageless", EMPTY},    {"placeholder", EMPTY}};
}

std::vector<ParsableEntity*> entitiesOfKinds(const ParsableEntityParser* file, const std::vector<std::string>& kinds) {
    std::vector<ParsableEntity*> entities;
    // getAll adds to the list, so the result is grouped by kind in the order of `kinds`, not in
    // the order of the file.
    for (const std::string& kind : kinds) file->getAll(kind, entities);
    return entities;
}

void reportIncomplete(const std::string& path, const ParsableEntity* entity, const char* needed) {
    // The name may be the very thing that is missing, hence the empty default.
    const std::string name = entity->getString("name", "");
    engine::logErrorOnce(path, "%s: %s %s lacks its name or its %s", path.c_str(), entity->name.c_str(), name.c_str(),
                         needed);
}

template <class Named>
Named* firstNamed(const engine::RefVector<Named>& all, const std::string& name) {
    // Names needn't be unique: a second picture of the same name is loaded too, but is reached
    // just through the list.
    for (Named* one : all) {
        if (one->name == name) return one;
    }
    return nullptr;
}

}  // namespace

LevelFile* LevelFile::create(const std::string& directory) { return create(directory, {}); }

LevelFile* LevelFile::create(const std::string& directory, const Settings& settings) {
    auto* level = engine::autoreleased(new LevelFile);
    level->read(directory, settings);
    return level;
}

LevelFile::Image* LevelFile::getImage(const std::string& name) const { return firstNamed(images, name); }

LevelFile::Waypoints* LevelFile::getWaypoints(const std::string& name) const { return firstNamed(waypoints, name); }

void LevelFile::read(const std::string& directory, const Settings& settings) {
    const std::string path = directory + "/level.txt";
    auto* file = ParsableEntityParser::createStrict(levelProperties());
    if (!file->parse(path)) return engine::logErrorOnce(path, "Level not found: %s", path.c_str());
    // Default settings, so the frame neither widens nor grows: a view 640 wide on a screen 320
    // wide gives a scale of 0.5.
    const auto frame = DrawingFrame::read(file, path, muvex::nodehelper::vs, {});
    if (!frame) return;

    for (const ParsableEntity* entity : entitiesOfKinds(file, settings.imageKinds)) {
        // The corners are checked before getRect, which needs them. The reach is measured with the
        // view centred; a snap is applied later, in addImage.
        if (entity->hasProperty("name") && DrawingFrame::hasCorners(entity) && isWithinReach(frame->getRect(entity))) {
            // A file that breaks off can have damaged just its last entity, so no other picture is
            // marked as cut short.
            addImage(entity, *frame, directory, file->wasCutShort() && entity == file->getEntities().back());
        } else {
            reportIncomplete(path, entity, "rect near the screen");
        }
    }
    for (const ParsableEntity* entity : entitiesOfKinds(file, settings.lineKinds)) {
        if (entity->hasProperty("name") && entity->hasProperty("points") && !entity->getPoints("points").empty()) {
            addWaypoints(entity, *frame);
        } else {
            reportIncomplete(path, entity, "points");
        }
    }
}

void LevelFile::addImage(const ParsableEntity* entity, const DrawingFrame& frame, const std::string& directory,
                         bool isCutShort) {
    const std::string snap = entity->getString("snap", "");
    // Any other word, or none, leaves the picture centred. With a view of 640 by 960 on a screen
    // of 320 by 600, a rect that starts at (100, 200) goes to (50, 160) when centred, (50, 220)
    // with "top" and (50, 100) with "bottom".
    engine::Vec2 anchor = DrawingFrame::MIDDLE;
    if (snap == "bottom") anchor.y = 0;
    if (snap == "top") anchor.y = 1;

    auto* image = engine::autoreleased(new Image(entity, directory, isCutShort));
    constexpr int FRONTMOST = 100'000;  // games count on from a picture's place in the stack
    // A picture without a z-order gets 0, and one with 250000 gets 100000.
    image->zOrder = std::clamp(entity->getInt("zOrder", 0), -FRONTMOST, FRONTMOST);
    image->rect = frame.getRect(entity, anchor);
    image->boxPhysics = entity->hasProperty("boxPhysics");
    image->imageless = entity->hasProperty("imageless");
    images.pushBack(image);
}

void LevelFile::addWaypoints(const ParsableEntity* entity, const DrawingFrame& frame) {
    auto* line = engine::autoreleased(new Waypoints);
    line->name = entity->getString("name");
    // Lines know no snap and use the middle as anchor, so they line up with the pictures that are
    // centred too.
    for (const engine::Vec2& point : entity->getPoints("points")) line->points.push_back(frame.getPoint(point));
    waypoints.pushBack(line);
}

}  // namespace common
