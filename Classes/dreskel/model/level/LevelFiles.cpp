/*
 * Reads a level's two text files and hands them out only if a race can be set up from them. read()
 * parses both, then findFault() looks for what DRKGameLevelPrototype needs: islands with pictures,
 * tiles and outlines, a gravity rod, a player, and a place for whatever is put on the course. The
 * prototype takes much of this without asking again, so a check that is dropped here has to be
 * made there.
 */
#include "dreskel/model/level/LevelFiles.h"

#include "engine/base/LogOnce.h"

#include <algorithm>

namespace dreskel {

using namespace muvex::parser;

namespace {

constexpr const char* DEFINITIONS_FILE = "level-def.txt";
constexpr float FURTHEST = 100000;  // units; the physics is too coarse beyond

ParsableEntityParser* readEntities(const std::string& file, EntityStartType type, bool strict) {
    auto* parser = ParsableEntityParser::create();
    parser->strict = strict;
    return parser->parseWhole(file, type) ? parser : nullptr;
}

// The limit itself is already too far. A coordinate that is not a number fails the comparison and
// is refused too.
bool isNear(const engine::Vec2& point) { return std::abs(point.x) < FURTHEST && std::abs(point.y) < FURTHEST; }

bool hasPlace(const ParsableEntity* entity) {
    if (!entity->hasProperty("pos") || !isNear(entity->getPoint("pos"))) return false;
    // The size may be left out. One that is given needs a width above zero, and both its sides are
    // held to the same limit as a position.
    return !entity->hasProperty("size") || (entity->getPoint("size").x > 0 && isNear(entity->getPoint("size")));
}

bool hasChain(const ParsableEntity* entity, std::size_t leastPoints) {
    if (!entity->hasProperty("chain")) return false;
    const auto& points = entity->getPoints("chain");
    // The count is checked as well because all_of is true for an empty list.
    return points.size() >= leastPoints && std::ranges::all_of(points, isNear);
}

}  // namespace

std::optional<LevelFiles> LevelFiles::read(int number) {
    LevelFiles files(number);
    files.definitions_ = readEntities(DEFINITIONS_FILE, EntityStartType::LINE_END, false);
    if (!files.definitions_) return std::nullopt;
    files.level_ = readEntities(files.fileName(), EntityStartType::NAME, true);
    if (!files.level_) return std::nullopt;

    const std::string fault = files.findFault();
    if (fault.empty()) return files;
    // The text before the first colon is the key, so "level999.txt: there is no player" is logged
    // under "level999.txt".
    engine::logErrorOnce(fault.substr(0, fault.find(':')), "%s", fault.c_str());  // it begins with the file
    return std::nullopt;
}

std::string LevelFiles::findFault() const {
    const std::string place = fileName() + ": ";
    const auto fault = [&](const std::string& what) { return place + what; };
    if (islands("island").empty()) return fault("there is no island");
    // Green islands are optional: without them the inner loop doesn't run, and their definition
    // may be absent too.
    for (const std::string kind : {"island", "island_green"}) {
        for (const Entity* island : islands(kind)) {
            // The fault lies in the definitions, so the message begins with that file and not with
            // the level's.
            if (!definition(kind)) return DEFINITIONS_FILE + (": no image_output for " + kind);
            if (!hasPlace(island) || !island->hasProperty("tiles") || island->getInts("tiles").size() < 5) {
                return fault("an " + kind + " has no place or no tiles");
            }
            // An outline is closed and needs 3 points to enclose anything; for the rod 2 are
            // enough.
            if (!hasChain(island, 3)) return fault("an " + kind + " has no outline");
        }
    }

    const Entity* rod = level_->getFirst("gravity_rod");
    if (!rod || !hasChain(rod, 2)) return fault("there is no gravity_rod with two ends");
    if (all("player").empty()) return fault("there is no player");
    for (const std::string kind : {"player", "rival", "tree"}) {
        // An empty list passes, so a level can do without rivals and trees. That is why the player
        // has a check of its own above.
        if (!std::ranges::all_of(all(kind), hasPlace)) return fault("a " + kind + " has no place or no size");
    }
    return {};
}

std::string LevelFiles::fileName() const { return "level" + std::to_string(number_) + ".txt"; }

std::vector<ParsableEntity*> LevelFiles::all(const std::string& name) const { return level_->getAll(name); }

std::vector<ParsableEntity*> LevelFiles::islands(const std::string& name) const {
    auto entities = all(name);
    // An island without "idx" counts as -1 and is dropped as well. The list is a copy, so the
    // parser keeps all its entities.
    std::erase_if(entities, [](const Entity* entity) { return entity->getInt("idx", -1) != 0; });
    return entities;
}

ParsableEntity* LevelFiles::definition(const std::string& name) const {
    Entity* entity = definitions_->getFirst(name);
    return entity && entity->hasProperty("image_output") ? entity : nullptr;
}

}  // namespace dreskel
