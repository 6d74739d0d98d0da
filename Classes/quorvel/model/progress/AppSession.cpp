#include "quorvel/model/progress/AppSession.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/view/widgets/Labels.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "quorvel/model/levels/GameLevelId.h"

#include <array>
#include "engine/base/Log.h"

namespace quorvel {

using engine::Value;
using muvex::Assertion;
using muvex::MultiRange;
using muvex::Range;

muvex::AtomicRef<AppSession*> AppSession::instance;

namespace {

enum class Indices { None, Levels, Packs, UpToTen };

struct Key {
    AppSession::PersistentKey key;
    const char* name;
    Value::Type type;
    const char* defaultText = "";  // as the type reads it
    Indices indices = Indices::None;
};

constexpr auto INT = Value::Type::Integer;
constexpr auto BOOL = Value::Type::Bool;
constexpr auto TEXT = Value::Type::Text;

// The names are what stored games hold.
#define KEY(name) AppSession::name, #name
constexpr std::array KEYS = {
    Key{KEY(StartOption), TEXT, "continue"},
    Key{KEY(FirstTimePlay), BOOL, "true"},
    Key{KEY(MoveSensitivity), INT, "30"},
    Key{KEY(ColorBlindEnabled), BOOL},
    Key{KEY(VibrationEnabled), BOOL, "true"},
    Key{KEY(AutoSolveHintEnabled), BOOL},
    Key{KEY(ReplayHintEnabled), BOOL},
    Key{KEY(Language), TEXT},
    Key{KEY(MusicEnabled), BOOL, "true"},
    Key{KEY(SfxEnabled), BOOL, "true"},
    Key{KEY(ShareNotificationEnabled), BOOL, "true", Indices::UpToTen},
    Key{KEY(ShareNotificationCountdown), INT, "0", Indices::UpToTen},
    Key{KEY(ShareNotificationFrequency), INT, "0", Indices::UpToTen},
    Key{KEY(GameOverSolutionDetectedEnabled), BOOL, "true"},
    Key{KEY(UnlockedLevelPack), INT},
    Key{KEY(ShowNextLevelPackUnlocked), BOOL},
    Key{KEY(CharacterUnlocked), BOOL, "", Indices::UpToTen},
    Key{KEY(CurrentCharacter), INT},
    Key{KEY(LevelStarPercentage), INT, "", Indices::Levels},
    Key{KEY(LevelMovesAndDrops), INT, "", Indices::Levels},
    Key{KEY(LevelTimeSpent), INT, "", Indices::Levels},
    Key{KEY(LevelStartedTimeStamp), INT, "", Indices::Levels},
    Key{KEY(LevelEndTimeStamp), INT, "", Indices::Levels},
    Key{KEY(LevelRetryCount), INT, "", Indices::Levels},
    Key{KEY(LevelAutoSolveUseCount), INT, "", Indices::Levels},
    Key{KEY(ChapterStarsPercentage), INT, "", Indices::Packs},
    Key{KEY(ChapterCompletedLevels), INT},
    Key{KEY(HeartCount), INT, "5"},
    Key{KEY(LastHeartRestoreTime_FromNetwork), TEXT, "0"},
    Key{KEY(LastHeartRestoreTime_Local), TEXT, "0"},
    Key{KEY(LastHeartRestoreTime_IsNetworkTimeReliable), BOOL},
    Key{KEY(AnalyticsDryRun), BOOL},
    Key{KEY(FlushPersistenceEnabled), BOOL, "true"},
    Key{KEY(Achievement_FirstStep), BOOL},
    Key{KEY(Achievement_GettingAHangOfIt), BOOL},
    Key{KEY(Achievement_AllBlocksOnBoard), BOOL},
    Key{KEY(Achievement_MultiStageLevels), BOOL},
    Key{KEY(Achievement_TutorialComplete), BOOL},
    Key{KEY(Achievement_WorldIsSpinning), BOOL},
    Key{KEY(Achievement_ToughShape), BOOL},
    Key{KEY(Achievement_LearnByExploring), BOOL},
    Key{KEY(Achievement_FirstMistake), BOOL},
    Key{KEY(Achievement_UsedAHint), BOOL},
    Key{KEY(Achievement_FastForwarding), BOOL},
    Key{KEY(Achievement_UnlockedPack), BOOL, "", Indices::Packs},
    Key{KEY(Achievement_FinishPercent25), BOOL, "", Indices::Packs},
    Key{KEY(Achievement_FinishPercent50), BOOL, "", Indices::Packs},
    Key{KEY(Achievement_FinishPercent75), BOOL, "", Indices::Packs},
    Key{KEY(Achievement_FinishPercent90), BOOL, "", Indices::Packs},
    Key{KEY(Achievement_FinishPercent100), BOOL, "", Indices::Packs},
    Key{KEY(HintCount), INT},
    Key{KEY(Unknown), BOOL},
};
#undef KEY

// Numbers that the game reckons with or looks things up by.
struct Limits {
    AppSession::PersistentKey key;
    int highest;  // the lowest is 0
};
constexpr Limits LIMITS[] = {
    {AppSession::UnlockedLevelPack, 5},
    {AppSession::MoveSensitivity, 100},
    {AppSession::CurrentCharacter, 5},
    {AppSession::LevelStarPercentage, 100},
    {AppSession::ChapterStarsPercentage, 100000},
    {AppSession::HeartCount, 1000},
    {AppSession::HintCount, 1000000},
};

MultiRange<int> getRanges(Indices indices) {
    if (indices == Indices::UpToTen) return {Range<int>(0, 10)};
    if (indices == Indices::Packs) return {Range<int>(0, 7)};
    MultiRange<int> levels;
    for (int pack = 0; pack <= 7; ++pack) levels.add(Range<int>((pack + 1) * 1000, (pack + 1) * 1000 + 50));
    return levels;
}

Value makeValue(Value::Type type, const Value& from) {
    if (type == INT) return from.asInt();
    if (type == BOOL) return from.asBool();
    return from.asString();
}

muvex::parser::ParsableEntityPropertyMappingType getFileType(const Key& key) {
    using Type = muvex::parser::ParsableEntityPropertyMappingType;
    if (key.type == TEXT) return Type::STRING;
    return key.indices == Indices::None ? Type::INTEGER : Type::INTEGER_ARRAY;
}

}  // namespace

void AppSession::clearSession() { instance.reset(); }

void AppSession::init() {
    muvex::AppSession::init();
    initPersistentKeyMapping();
    validatePersistentKeyNames();
}

void AppSession::initPersistentKeyMapping() {
    for (const Key& key : KEYS) {
        const Value initial = makeValue(key.type, key.defaultText);
        if (key.indices == Indices::None) {
            registerPersistedPropertyName(key.name, key.key, key.type, initial);
        } else {
            registerIndexedPersistedPropertyName(key.name, key.key, key.type, initial, getRanges(key.indices));
        }
    }
}

void AppSession::validatePersistentKeyNames() {
    for (const Key& key : KEYS) Assertion::make(getProperty(key.key) != nullptr);
}

void AppSession::loadConfig(const std::string& fileName) {
    auto* parser = muvex::parser::ParsableEntityParser::create();
    parser->strict = true;
    muvex::parser::ParsableEntityPropertyMapping::Types types;
    for (const Key& key : KEYS) types[key.name] = getFileType(key);
    types["DefaultFont"] = muvex::parser::ParsableEntityPropertyMappingType::STRING;
    parser->setPropertyMapping(types);
    parser->parse(fileName);

    const auto* overrides = parser->getFirst("bootstrap");
    if (!overrides) return;

    if (overrides->hasProperty("DefaultFont")) {
        const std::string font = overrides->getString("DefaultFont");
        muvex::Labels::font(font);
        muvex::labelhelper::defaultfont(font);
    }
    for (const Key& key : KEYS) {
        if (!overrides->hasProperty(key.name) || !getProperty(key.key)) continue;
        if (key.type == TEXT) {
            setPersistentPropertyValue(key.key, overrides->getString(key.name));
        } else if (key.indices == Indices::None) {
            setPersistentPropertyValue(key.key, makeValue(key.type, overrides->getInt(key.name)));
        } else {
            const std::vector<int>& pairs = overrides->getInts(key.name);  // index, value, index, value, ...
            Assertion::make(pairs.size() % 2 == 0);
            for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
                setPersistentPropertyValue(pairs[i], key.key, makeValue(key.type, pairs[i + 1]));
            }
        }
    }
}

void AppSession::checkStoredValues() {
    for (const Limits& limits : LIMITS) {
        const Key& key = *std::find_if(KEYS.begin(), KEYS.end(), [&](const Key& one) { return one.key == limits.key; });
        const auto mend = [&](int stored, const std::string& index) {
            const int sound = std::clamp(stored, 0, limits.highest);
            if (sound != stored)
                engine::log("The stored %s%s can't be %d: it counts as %d", key.name, index.c_str(), stored, sound);
            return sound;
        };
        if (key.indices == Indices::None) {
            const int stored = getPersistentPropertyValue(key.key).asInt(), sound = mend(stored, "");
            if (sound != stored) setPersistentPropertyValue(key.key, sound);
            continue;
        }
        getRanges(key.indices).enumerate([&](int index) {
            const int stored = getPersistentPropertyValue(index, key.key).asInt(),
                      sound = mend(stored, std::to_string(index));
            if (sound != stored) setPersistentPropertyValue(index, key.key, sound);
        });
    }
}

GameLevelId* AppSession::getMaxLevel() {
    int last = 0;
    getRanges(Indices::Levels).enumerate([&](int code) {
        if (getPersistentPropertyValue(code, LevelStarPercentage).asInt() > 0) last = code;
    });
    auto* id = GameLevelId::create();
    if (last > 0) id->decode(last);
    return id;
}

}  // namespace quorvel
