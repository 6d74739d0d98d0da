/*
 * Runs the stored properties of a game from one table, entries_. init() registers a property for
 * each entry and then looks through the stored texts for nonsense. loadConfig() overwrites values
 * from a file and passes over entries without a property, so it belongs after init(). Limits are
 * applied on reading, in getPersistedProperty(), and leave the store as it is.
 */
#include "common/model/ListedAppSession.h"

#include "engine/base/LogOnce.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/view/widgets/Labels.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>

namespace common {

using engine::Value;
using muvex::Assertion;

namespace {

bool isIndexed(const ListedAppSession::Entry& entry) { return !entry.indices.ranges.empty(); }
bool isText(const ListedAppSession::Entry& entry) { return entry.atFirst.getType() == Value::Type::Text; }

// Flags are written as numbers in the config file: 0 is false, and anything else, such as 2, is
// true.
Value valueFor(const ListedAppSession::Entry& entry, int number) {
    return entry.atFirst.getType() == Value::Type::Bool ? Value(number != 0) : Value(number);
}

// The store would read any text as a number or a flag without a word.
void passOverNonsense(muvex::PersistedProperty* property) {
    const std::string key = property->getPersistedKey();
    // A key that was never stored reads as "0" and passes, so it isn't reported. "12" and "-3"
    // pass too; "1.5" and an empty text don't.
    const std::string text = engine::KeyValueStore::get().getString(key, "0");
    const bool isNumber = !text.empty() && text.find_first_not_of("-0123456789") == text.npos;
    if (isNumber || text == "true" || text == "false") return;
    engine::logErrorOnce("stored " + key, "The stored value \"%s\" makes no sense: its default is used", key.c_str());
    property->setDefaultValue();
    // That is no change to be stored: it would go along with the next one at another index.
    property->flush();
    // The old text goes back under its key, whatever flush() has written there. The store stays as
    // it was found, and the next start comes across the same text again.
    engine::KeyValueStore::get().setString(key, text);
}

}  // namespace

void ListedAppSession::init() {
    AppSession::init();
    initPersistentKeyMapping();
    validatePersistentKeyNames();

    for (const Entry& entry : entries_) {
        muvex::PersistedProperty* property = getProperty(entry.key);
        // Any text is valid for a text entry, so there is nothing to check.
        if (!property || isText(entry)) continue;
        if (!isIndexed(entry)) passOverNonsense(property);
        entry.indices.enumerate([property](int index) {
            // The key in the store depends on the index, so the index is set before each check.
            // The property is left at the last one visited. The cast relies on
            // initPersistentKeyMapping() having registered this entry with its indices.
            static_cast<muvex::MultiPersistedProperty*>(property)->setIndex(index);
            passOverNonsense(property);
        });
    }
}

void ListedAppSession::initPersistentKeyMapping() {
    for (const Entry& entry : entries_) {
        const Value::Type type = entry.atFirst.getType();
        if (isIndexed(entry)) {
            registerIndexedPersistedPropertyName(entry.name, entry.key, type, entry.atFirst, entry.indices);
        } else {
            registerPersistedPropertyName(entry.name, entry.key, type, entry.atFirst);
        }
    }
}

void ListedAppSession::validatePersistentKeyNames() {
    for (const Entry& entry : entries_) Assertion::make(getProperty(entry.key) != nullptr);
}

// The parser is told the type of each name beforehand: a text, a number, or for indexed entries a
// list of numbers. Names that the file leaves out keep their present values.
void ListedAppSession::loadConfig(const std::string& fileName) {
    using enum muvex::parser::ParsableEntityPropertyMappingType;
    muvex::parser::ParsableEntityPropertyMapping::Types types{{"DefaultFont", STRING}};
    for (const Entry& entry : entries_)
        types[entry.name] = isText(entry) ? STRING : isIndexed(entry) ? INTEGER_ARRAY : INTEGER;

    auto* file = muvex::parser::ParsableEntityParser::createStrict(types);
    file->parse(fileName);
    const auto* overrides = file->getFirst("bootstrap");
    // A file that was cut short is ignored as a whole, font included, since its last value may be
    // only the beginning of one, such as 10 for 100.
    if (!overrides || file->wasCutShort()) return;

    if (overrides->hasProperty("DefaultFont")) {
        muvex::Labels::font(overrides->getString("DefaultFont"));
        muvex::labelhelper::defaultfont(overrides->getString("DefaultFont"));
    }
    for (const Entry& entry : entries_) {
        if (!overrides->hasProperty(entry.name) || !getProperty(entry.key)) continue;
        if (isText(entry)) {
            setPersistentPropertyValue(entry.key, overrides->getString(entry.name));
        } else if (!isIndexed(entry)) {
            setPersistentPropertyValue(entry.key, valueFor(entry, overrides->getInt(entry.name)));
        } else {
            const std::vector<int>& pairs = overrides->getInts(entry.name);
            Assertion::make(pairs.size() % 2 == 0);
            // The list alternates index and value: 0, 5, 3, 7 sets index 0 to 5 and index 3 to 7.
            // The bound i + 1 keeps the loop within a list of odd length.
            for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
                setPersistentPropertyValue(pairs[i], entry.key, valueFor(entry, pairs[i + 1]));
            }
        }
    }
}

// With a largest value of 5, a stored 9 is returned as 5 and a stored -2 as 0. Properties that
// aren't integers, and entries without a largest value, are returned as stored.
const Value& ListedAppSession::getPersistedProperty(muvex::PersistedProperty* property, int index) {
    const Value& stored = AppSession::getPersistedProperty(property, index);
    if (!property || property->getType() != Value::Type::Integer) return stored;
    const auto entry = std::ranges::find(entries_, property->getIntKey(), &Entry::key);
    if (entry == entries_.end() || !entry->largest) return stored;

    // The result may be a reference to this member, which the next call for a limited entry
    // overwrites, so a caller that needs the value longer has to copy it. The largest value
    // mustn't be negative, as std::clamp needs its bounds in order.
    nearest_ = std::clamp(stored.asInt(), 0, *entry->largest);
    if (nearest_.asInt() == stored.asInt()) return stored;
    const std::string key = property->getPersistedKey();
    engine::logErrorOnce("stored " + key, "The stored value \"%s\" can't be %d: it counts as %d", key.c_str(),
                         stored.asInt(), nearest_.asInt());
    return nearest_;
}

}  // namespace common
