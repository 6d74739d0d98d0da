/*
 * Holds the fixed order of the levels and joins it with the classes that play them. Classes enter
 * a factory under a name; the lists are then built from the rows whose name has a factory, with
 * the levels already won moved to the front. A row's name links everything: it finds the factory
 * and is also the key of the stored win. Factories must therefore be entered before a list is
 * asked for, because a list that is already built does not change afterwards.
 */
#include "dranbe/model/LevelTable.h"

#include "engine/files/KeyValueStore.h"

#include <algorithm>
#include <map>

namespace dranbe::model {

namespace {

// One line of the tables below. It becomes a LevelMetaData only when a factory exists for its
// name.
struct TableRow {
    const char* name;
    const char* description;  // what the sausage is stuck into
    int tag;
};

// The order here is the order of play among levels that are not yet won. Renaming a row cuts it
// off from its factory and from the win stored under the old name.
constexpr TableRow MAIN_ROWS[] = {
    {"levelGrillUtencils", "utencils", 0},
    {"levelTree", "a tree", 0},
    {"levelBbq", "bbq", 0},
    {"levelLollipop", "a lollipop", 3},
    {"levelCat", "a cat", 6},
    {"levelBees", "bees", 6},
    {"levelCactus", "a cactus", 0},
    {"levelMace", "a mace", 6},
    {"levelOrigami", "an origami", 0},
    {"levelSantaHat", "a santa hat", 0},
    {"levelReindeer", "a reindeer", 15},
    {"levelYogaPose", "a yoga pose", 0},
    {"levelHam", "a ham bone", 2},
    {"levelIceCream", "ice cream", 6},
    {"levelPineapple", "pineapple", 0},
    {"levelToaster", "a toaster", 11},
    {"levelUmbrella", "an umbrella", 0},
    {"levelEgg", "a pan with eggs", 12},
    {"levelWindMill", "a windmill", 0},
    {"levelChalkboard", "a chalkboard", 0},
    {"levelChess", "a chess piece", 5},
    {"levelBirthdayCake", "a birthday cake", 10},
    {"levelPhone", "a phone", 13},
    {"levelCrane", "a crane", 0},
    {"levelGuitar", "a guitar", 7},
    {"levelNutcracker", "a nutcracker", 15},
    {"levelDuck", "a duck beak", 1},
    {"levelMeditatingBusinessman", "a meditating businessman", 11},
    {"levelSkewer", "a skewer", 0},
    {"levelPinWheel", "a pin wheel", 9},
    {"levelTelescope", "a telescope", 15},
    {"levelPyramid", "a pyramid", 0},
    {"levelDrum", "a drum stick", 12},
    {"levelKetchup", "ketchup", 0},
    {"levelPizza", "a pizza slice", 1},
    {"levelDrone", "a drone", 14},
    {"levelBench", "a knife on bench", 0},
    {"levelIgloo", "an igloo", 11},
    {"levelHorse", "a horse", 1},
    {"levelLatte", "a latte", 12},
    {"levelMartiniOlive", "a martini olive", 0},
    {"levelSpaceShip", "a space ship", 0},
    {"levelLightBulb", "a light bulb", 0},
    {"levelCamera", "a camera", 14},
    {"levelUnicycle", "a unicycle", 4},
    {"levelPencil", "a pencil", 3},
    {"levelRadio", "a radio", 7},
    {"levelCastle", "a castle", 3},
    {"levelWhale", "a whale", 5},
    {"levelTipi", "a tipi", 10},
    {"levelCannon", "a cannon", 15},
    {"levelHat", "a hat", 7},
    {"levelAnchor", "an anchor", 9},
    {"levelSushi", "a chop stick", 12},
    {"levelCarrot", "a carrot", 2},
    {"levelPiggyBank", "a piggy bank", 5},
    {"levelKnifeInHand", "a butter knife", 2},
    {"levelHanger", "a hanger", 11},
    {"levelJuiceMug", "a straw in juice", 0},
    {"levelBalloon", "a balloon", 10},
    {"levelFish", "a fish", 2},
    {"levelPoolFloat", "a pool float", 0},
    {"levelSandbox", "a spoon in the sand", 1},
    {"levelMuscleCar", "a car antenna", 0},
    {"levelSpider", "a spider", 6},
    {"levelBottleInWater", "a bottle", 10},
    {"levelMagicHat", "a magic wand", 14},
    {"levelMedievalHome", "a medieval house", 13},
    {"levelWaterGun", "a water gun", 10},
    {"levelSpinningTop", "a spinning top", 2},
    {"levelTray", "a tray", 15},
    {"levelBomb", "a bomb", 5},
    {"levelClock", "a stopwatch", 3},
    {"levelMoon", "a moon", 3},
    {"levelCoconut", "a cocnut", 14},
    {"levelFishHook", "a fishing rod", 5},
    {"levelSpikyHome", "a spiky home", 13},
    {"levelKite", "a kite", 10},
    {"levelTumbleweed", "a tumbleweed", 11},
    {"levelMarshmallow", "a marshmallow stick", 9},
    {"levelSausages", "a fork", 7},
    {"levelEmoji", "an emoji with sunglasses", 14},
    {"levelThumbsUp", "a thumbs up", 4},
    {"levelPinata", "a pinata", 10},
    {"levelGolf", "a golf stick", 8},
    {"levelGoggles", "goggles", 14},
    {"levelGymBag", "a gym bag", 8},
    {"levelChampagne", "a champagne bottle", 14},
    {"levelHammer", "a hammer", 0},
    {"levelAcorn", "an acorn", 9},
    {"levelKey", "a key", 8},
    {"levelFork", "a fork", 0},
    {"levelBroom", "a broom", 7},
    {"levelApple", "an apple", 8},
    {"levelBabyFace", "a baby hair", 4},
    {"levelArrow", "an arrow", 10},
    {"levelFlamingo", "a flamingo", 9},
    {"levelGlassHouse", "a glass house", 13},
    {"levelMexicanHat", "a mexican hat", 10},
    {"levelShoe", "a shoe", 9},
    {"levelCrocodile", "a crocodile", 16},
    {"levelTrash", "trash", 16},
    {"levelGorilla", "a gorilla", 16},
    {"levelParrot", "a parrow", 16},
    {"levelKayak", "a kayak", 16},
    {"levelRhino", "a rhino", 16},
    {"levelRobot", "a robot", 16},
    {"levelLampPost", "a lamp post", 16},
    {"levelIceberg", "an iceberg", 16},
};

// Seven rows, as many as there are badge thresholds in Model.cpp. Those are looked up by position
// in the boss list, so another boss needs another threshold.
constexpr TableRow BOSS_ROWS[] = {
    {"levelScaredKing", "a scared king", 12},
    {"levelCaveResearcher", "cave torches", 13},
    {"levelSurfer", "surfer", 16},
    {"levelBartender", "a bottle", 13},
    {"levelMountaineer", "a bat", 13},
    {"levelSanta", "a santa", 15},
    {"levelArab", "a snake", 13},
};

// The map is built on first use. LevelEntry constants in other source files may be constructed
// before anything in this one, and a plain global might not exist yet when they enter their
// factories.
std::map<std::string, std::function<Level*()>>& factories() {
    static std::map<std::string, std::function<Level*()>> all;
    return all;
}

// Written as a template because the two tables are arrays of different lengths.
std::vector<LevelMetaData> listOf(const auto& rows, LevelMetaData::Kind kind) {
    std::vector<LevelMetaData> list;
    for (const TableRow& row : rows) {
        // The check comes before the square brackets, which would otherwise insert an empty
        // factory for a row without a class.
        if (factories().contains(row.name))
            list.push_back({row.name, row.description, factories()[row.name], row.tag, kind});
    }
    // Stable, so both halves keep the order of the table: of A, B, C, D with B and D won, the
    // result is B, D, A, C.
    std::ranges::stable_partition(
        list, [](const LevelMetaData& meta) { return engine::KeyValueStore::get().getBool(meta.name); });
    // Numbered only now, since the index means the place in the finished list. In the example A
    // gets 2, not 0.
    for (int i = 0; i < std::ssize(list); ++i) list[i].index = i;
    return list;
}

}  // namespace

// A second entry under the same name replaces the first.
void LevelTable::enter(const std::string& name, std::function<Level*()> factory) {
    factories()[name] = std::move(factory);
}

// Each call builds the list anew from the stored wins. The model keeps the lists it got in init,
// so a win moves a level to the front only in a later run.
std::vector<LevelMetaData> LevelTable::mainList() { return listOf(MAIN_ROWS, LevelMetaData::Kind::Main); }
std::vector<LevelMetaData> LevelTable::bossList() { return listOf(BOSS_ROWS, LevelMetaData::Kind::Boss); }

// The fields that are not named keep their defaults: no description and thus no intro, kind Other,
// index 0. An unknown name is looked up without being added to the map.
LevelMetaData LevelTable::unlisted(const std::string& name) {
    return {.name = name, .factory = factories().contains(name) ? factories()[name] : nullptr};
}

}  // namespace dranbe::model
