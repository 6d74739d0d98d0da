#include "wistomere/model/AppSession.h"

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
}

void AppSession::initPersistentKeyMapping() {
    using engine::Value;
    for (const Switch& entry : SWITCHES) {
        registerPersistedPropertyName(entry.name, entry.key, Value::Type::Bool, Value(entry.atFirst));
    }
    registerPersistedPropertyName("Language", LANGUAGE, Value::Type::Text, Value(std::string()));
    const muvex::MultiRange<int> puzzles{muvex::Range<int>(1, PUZZLE_COUNT)};
    registerIndexedPersistedPropertyName("LikeRating", LIKE_RATING, Value::Type::Integer, Value(FIRST_RATING), puzzles);
    registerIndexedPersistedPropertyName("DifficultyRating", DIFFICULTY_RATING, Value::Type::Integer,
                                         Value(FIRST_RATING), puzzles);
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
    }
    for (const Switch& entry : SWITCHES) {
        if (!overrides->hasProperty(entry.name)) continue;
        setPersistentPropertyValue(entry.key, engine::Value(overrides->getInt(entry.name) != 0));
    }
}

// It becomes a part of file names.
std::string AppSession::getStoredLanguage() {
    const std::string code = persistencehelper::key(LANGUAGE)->getstring();
    return std::ranges::all_of(code, [](char letter) { return letter >= 'a' && letter <= 'z'; }) ? code : "";
}

int AppSession::getRating(PersistentKey key, int puzzle) {
    const int percent = persistencehelper::key(key)->index(puzzle)->getint();
    if (percent >= 0 && percent <= 100) return percent;
    engine::logError("The stored rating %d of puzzle %d is no percentage", percent, puzzle);
    return FIRST_RATING;
}

}  // namespace wistomere
