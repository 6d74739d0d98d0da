/*
 * Translates between levels and a text of named entities with properties such as -size. read
 * strips the remarks, parses the rest and walks through the entities in order: a stage joins the
 * latest level, a block the latest stage, and for each make LevelMaker appends levels of its own,
 * so the order of the text matters. write goes the other way, with rowsOf and placed undoing what
 * shapeFrom and cellsFrom do. Levels that were made are written like those spelled out by hand.
 */
#include "quorvel/model/editor/LevelText.h"

#include "engine/base/Log.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "muvexparser/model/parser/entity/ParsableEntityPropertyMapping.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/editor/LevelMaker.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

#include <algorithm>
#include <map>
#include <sstream>

namespace quorvel {

using engine::Vec2;
using muvex::autoreleased;
using muvex::parser::ParsableEntity;
using Special = BoardGameSpecialBlockSet::SpecialBlockType;
using PropertyType = muvex::parser::ParsableEntityPropertyMappingType;

namespace {

// The kinds have to match the getters used below: POINT also serves for pairs such as the ends of
// a range, and EMPTY for marks that count by merely being there.
const muvex::parser::ParsableEntityPropertyMapping::Types& properties() {
    static const muvex::parser::ParsableEntityPropertyMapping::Types types = {
        {"size", PropertyType::INTEGER},         {"tag", PropertyType::STRING},
        {"type", PropertyType::STRING},          {"color", PropertyType::INTEGER},
        {"offset", PropertyType::INTEGER},       {"build", PropertyType::STRING},
        {"piece", PropertyType::STRING},         {"at", PropertyType::POINT},
        {"shape", PropertyType::STRING},         {"count", PropertyType::INTEGER},
        {"seed", PropertyType::INTEGER},         {"stages", PropertyType::INTEGER},
        {"cells", PropertyType::POINT},          {"pieces", PropertyType::POINT},
        {"length", PropertyType::POINT},         {"blanks", PropertyType::INTEGER},
        {"spikes", PropertyType::INTEGER},       {"traps", PropertyType::EMPTY},
        {"corners", PropertyType::EMPTY},        {"inland", PropertyType::EMPTY},
        {"fetched", PropertyType::INTEGER},      {"cut", PropertyType::STRING},
        {"map", PropertyType::STRING},           {"rests", PropertyType::INTEGER_ARRAY},
        {"colors", PropertyType::INTEGER_ARRAY},
    };
    return types;
}

LevelMaker::Range range(const ParsableEntity* entity, const char* name, LevelMaker::Range otherwise) {
    if (!entity->hasProperty(name)) return otherwise;
    const Vec2 ends = entity->getPoint(name);
    return {static_cast<int>(ends.x), static_cast<int>(ends.y)};
}

// --- Shapes: "x./xx" ---

Points shapeFrom(const std::string& rows) {
    // Rows come from the top down, so y falls with each slash until normalizing brings the cells
    // back to the origin. "x./xx" becomes (0, 0), (1, 0), (0, 1), sorted by row and then by
    // column. Any character but a dot and a slash is a cell, so a cut with several letters can be
    // read as one whole shape.
    Points cells;
    Vec2 cell;
    for (const char c : rows) {
        if (c == '/') {
            cell = {0, cell.y - 1};
            continue;
        }
        if (c != '.') cells.push_back(cell);
        cell.x += 1;
    }
    BoardMath::normalizePoints(cells);
    std::sort(cells.begin(), cells.end(),
              [](const Vec2& a, const Vec2& b) { return a.y != b.y ? a.y < b.y : a.x < b.x; });
    return cells;
}

// "aab/.cb": the cells of each letter, downwards from the origin.
std::map<char, Points> lettersFrom(const std::string& rows) {
    // Dots are collected like letters, and callers have to pass over them. The cells aren't
    // normalized, so that the parts keep their places relative to each other.
    std::map<char, Points> letters;
    Vec2 cell;
    for (const char c : rows) {
        if (c != '/') letters[c].push_back(cell);
        cell = c == '/' ? Vec2(0, cell.y - 1) : cell + Vec2(1, 0);
    }
    return letters;
}

std::string rowsOf(Points cells) {
    // Works on its own copy, as normalizing moves the cells. The highest row is written first, the
    // way shapeFrom reads it.
    const engine::Size size = BoardMath::normalizePoints(cells).size;
    std::string rows;
    for (float y = size.height - 1; y >= 0; --y) {
        for (float x = 0; x < size.width; ++x) {
            rows += holds(cells, Vec2(x, y)) ? 'x' : '.';
        }
        if (y > 0) rows += '/';
    }
    return rows;
}

Points cellsFrom(const ParsableEntity* entity) {
    Points cells = shapeFrom(entity->getString("shape", "x"));
    // The point is added after normalizing, so it names the lower left corner of the box around
    // the shape: "x./xx" at 3 4 covers (3, 4), (4, 4) and (3, 5).
    for (Vec2& cell : cells) cell += entity->getPoint("at");
    return cells;
}

std::string placed(const char* name, Points cells) {
    // The origin is where the corner lay before the cells were moved, just what cellsFrom adds
    // again.
    const Vec2 at = BoardMath::normalizePoints(cells).origin;
    return std::string(name) + " -at " + std::to_string(static_cast<int>(at.x)) + " " +
           std::to_string(static_cast<int>(at.y)) + " -shape " + rowsOf(cells) + "\n";
}

// --- Entities ---

std::string withoutRemarks(std::string_view text) {
    std::string rest;
    bool remark = false;
    for (const char c : text) {
        // A remark runs from # to the end of its line. The line break itself is kept, so that the
        // next line stays apart. A # inside a value begins a remark too.
        remark = c == '#' || (remark && c != '\n');
        if (!remark) rest += c;
    }
    return rest;
}

BoardGameLevelDefinition* levelFrom(const ParsableEntity* entity) {
    auto* level = autoreleased(new BoardGameLevelDefinition);
    level->setBoardSize(entity->getInt("size", 12));
    level->setTag(entity->getString("tag", ""));
    return level;
}

BoardStage* stageFrom(const ParsableEntity* entity) {
    auto* stage = autoreleased(new BoardStage);
    stage->type = BoardStage::typeFromString(entity->getString("type", ""));
    stage->color = static_cast<BlockColor>(entity->getInt("color", 0));
    stage->blockSetOffset = entity->getInt("offset", 0);
    stage->points = shapeFrom(entity->getString("build", ""));
    // The piece takes list 0, a single cell unless drawn; block entities are added behind it. The
    // rest of the code counts on this order.
    stage->spawnPoints = {shapeFrom(entity->getString("piece", "x"))};
    return stage;
}

void readDrawings(const ParsableEntity* entity, LevelMaker::Wishes& wishes) {
    std::istringstream cuts(entity->getString("cut", ""));
    // One cut for each stage, separated by commas. Without the property the loop doesn't run, and
    // cuts stays empty.
    for (std::string cut; std::getline(cuts, cut, ',');) {
        const auto height = static_cast<float>(std::count(cut.begin(), cut.end(), '/'));
        auto& parts = wishes.cuts.emplace_back();
        for (auto [letter, cells] : lettersFrom(cut)) {
            // Lifts the lowest row to y = 0 while the parts keep their common frame. In "aab/.cb"
            // there is one slash, so a gets (0, 1) and (1, 1), b gets (2, 1) and (2, 0), and c
            // gets (1, 0). The map hands the letters out in alphabetical order, which is how the
            // part called a comes first, as the piece.
            for (Vec2& cell : cells) cell.y += height;
            if (letter != '.') parts.push_back(cells);
        }
    }

    const std::string map = entity->getString("map", "");
    // The first row gives the width for all. Without a slash find returns the largest number there
    // is, and min makes that the length of the text.
    const int width = static_cast<int>(std::min(map.find('/'), map.size())),
              height = 1 + static_cast<int>(std::count(map.begin(), map.end(), '/'));
    // The cell of the map's upper left character, chosen so that the map lies in the middle. On a
    // board of 12 a map 4 wide and 2 high begins at (4, 6) and covers columns 4 to 7 and rows 6
    // and 5.
    const Vec2 corner(static_cast<float>((wishes.boardSize - width) / 2),
                      static_cast<float>((wishes.boardSize + height) / 2 - 1));
    auto letters = lettersFrom(map);
    // A letter that the map doesn't have gives an empty list here, and so no cells.
    for (const Vec2& cell : letters['o']) wishes.drawnBlanks.push_back(corner + cell);
    for (const Vec2& cell : letters['w']) wishes.drawnSpikes.push_back(corner + cell);
}

LevelMaker::Wishes wishesFrom(const ParsableEntity* entity) {
    LevelMaker::Wishes wishes;
    // What the entity leaves out keeps the value that Wishes starts with.
    wishes.count = entity->getInt("count", wishes.count);
    wishes.firstSeed = entity->getInt("seed", wishes.firstSeed);
    if (entity->hasProperty("type")) wishes.type = BoardStage::typeFromString(entity->getString("type", ""));
    wishes.boardSize = entity->getInt("size", wishes.boardSize);
    wishes.stages = entity->getInt("stages", wishes.stages);
    wishes.cells = range(entity, "cells", wishes.cells);
    wishes.pieces = range(entity, "pieces", wishes.pieces);
    wishes.length = range(entity, "length", wishes.length);
    wishes.blanks = entity->getInt("blanks", wishes.blanks);
    wishes.spikes = entity->getInt("spikes", wishes.spikes);
    wishes.traps = entity->hasProperty("traps");
    wishes.corners = entity->hasProperty("corners");
    wishes.inland = entity->hasProperty("inland");
    wishes.fetched = entity->getInt("fetched", 0);
    wishes.tag = entity->getString("tag", "");
    if (entity->hasProperty("colors")) wishes.colors = entity->getInts("colors");
    // Comes after the board size has been read, since the map is centred on it.
    readDrawings(entity, wishes);
    return wishes;
}

}  // namespace

engine::RefVector<BoardGameLevelDefinition> LevelText::read(std::string_view text, const std::string& source) {
    // Making levels takes long and lets go of what nobody holds.
    const engine::RefPtr<muvex::parser::ParsableEntityParser> parser =
        muvex::parser::ParsableEntityParser::createStrict(properties());
    parser->parseText(withoutRemarks(text), muvex::parser::EntityStartType::NAME, source);

    // Gathered from the whole text before any level is made, so that chance also keeps away from
    // shapes that are drawn further down.
    std::vector<Points> drawnShapes;
    for (const auto& entity : parser->getEntities()) {
        std::istringstream cuts(entity->getString("cut", ""));
        for (std::string cut; std::getline(cuts, cut, ',');) drawnShapes.push_back(shapeFrom(cut));
    }

    engine::RefVector<BoardGameLevelDefinition> levels;
    std::vector<int> restingColors;
    for (const auto& entity : parser->getEntities()) {
        // Looked up anew for each entity, since both level and make lengthen the list. After a
        // make the latest level is the last one in the list, and a stage or spike that follows
        // goes there. A new level has no stages, so a block right after it has no place.
        BoardGameLevelDefinition* level = levels.empty() ? nullptr : levels.back();
        BoardStage* stage = level && level->getBoardStageCount() > 0 ? level->getBoardStages().back() : nullptr;
        if (entity->name == "chapter") {
            // Holds for the make entities from here on, until another chapter replaces it.
            restingColors = entity->getInts("rests");
        } else if (entity->name == "make") {
            LevelMaker::Wishes wishes = wishesFrom(entity);
            // An entity with cuts of its own gets no reserved shapes, because its own are among
            // them.
            if (wishes.cuts.empty()) wishes.reserved = drawnShapes;
            wishes.restingColors = restingColors;
            LevelMaker::make(wishes, levels);
        } else if (entity->name == "level") {
            levels.pushBack(levelFrom(entity));
        } else if (entity->name == "stage" && level) {
            level->add(stageFrom(entity));
        } else if (entity->name == "block" && stage) {
            stage->spawnPoints.push_back(cellsFrom(entity));
        } else if (entity->name == "blank" && level) {
            level->setSpecialBlocks(Special::Blank, cellsFrom(entity));
        } else if (entity->name == "spike" && level) {
            level->setSpecialBlocks(Special::Spike, cellsFrom(entity));
        } else {
            // Only this entity is skipped; the reading goes on.
            engine::logError("%s: there is no place for \"%s\"", source.c_str(), entity->name.c_str());
        }
    }
    return levels;
}

std::string LevelText::write(BoardGameLevelDefinition* level) {
    std::string text = "level -size " + std::to_string(level->getBoardSize());
    if (!level->getTag().empty()) text += " -tag " + level->getTag();
    text += "\n";
    for (const auto& set : level->getSpecialBlocks()) {
        text += placed(set->type == Special::Spike ? "spike" : "blank", set->points);
    }
    for (const auto& stage : level->getBoardStages()) {
        // A missing piece is written as one cell, which is also what LevelRehearsal plays with.
        const Points piece = stage->spawnPoints.empty() ? Points{{0, 0}} : stage->spawnPoints[0];
        text += stage->type == BoardStageType::None
                    ? "stage"
                    : std::string("stage -type ") + BoardStage::getTypeName(stage->type);
        text += " -color " + std::to_string(static_cast<int>(stage->color)) + " -offset " +
                std::to_string(stage->blockSetOffset) + " -build " + rowsOf(stage->points) + " -piece " +
                rowsOf(piece) + "\n";
        // Blocks follow their stage line directly, since read gives them to the latest stage. List
        // 0 already stands there as the piece.
        for (std::size_t i = 1; i < stage->spawnPoints.size(); ++i) text += placed("block", stage->spawnPoints[i]);
    }
    return text;
}

}  // namespace quorvel
