#include "wistomere/model/AppSession.h"

#include "common/model/Stored.h"
#include "muvex/view/widgets/Labels.h"
#include "muvexparser/model/parser/entity/ParsableEntity.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "wistomere/Builders.h"

#include <algorithm>

namespace wistomere {

namespace {

constexpr int FIRST_RATING = 80;

struct Switch {
    const char* name;
    AppSession::PersistentKey key;
    bool atFirst;
};
constexpr Switch SWITCHES[] = {
    {"MovieModeEnabled", AppSession::MOVIE_MODE_ENABLED, false},
    {"TutorialEnabled", AppSession::TUTORIAL_ENABLED, true},
    {"SoundEnabled", AppSession::SOUND_ENABLED, true},
    {"Unknown", AppSession::UNKNOWN, false},
};
constexpr std::pair<const char*, AppSession::PersistentKey> RATINGS[] = {
    {"LikeRating", AppSession::LIKE_RATING},
    {"DifficultyRating", AppSession::DIFFICULTY_RATING},
};

}  // namespace

RefPtr<AppSession> AppSession::instance;

void AppSession::setInstance(AppSession* session) {
    Assertion::make(!instance);
    instance = session;
    persistencehelper::setstore(session);
}

void AppSession::clearSession() {
    persistencehelper::setstore(nullptr);
    instance.reset();
}

void AppSession::init() {
    muvex::AppSession::init();
    initPersistentKeyMapping();
    validatePersistentKeyNames();
    checkStoredValues();
}

void AppSession::initPersistentKeyMapping() {
    using engine::Value;
    for (const Switch& entry : SWITCHES) {
        registerPersistedPropertyName(entry.name, entry.key, Value::Type::Bool, Value(entry.atFirst));
    }
    registerPersistedPropertyName("Language", LANGUAGE, Value::Type::Text, Value(std::string()));
    const muvex::MultiRange<int> puzzles{muvex::Range<int>(1, PUZZLE_COUNT)};
    for (const auto& [name, key] : RATINGS) {
        registerIndexedPersistedPropertyName(name, key, Value::Type::Integer, Value(FIRST_RATING), puzzles);
    }
}

void AppSession::validatePersistentKeyNames() {
    for (int key = 0; key <= DIFFICULTY_RATING; ++key) Assertion::make(getProperty(key) != nullptr);
}

void AppSession::loadConfig(const std::string& fileName) {
    using enum muvex::parser::ParsableEntityPropertyMappingType;
    muvex::parser::ParsableEntityPropertyMapping::Types types = {{"Language", STRING}, {"DefaultFont", STRING}};
    for (const Switch& entry : SWITCHES) types[entry.name] = INTEGER;
    auto* file = muvex::parser::ParsableEntityParser::create();
    file->strict = true;
    file->setPropertyMapping(types);
    file->parse(fileName);
    const auto* overrides = file->getFirst("bootstrap");
    if (!overrides || file->wasCutShort()) return;

    if (overrides->hasProperty("DefaultFont")) {
        muvex::Labels::font(overrides->getString("DefaultFont"));
        labelhelper::defaultfont(overrides->getString("DefaultFont"));
    }
    if (overrides->hasProperty("Language")) {
        setPersistentPropertyValue(LANGUAGE, engine::Value(overrides->getString("Language")));
        checkLanguage();
    }
    for (const Switch& entry : SWITCHES) {
        if (!overrides->hasProperty(entry.name)) continue;
        setPersistentPropertyValue(entry.key, engine::Value(overrides->getInt(entry.name) != 0));
    }
}

// What makes no sense gets a line in the log, and its default.
void AppSession::checkStoredValues() {
    using engine::Value;
    for (const Switch& entry : SWITCHES) {
        const bool on = common::Stored(entry.name, entry.atFirst).get();
        if (on != getPersistentPropertyValue(entry.key).asBool()) setPersistentPropertyValue(entry.key, Value(on));
    }
    for (const auto& [name, key] : RATINGS) {
        for (int puzzle = 1; puzzle <= PUZZLE_COUNT; ++puzzle) {
            const std::string stored = name + std::to_string(puzzle);
            int percent = common::Stored(stored.c_str(), FIRST_RATING).get();
            if (percent > 100) {
                engine::logError("The stored value \"%s\" is no percentage: its default is used", stored.c_str());
                percent = FIRST_RATING;
            }
            if (percent != getPersistentPropertyValue(puzzle, key).asInt())
                setPersistentPropertyValue(puzzle, key, Value(percent));
        }
    }
    checkLanguage();
}

// It becomes a part of file names.
void AppSession::checkLanguage() {
    const std::string code = getPersistentPropertyValue(LANGUAGE).asString();
    if (code.size() <= 3 && std::ranges::all_of(code, [](char letter) { return letter >= 'a' && letter <= 'z'; }))
        return;
    engine::logError("The value \"Language\" is no language's code: that of the device is used");
    setPersistentPropertyValue(LANGUAGE, engine::Value(std::string()));
}

std::string AppSession::getStoredLanguage() { return persistencehelper::key(LANGUAGE)->getstring(); }

int AppSession::getRating(PersistentKey key, int puzzle) {
    return persistencehelper::key(key)->index(puzzle)->getint();
}

}  // namespace wistomere
