/*
 * Turns a level into a dictionary and back, checks whether it can be played and rearranges its
 * stages. toDict() and fromDict() handle the level's own fields and leave stages and special cells
 * to paired helpers, whose name tables have to follow the order of the enums. Reading takes sizes,
 * colours and cells as they come; findFault() is what judges them, so it belongs between reading
 * and play. Moving or dropping stages marks the level as stale.
 */
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

#include "engine/base/Log.h"
#include "engine/files/PropertyList.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/DictUtils.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/BoardMath.h"

#include <algorithm>
#include <iterator>

namespace quorvel {

using engine::Dictionary;
using muvex::Assertion;
using muvex::dicthelper;

namespace {

constexpr int SMALLEST_BOARD = 9;  // cells; a smaller one has no side where a set could come in

// Also sets how far from the origin a shape may be drawn: 4 * 64 = 256 cells.
constexpr int LARGEST_BOARD = 64;

// A name's position is its enum value: "double_collective" stands at 5, as DoubleCollective does.
// A new type has to go to the same place in both, or files would be read as another type.
constexpr const char* TYPE_NAMES[] = {
    "",
    "nobounce_iterative",
    "simple_iterative",
    "simple_collective",
    "nobounce_collective",
    "double_collective",
    "all_collective",
    "blank_collective",
};
// Indexed by SpecialBlockType in the same way: 0 is Blank, 1 is Spike.
constexpr const char* SPECIAL_NAMES[] = {"blank", "spike"};

void setText(Dictionary* dictionary, const char* key, const std::string& text) {
    dictionary->setObject(engine::TextObject::create(text), key);
}

void setNumber(Dictionary* dictionary, const char* key, int value) { setText(dictionary, key, std::to_string(value)); }

int numberIn(Dictionary* dictionary, const char* key) { return dictionary->getText(key)->intValue(); }

void setPoints(Dictionary* dictionary, const char* name, const Points& points) {
    dicthelper::set(dictionary)->pointsToDict(points, name);
}

Points pointsIn(Dictionary* dictionary, const char* name) {
    Points points;
    dicthelper::set(dictionary)->pointsFromDict(points, name);
    return points;
}

// What isn't a dictionary is passed over.
void forEachIn(Dictionary* dictionary, const char* key, const std::function<void(Dictionary*)>& visit) {
    dicthelper::set(dictionary)->forEachArray(key, [&](Dictionary* element) {
        if (Assertion::make(element != nullptr)) visit(element);
    });
}

Dictionary* dictOf(const BoardStage* stage) {
    auto* dictionary = Dictionary::create();
    setNumber(dictionary, "color", static_cast<int>(stage->color));
    setText(dictionary, "type", BoardStage::getTypeName(stage->type));
    setNumber(dictionary, "bsOffset", stage->blockSetOffset);
    setPoints(dictionary, "points", stage->points);
    setPoints(dictionary, "vpoints", stage->vpoints);
    if (stage->spawnPoints.empty()) return dictionary;

    // Each list is wrapped in a dictionary of its own, because stageFrom() reads the array's
    // elements as dictionaries. Their order matters: the first is the player's set.
    dicthelper::set(dictionary)
        ->addArrayForEach("spawnPoints", static_cast<int>(stage->spawnPoints.size()), [&](int i) {
            auto* list = Dictionary::create();
            setPoints(list, "points", stage->spawnPoints[static_cast<std::size_t>(i)]);
            return list;
        });
    return dictionary;
}

BoardStage* stageFrom(Dictionary* dictionary) {
    auto* stage = muvex::autoreleased(new BoardStage);
    // The number is cast unchecked here; findFault() reports a colour outside None to Blank.
    stage->color = static_cast<BlockColor>(numberIn(dictionary, "color"));
    stage->type = BoardStage::typeFromString(dictionary->getText("type")->getText());
    stage->blockSetOffset = numberIn(dictionary, "bsOffset");
    stage->points = pointsIn(dictionary, "points");
    stage->vpoints = pointsIn(dictionary, "vpoints");
    forEachIn(dictionary, "spawnPoints",
              [&](Dictionary* list) { stage->spawnPoints.push_back(pointsIn(list, "points")); });
    return stage;
}

Dictionary* dictOf(const BoardGameSpecialBlockSet* set) {
    auto* dictionary = Dictionary::create();
    setPoints(dictionary, "p", set->points);
    const auto type = static_cast<std::size_t>(set->type);
    setText(dictionary, "type", Assertion::make(type < std::size(SPECIAL_NAMES)) ? SPECIAL_NAMES[type] : "");
    return dictionary;
}

BoardGameSpecialBlockSet* specialsFrom(Dictionary* dictionary) {
    auto* set = muvex::autoreleased(new BoardGameSpecialBlockSet);
    set->points = pointsIn(dictionary, "p");
    const std::string& type = dictionary->getText("type")->getText();
    const auto* found = std::find(std::begin(SPECIAL_NAMES), std::end(SPECIAL_NAMES), type);
    // A strange name leaves the type at its default, Blank, and the cells are kept.
    if (Assertion::make(found != std::end(SPECIAL_NAMES))) {
        set->type = static_cast<BoardGameSpecialBlockSet::SpecialBlockType>(found - SPECIAL_NAMES);
    }
    return set;
}

}  // namespace

// --- Stages ---

BoardStageType BoardStage::typeFromString(const std::string& name) {
    // An empty name is found at 0 and a strange one not at all, and both give None.
    const auto* found = std::find(std::begin(TYPE_NAMES), std::end(TYPE_NAMES), name);
    return found == std::end(TYPE_NAMES) ? BoardStageType::None : static_cast<BoardStageType>(found - TYPE_NAMES);
}

const char* BoardStage::getTypeName(BoardStageType type) {
    // A negative value becomes a huge index here, so the one comparison below covers both ends of
    // the range.
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(TYPE_NAMES) ? TYPE_NAMES[index] : "";
}

bool BoardStage::isIterative() const {
    return type == BoardStageType::NoBounceIterative || type == BoardStageType::SimpleIterative;
}

bool BoardStage::isCollective() const {
    // Rests on the order of the enum, where 3 to 7 are collective; a value put between them would
    // count as collective too.
    return type >= BoardStageType::SimpleCollective && type <= BoardStageType::BlankCollective;
}

// The shapes, the spawn points and the type stay as they were.
void BoardStage::resetFields() {
    color = BlockColor::Green;
    blockSetOffset = 0;
}

// --- Levels ---

Dictionary* BoardGameLevelDefinition::toDict() {
    // The key names belong to the helper and not to one dictionary, so writing and reading both
    // set them before they touch a point.
    dicthelper::setPointKeys("X", "Y");
    auto* root = Dictionary::create();
    auto addList = [&](const char* key, const auto& items) {
        dicthelper::set(root)->addArrayForEach(key, static_cast<int>(items.size()),
                                               [&](int i) { return dictOf(items[static_cast<std::size_t>(i)]); });
    };
    if (!specialBlocks_.empty()) addList("specialBlocks", specialBlocks_);
    // A level that is neither pinned nor rated gets no such entry. The flag is written as 0 or 1,
    // which fromDict() turns back by comparing with 0.
    if (pinned_ || difficulty_ > 0) {
        auto* meta = Dictionary::create();
        setNumber(meta, "difficulty", difficulty_);
        setNumber(meta, "pinned", pinned_);
        root->setObject(meta, "debugMeta");
    }
    addList("stages", stages_);
    setNumber(root, "boardSize", boardSize_);
    setNumber(root, "numMovesRequired", movesRequired_);
    setNumber(root, "numDropsRequired", dropsRequired_);
    setNumber(root, "numMovesThreeStars", movesThreeStars_);
    setNumber(root, "numMovesTwoStars", movesTwoStars_);
    if (moveConstraint_ > 0) setNumber(root, "moveConstraint", moveConstraint_);
    if (!tag_.empty()) setText(root, "tag", tag_);
    return root;
}

// The move constraint stays as it is: levels have always been played without the one that their files may hold.
void BoardGameLevelDefinition::fromDict(Dictionary* dictionary) {
    dicthelper::setPointKeys("X", "Y");
    boardSize_ = numberIn(dictionary, "boardSize");
    movesRequired_ = numberIn(dictionary, "numMovesRequired");
    dropsRequired_ = numberIn(dictionary, "numDropsRequired");
    movesThreeStars_ = numberIn(dictionary, "numMovesThreeStars");
    movesTwoStars_ = numberIn(dictionary, "numMovesTwoStars");
    tag_ = dictionary->getText("tag")->getText();
    // Without the entry both fields keep what they held, which is 0 and false in a fresh object.
    if (auto* meta = dictionary->getDictionary("debugMeta")) {
        difficulty_ = numberIn(meta, "difficulty");
        pinned_ = numberIn(meta, "pinned") != 0;
    }
    forEachIn(dictionary, "specialBlocks", [this](Dictionary* set) { specialBlocks_.pushBack(specialsFrom(set)); });
    // add() appends, so a second reading would otherwise put the stages behind the old ones.
    stages_.clear();
    forEachIn(dictionary, "stages", [this](Dictionary* stage) { add(stageFrom(stage)); });
}

void BoardGameLevelDefinition::save(int level) {
    const auto* model = running::model();
    const std::string file = model->getFileForLevel(GameLevelId::create(model->getGameLevelId()->getPack(), level));
    if (engine::writePropertyList(*toDict(), file)) engine::log("level saved %s", file.c_str());
}

// Returns the first fault it meets. The size of the board is settled first, because the later
// tests measure cells and shapes against it.
std::string BoardGameLevelDefinition::findFault() const {
    if (boardSize_ < SMALLEST_BOARD) return "its board is too small";
    if (boardSize_ > LARGEST_BOARD) return "its board is too large";
    if (stages_.empty()) return "it has no stage";

    // The border is no place for anything.
    auto isOff = [this](const engine::Vec2& cell) {
        // On a board of 9 the last usable cell is 9 - 2 = 7, so 1 to 7 pass while 0 and 8 are off.
        // The condition below is negated as a whole so that a NaN coordinate, which fails each
        // comparison, counts as off too.
        const auto last = static_cast<float>(boardSize_ - 2);
        return !(cell.x >= 1 && cell.y >= 1 && cell.x <= last && cell.y <= last);
    };
    // A shape may be drawn anywhere near the board, but has to fit on it.
    auto isTooLarge = [&](Points shape) {
        // Far or NaN cells are refused before normalizePoints() has to work with them.
        const auto isFar = [](const engine::Vec2& cell) { return !(cell.length() <= 4 * LARGEST_BOARD); };
        if (std::any_of(shape.begin(), shape.end(), isFar)) return true;
        // The size has to pass the same test as a cell: on a board of 9 each side may measure 1 to
        // 7.
        return isOff(engine::Vec2(BoardMath::normalizePoints(shape).size));
    };
    auto anyOff = [&](const Points& cells) { return std::any_of(cells.begin(), cells.end(), isOff); };
    for (const auto& set : specialBlocks_) {
        if (anyOff(set->points)) return "a special cell lies off the board";
    }
    for (const auto& stage : stages_) {
        const auto& lists = stage->spawnPoints;

        if (stage->points.empty()) return "a stage asks for no shape";
        // An iterative stage may come without any lists, a collective one may not. Where there are
        // lists, the first must not be empty.
        if (lists.empty() ? stage->isCollective() : lists[0].empty()) return "a stage has no piece";
        if (isTooLarge(stage->points) || (!lists.empty() && isTooLarge(lists[0]))) return "a shape is too large";
        if (stage->color < BlockColor::None || stage->color > BlockColor::Blank) return "a stage has no known colour";
        // The first list is left out because it was measured as a shape above; the others hold
        // real places on the board. The test for an empty vector also keeps begin() + 1 valid.
        if (!lists.empty() && std::any_of(lists.begin() + 1, lists.end(), anyOff)) return "a block lies off the board";
    }
    return "";
}

void BoardGameLevelDefinition::setStageIndex(int from, int to) {
    // The reference keeps the stage alive between erase() and insert(), when the list no longer
    // holds it.
    const engine::RefPtr<BoardStage> stage = getBoardStage(from);
    stages_.erase(static_cast<std::size_t>(from));
    // The target counts in the list without the stage: moving 0 to 2 in A B C D gives B C D first,
    // then B C A D.
    stages_.insert(static_cast<std::size_t>(to), stage);
    stale_ = true;
}

void BoardGameLevelDefinition::setStagePermutation(const std::vector<int>& order) {
    Assertion::make(order.size() == stages_.size());
    engine::RefVector<BoardStage> reordered;
    // Each entry is the old index of the stage that comes next: {2, 0, 1} turns A B C into C A B.
    // An index out of range is left out.
    for (int index : order) {
        if (Assertion::make(hasBoardStage(index))) reordered.pushBack(getBoardStage(index));
    }
    stages_ = reordered;
    stale_ = true;
}

void BoardGameLevelDefinition::removeFirstStageIndex() {
    if (!stages_.empty()) stages_.erase(0);
    stale_ = true;
}

// Adds a set beside the earlier ones, even of the same type, and adds nothing when there are no
// points.
void BoardGameLevelDefinition::setSpecialBlocks(SpecialBlockType type, const Points& points) {
    if (points.empty()) return;
    auto* set = muvex::autoreleased(new BoardGameSpecialBlockSet);
    set->type = type;
    set->points = points;
    specialBlocks_.pushBack(set);
}

}  // namespace quorvel
