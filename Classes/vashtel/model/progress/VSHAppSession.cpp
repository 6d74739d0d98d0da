#include "vashtel/model/progress/VSHAppSession.h"

#include "engine/base/Log.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>
#include <iterator>

namespace vashtel {

namespace {

using StoredType = engine::Value::Type;

struct StoredKey {
    const char* name;
    StoredType type = StoredType::Integer;
    bool startsTrue = false;
    int lastIndex = 0;  // 0: a single value
    int largest = 1'000'000'000;
};

constexpr StoredKey flag(const char* name, bool startsTrue = false) { return {name, StoredType::Bool, startsTrue}; }
constexpr StoredKey flags(const char* name) { return {name, StoredType::Bool, false, 20}; }

// In the order of Key::Id.
constexpr StoredKey STORED_KEYS[] = {
    flag("lifecycle_firstTimeSelectMode", true),
    {.name = "progress_levelIndex", .largest = 1'000'000},
    flag("progress_easyAdvanceEnabled"),
    {.name = "progress_highestAvailableObstacleIndex", .largest = 9},
    flag("progress_allMissionsComplete"),
    flag("progress_colliderObstaclesEnabled"),

    flag("tutorial_intro"),
    flag("tutorial_holdDown"),
    flag("tutorial_releaseAtRightTime"),
    flag("tutorial_collectToStayAlive"),
    flag("tutorial_doubleTouch"),
    flag("tutorial_firstGameOver"),
    flag("tutorial_missionShown"),
    flag("tutorial_timedShown"),
    flag("tutorial_shuffleShown"),
    flag("tutorial_feedShown"),
    flag("tutorial_raceShown"),
    flag("tutorial_gravityShown"),

    flag("mission_enabled", true),
    {"mission_missionNumber"},
    {.name = "mission_bestScore", .lastIndex = VSHAppSession::LAST_LEVEL},
    {"mission_timesPlayed"},
    {"mission_circlesPassed"},
    {"mission_bestCombo"},

    flag("timed_enabled"),
    {"timed_bestScore"},
    {"timed_timesPlayed"},
    {"timed_circlesPassed"},
    {"timed_bestCombo"},

    flag("feed_enabled"),
    {"feed_bestScore"},
    {"feed_timesPlayed"},
    {"feed_circlesPassed"},
    {"feed_bestCombo"},

    flag("shuffle_enabled"),
    {"shuffle_bestScore"},
    {"shuffle_timesPlayed"},
    {"shuffle_circlesPassed"},
    {"shuffle_bestCombo"},

    flag("race_enabled"),
    {"race_bestScore"},
    {"race_timesPlayed"},
    {"race_circlesPassed"},
    {"race_bestCombo"},

    flag("gravity_enabled"),
    {"gravity_bestScore"},
    {"gravity_timesPlayed"},
    {"gravity_circlesPassed"},
    {"gravity_bestCombo"},

    {"vehicle_purchased"},
    {"vehicle_equipped"},
    {.name = "coins_count", .largest = VSHAppSession::MOST_COINS},
    flag("coins_comebackFirstDayRewardGiven"),
    flag("coins_rateRewardGiven"),
    flag("coins_fbRewardGiven"),
    flags("characters_isBought"),
    {.name = "characters_selectedIndex", .largest = 10},
    flags("themes_isActive9"),
    flags("themes_isBought9"),
    {"themes_boughtCount9"},
    {.name = "notification_countdown", .lastIndex = 7},
    {.name = "notification_frequency", .lastIndex = 7},
};
static_assert(std::size(STORED_KEYS) == Key::Count);

engine::Value valueFor(const StoredKey& key, int number) {
    return key.type == StoredType::Bool ? engine::Value(number != 0) : engine::Value(number);
}

// The store reads such a text as a number or a flag without a word.
void reportIfNonsense(const std::string& name) {
    const std::string text = engine::KeyValueStore::get().getString(name, "0");
    const bool isNumber = !text.empty() && text.find_first_not_of("-0123456789") == text.npos;
    if (!isNumber && text != "true" && text != "false")
        engine::logError("The stored %s is no whole number", name.c_str());
}

}  // namespace

VSHAppSession* VSHAppSession::instance = nullptr;

VSHAppSession::VSHAppSession() {
    clearSession();
    instance = this;
    retain();
}

void VSHAppSession::clearSession() {
    if (instance) std::exchange(instance, nullptr)->release();
}

void VSHAppSession::init() {
    AppSession::init();
    initPersistentKeyMapping();
    validatePersistentKeyNames();
    for (const StoredKey& key : STORED_KEYS) {
        for (int index = 0; index <= key.lastIndex; ++index)
            reportIfNonsense(key.name + (key.lastIndex > 0 ? std::to_string(index) : ""));
    }
}

void VSHAppSession::initPersistentKeyMapping() {
    for (int id = 0; id < Key::Count; ++id) {
        const StoredKey& key = STORED_KEYS[id];
        const engine::Value first = valueFor(key, key.startsTrue);
        if (key.lastIndex > 0) {
            registerIndexedPersistedPropertyName(key.name, id, key.type, first, {{0, key.lastIndex}});
        } else {
            registerPersistedPropertyName(key.name, id, key.type, first);
        }
    }
}

void VSHAppSession::validatePersistentKeyNames() {
    for (int id = 0; id < Key::Count; ++id) muvex::Assertion::make(getProperty(id) != nullptr);
}

void VSHAppSession::loadConfig(const std::string& fileName) {
    using FileType = muvex::parser::ParsableEntityPropertyMappingType;
    muvex::parser::ParsableEntityPropertyMapping::Types types{{"DefaultFont", FileType::STRING}};
    for (const StoredKey& key : STORED_KEYS) {
        types[key.name] = key.lastIndex > 0 ? FileType::INTEGER_ARRAY : FileType::INTEGER;
    }
    auto* parser = muvex::parser::ParsableEntityParser::create();
    parser->strict = true;
    parser->setPropertyMapping(types);
    parser->parse(fileName);
    const auto* overrides = parser->getFirst("bootstrap");
    if (!overrides) return;

    if (overrides->hasProperty("DefaultFont")) muvex::labelhelper::defaultfont(overrides->getString("DefaultFont"));
    for (int id = 0; id < Key::Count; ++id) {
        const StoredKey& key = STORED_KEYS[id];
        if (!overrides->hasProperty(key.name)) continue;
        if (key.lastIndex == 0) {
            setPersistentPropertyValue(id, valueFor(key, overrides->getInt(key.name)));
            continue;
        }
        const std::vector<int>& pairs = overrides->getInts(key.name);  // index, value, index, value, ...
        muvex::Assertion::make(pairs.size() % 2 == 0);
        for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
            setPersistentPropertyValue(pairs[i], id, valueFor(key, pairs[i + 1]));
        }
    }
}

const engine::Value& VSHAppSession::getPersistedProperty(muvex::PersistedProperty* property, int index) {
    const engine::Value& stored = AppSession::getPersistedProperty(property, index);
    if (!property || property->getType() != StoredType::Integer) return stored;
    const int sound = std::clamp(stored.asInt(), 0, STORED_KEYS[property->getIntKey()].largest);
    if (sound == stored.asInt()) return stored;

    const std::string name = property->getPersistedKey();
    if (reported_.insert(name).second) {
        engine::logError("The stored %s is %d; going on with %d", name.c_str(), stored.asInt(), sound);
    }
    corrected_ = sound;
    return corrected_;
}

}  // namespace vashtel
