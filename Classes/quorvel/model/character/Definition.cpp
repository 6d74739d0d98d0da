/*
 * Loads the parts of a character and the rules for showing them from a property list, and works
 * out which parts are active. create() needs its order: the generator and the loaded lists must be
 * there before resetActiveEntries() lets the rules choose. Each rule picks at most one of the
 * entries whose paths it lists, and entries that no rule mentions are added after that. The same
 * property list format is used for writing entries back.
 */
#include "quorvel/model/character/Definition.h"

#include "engine/base/Random.h"
#include "engine/files/PropertyList.h"
#include "muvex/model/core/vars/Generator.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <set>

namespace quorvel::character {

using engine::Array;
using engine::Dictionary;
using engine::TextObject;

// Shared by all definitions: the next one to reset its active entries takes it, whichever that is.
muvex::AtomicRef<muvex::random::Generator*> Definition::nextGenerator;

namespace {

// The order counts: typeNamed() turns the place in the list into the enumerator of that value, so
// "eye" becomes the PositionType with value 1. A name added or moved here needs the same change in
// the enum.
constexpr const char* POSITION_NAMES[] = {"tail", "eye", "hair", "beak", "eyeFiller"};
// Bound to the order of AnimationType in the same way.
constexpr const char* ANIMATION_NAMES[] = {"normal", "sleep", "eatWrongBlock", "squawk", "pickUpBlock", "noSolution"};

template <typename Type, std::size_t N>
Type typeNamed(const std::string& name, const char* const (&names)[N], Type otherwise) {
    // Compares whole names, case included; an unknown or empty one yields `otherwise`.
    const auto* found = std::find(std::begin(names), std::end(names), name);
    return found == std::end(names) ? otherwise : static_cast<Type>(found - names);
}

std::string fileOf(const std::string& name) { return "characters/" + name + ".txt"; }

// Flags are stored as numbers, so any value but 0 counts as set.
bool flagIn(const Dictionary* dictionary, const char* key) { return Definition::getIntForKey(dictionary, key) != 0; }

// Visits the elements of that kind and passes over all others.
template <typename Element, typename Visit>
void forEachIn(const Dictionary* dictionary, const char* key, const Visit& visit) {
    const Array* array = dictionary->getArray(key);
    // A missing list is the same as an empty one, which makes rules, entries, values and
    // animations optional in the file.
    if (!array) return;
    for (const auto& object : *array) {
        if (auto* element = dynamic_cast<Element*>(object.get())) visit(element);
    }
}

DefinitionVisibilityRule* ruleFrom(const Dictionary* dictionary) {
    auto* rule = engine::autoreleased(new DefinitionVisibilityRule);
    // The paths are read for this type too, because resetActiveEntries() needs them to keep those
    // entries hidden.
    rule->isNone = Definition::getStringForKey(dictionary, "type") == "None";
    forEachIn<TextObject>(dictionary, "values", [&](TextObject* path) { rule->values.push_back(path->getText()); });
    return rule;
}

DefinitionEntry* entryFrom(const Dictionary* dictionary) {
    auto* entry = engine::autoreleased(new DefinitionEntry);
    entry->path = Definition::getStringForKey(dictionary, "path");
    entry->isDynamic = flagIn(dictionary, "isDynamic");
    entry->isAttachedToBlock = flagIn(dictionary, "isAttachedToBlock");
    entry->zOrder = Definition::getIntForKey(dictionary, "zOrder");
    entry->isSkeleton = flagIn(dictionary, "isSkeleton");
    entry->rot = Definition::getFloatForKey(dictionary, "rot");
    entry->pos = Definition::getPointForKey(dictionary, "pos");
    entry->scale = Definition::getFloatForKey(dictionary, "scale");
    entry->applyBlockColor = flagIn(dictionary, "applyBlockColor");
    entry->dynamicRgbBlockColor = flagIn(dictionary, "dynamicRgbBlockColor");
    entry->rgbDelta = Definition::getIntForKey(dictionary, "rgbDelta");
    // A part whose position name isn't in the list gets None, whereas an animation with an unknown
    // type is taken for Normal below.
    entry->positionType =
        typeNamed(Definition::getStringForKey(dictionary, "positionType"), POSITION_NAMES, PositionType::None);
    forEachIn<Dictionary>(dictionary, "animations", [&](const Dictionary* animation) {
        const auto type =
            typeNamed(Definition::getStringForKey(animation, "type"), ANIMATION_NAMES, AnimationType::Normal);
        entry->animations.push_back(
            {Definition::getStringForKey(animation, "name"), type, flagIn(animation, "runOnlyOnce")});
    });
    return entry;
}

template <typename Number>
void setNumber(Dictionary* dictionary, const char* key, Number value) {
    // Numbers are stored as text. std::to_string gives floats six decimals, so 0.25 is written as
    // "0.250000" and anything finer is lost.
    dictionary->setObject(TextObject::create(std::to_string(value)), key);
}

Dictionary* dictOf(const DefinitionEntry* entry) {
    auto* dictionary = Dictionary::create();
    dictionary->setObject(TextObject::create(entry->path), "path");
    dictionary->setObject(Definition::createDictForPoint(entry->pos), "pos");
    // Flags are written as 1 or 0, the form that flagIn() reads.
    setNumber(dictionary, "isSkeleton", static_cast<int>(entry->isSkeleton));
    setNumber(dictionary, "rot", entry->rot);
    setNumber(dictionary, "scale", entry->scale);
    setNumber(dictionary, "applyBlockColor", static_cast<int>(entry->applyBlockColor));
    setNumber(dictionary, "rgbDelta", entry->rgbDelta);
    setNumber(dictionary, "dynamicRgbBlockColor", static_cast<int>(entry->dynamicRgbBlockColor));
    return dictionary;
}

}  // namespace

// The first animation of that type wins; null if there is none. The pointer leads into the vector
// and is good only until `animations` changes.
const AnimationDefinition* DefinitionEntry::findAnimation(AnimationType type) const {
    const auto found = std::find_if(animations.begin(), animations.end(),
                                    [type](const AnimationDefinition& animation) { return animation.type == type; });
    return found == animations.end() ? nullptr : &*found;
}

// Adds one entry, chosen with equal chances, from those whose path the rule lists. With no match,
// or for a rule of type None, it adds nothing and draws no random number, so the draws of later
// rules depend on what earlier ones matched.
void DefinitionVisibilityRule::run(muvex::random::Generator* generator, Entries& active, const Entries& entries) {
    if (isNone) return;
    std::vector<DefinitionEntry*> candidates;
    for (const auto& entry : entries) {
        if (std::find(values.begin(), values.end(), entry->path) != values.end()) candidates.push_back(entry);
    }
    if (candidates.empty()) return;
    // Both bounds are included, hence the minus 1: three candidates give 0, 1 or 2.
    const int pick = engine::uniformInt(generator->twister, 0, static_cast<int>(candidates.size()) - 1);
    active.pushBack(candidates[static_cast<std::size_t>(pick)]);
}

Definition* Definition::create(const std::string& name) {
    auto* definition = engine::autoreleased(new Definition);
    // The seed comes from std::rand(), so the choice of parts follows std::srand() unless a
    // generator is waiting in nextGenerator.
    definition->setRandomGenerator(muvex::random::Generator::create(std::rand()));
    definition->load(name);
    definition->resetActiveEntries();
    return definition;
}

Definition::~Definition() = default;

std::string Definition::getStringForKey(const Dictionary* dictionary, const std::string& key) {
    return dictionary->getText(key)->getText();
}

int Definition::getIntForKey(const Dictionary* dictionary, const std::string& key) {
    return dictionary->getText(key)->intValue();
}

float Definition::getFloatForKey(const Dictionary* dictionary, const std::string& key) {
    return dictionary->getText(key)->floatValue();
}

// `absent` is returned only if the whole point is missing; one that is there is read for both "x"
// and "y", as createDictForPoint() writes them.
engine::Vec2 Definition::getPointForKey(const Dictionary* dictionary, const std::string& key,
                                        const engine::Vec2& absent) {
    const Dictionary* point = dictionary->getDictionary(key);
    return point ? engine::Vec2(getFloatForKey(point, "x"), getFloatForKey(point, "y")) : absent;
}

Dictionary* Definition::createDictForPoint(const engine::Vec2& point) {
    auto* dictionary = Dictionary::create();
    setNumber(dictionary, "x", point.x);
    setNumber(dictionary, "y", point.y);
    return dictionary;
}

// Appends to the rules and entries already held and leaves the active ones as they were, so
// resetActiveEntries() has to follow.
void Definition::load(const std::string& name) {
    name_ = name;
    const Dictionary* file = engine::readPropertyList(fileOf(name));
    forEachIn<Dictionary>(file, "rules", [this](const Dictionary* rule) { rules_.pushBack(ruleFrom(rule)); });
    forEachIn<Dictionary>(file, "entries", [this](const Dictionary* entry) { entries_.pushBack(entryFrom(entry)); });
}

bool Definition::save(const std::string& name) {
    auto* file = Dictionary::create();
    // Without entries the key is left out, which load() reads as an empty list.
    if (!entries_.empty()) {
        auto* entries = Array::create(entries_.size());
        for (const auto& entry : entries_) entries->add(dictOf(entry));
        file->setObject(entries, "entries");
    }
    return engine::writePropertyList(*file, fileOf(name));
}

// The first entry with that path, or null; it is found whether active or not.
DefinitionEntry* Definition::getEntry(const std::string& path) {
    for (const auto& entry : entries_) {
        if (entry->path == path) return entry;
    }
    return nullptr;
}

// Chooses the active entries afresh. With entries a, b and c and one rule listing a and b, the
// result is a or b, then c. Picks of the rules come first, in the order of the rules, and the rest
// follow in the order of the file.
void Definition::resetActiveEntries() {
    // Taking it also empties the shared slot, so it serves one definition only, which then keeps
    // it for later resets too.
    if (nextGenerator) setRandomGenerator(std::exchange(nextGenerator, nullptr));
    active_.clear();
    std::set<std::string> governed;  // paths
    for (const auto& rule : rules_) {
        // Noted whether or not the rule picks anything: paths that lost the draw, or belong to a
        // rule of type None, must not slip in through the loop below.
        governed.insert(rule->values.begin(), rule->values.end());
        rule->run(generator_, active_, entries_);
    }
    for (const auto& entry : entries_) {
        if (!governed.contains(entry->path)) active_.pushBack(entry);
    }
}

void Definition::setRandomGenerator(muvex::random::Generator* generator) { generator_ = generator; }

void Definition::setNextRandomGenerator(muvex::random::Generator* generator) { nextGenerator = generator; }

}  // namespace quorvel::character
