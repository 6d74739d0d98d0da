/*
 * Stores an entity's properties in one list and reads them back by name and kind. The typed
 * getters go through require(), which finds the property, checks its kind and logs what is wrong;
 * its null then becomes a zero or an empty list. The add methods append to the same list without
 * looking for the name, so a second property of that name stays hidden from lookups behind the
 * first.
 */
#include "muvexparser/model/parser/entity/ParsableEntity.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"

namespace muvex::parser {

namespace {

template <typename T>
T valueOrZero(const ParsableEntityValueProperty<T>* property) {
    return property ? property->get() : T{};
}

// The getters return references, so the empty list has to outlive the call; there is one for each
// element type.
template <typename T>
const std::vector<T>& valuesOrNone(const ParsableEntityArrayProperty<T>* property) {
    static const std::vector<T> none;
    return property ? property->get() : none;
}

}  // namespace

ParsableEntity* ParsableEntity::create(std::string name) { return autoreleased(new ParsableEntity(std::move(name))); }

ParsableEntityProperty* ParsableEntity::getProperty(const std::string& name) const {
    for (const auto& property : properties) {
        if (property->name == name) return property;
    }
    return nullptr;
}

// Only the first property of the name is tried: when that one is of another kind, a later one of
// the right kind is not found, and the result is null.
template <typename Property>
const Property* ParsableEntity::require(const std::string& property) const {
    const auto* found = dynamic_cast<const Property*>(getProperty(property));
    if (found) return found;
    const char* fault = hasProperty(property) ? "has another kind of value for" : "lacks";
    // Without a source there is nothing to tie a once-only message to, so each failed read logs
    // its own line.
    if (source.empty()) {
        engine::logError("The entity %s %s -%s", name.c_str(), fault, property.c_str());
    } else {
        engine::logErrorOnce(source, "%s: %s %s -%s", source.c_str(), name.c_str(), fault, property.c_str());
    }
    return nullptr;
}

int ParsableEntity::getInt(const std::string& name) const {
    return valueOrZero(require<ParsableEntityIntegerProperty>(name));
}
float ParsableEntity::getNumber(const std::string& name) const {
    return valueOrZero(require<ParsableEntityNumberProperty>(name));
}
bool ParsableEntity::getBool(const std::string& name) const {
    return valueOrZero(require<ParsableEntityBoolProperty>(name));
}
std::string ParsableEntity::getString(const std::string& name) const {
    return valueOrZero(require<ParsableEntityStringProperty>(name));
}
engine::Vec2 ParsableEntity::getPoint(const std::string& name) const {
    return valueOrZero(require<ParsableEntityPointProperty>(name));
}
// The reference points into the property, so it is good only while that property lives.
const std::vector<int>& ParsableEntity::getInts(const std::string& name) const {
    return valuesOrNone(require<ParsableEntityIntegerArrayProperty>(name));
}
const std::vector<engine::Vec2>& ParsableEntity::getPoints(const std::string& name) const {
    return valuesOrNone(require<ParsableEntityPointArrayProperty>(name));
}
const std::vector<std::string>& ParsableEntity::getStrings(const std::string& name) const {
    return valuesOrNone(require<ParsableEntityStringArrayProperty>(name));
}

// adopt() takes over the reference that the new object starts with, so no release is needed here.
template <typename Property, typename... Value>
void ParsableEntity::add(Value&&... value) {
    properties.push_back(AtomicRef<ParsableEntityProperty*>::adopt(new Property(std::forward<Value>(value)...)));
}

void ParsableEntity::addInt(const std::string& name, int value) { add<ParsableEntityIntegerProperty>(name, value); }
void ParsableEntity::addNumber(const std::string& name, float value) { add<ParsableEntityNumberProperty>(name, value); }
void ParsableEntity::addBool(const std::string& name, bool value) { add<ParsableEntityBoolProperty>(name, value); }
void ParsableEntity::addString(const std::string& name, const std::string& value) {
    add<ParsableEntityStringProperty>(name, value);
}
void ParsableEntity::addPoint(const std::string& name, const engine::Vec2& value) {
    add<ParsableEntityPointProperty>(name, value);
}
void ParsableEntity::addInts(const std::string& name, const std::vector<int>& values) {
    add<ParsableEntityIntegerArrayProperty>(name, values);
}
void ParsableEntity::addPoints(const std::string& name, const std::vector<engine::Vec2>& values) {
    add<ParsableEntityPointArrayProperty>(name, values);
}
void ParsableEntity::addProperty(ParsableEntityProperty* property) { properties.emplace_back(property); }

// The names follow each other without a separator: idx and pos give "idxpos".
std::string ParsableEntity::toString() const {
    std::string names;
    for (const auto& property : properties) names += property->name;
    return names;
}

}  // namespace muvex::parser
