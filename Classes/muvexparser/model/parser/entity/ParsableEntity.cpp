#include "muvexparser/model/parser/entity/ParsableEntity.h"

namespace muvex::parser {

ParsableEntity* ParsableEntity::create(std::string name) { return autoreleased(new ParsableEntity(std::move(name))); }

ParsableEntityProperty* ParsableEntity::getProperty(const std::string& name) const {
    for (const auto& property : properties) {
        if (property->name == name) return property;
    }
    return nullptr;
}

int ParsableEntity::getInt(const std::string& name) const { return ParsableEntityProperty::getInt(getProperty(name)); }
float ParsableEntity::getNumber(const std::string& name) const {
    return ParsableEntityProperty::getNumber(getProperty(name));
}
bool ParsableEntity::getBool(const std::string& name) const {
    return ParsableEntityProperty::getBool(getProperty(name));
}
std::string ParsableEntity::getString(const std::string& name) const {
    return ParsableEntityProperty::getString(getProperty(name));
}
engine::Vec2 ParsableEntity::getPoint(const std::string& name) const {
    return ParsableEntityProperty::getPoint(getProperty(name));
}
const std::vector<int>& ParsableEntity::getInts(const std::string& name) const {
    return ParsableEntityProperty::getInts(getProperty(name));
}
const std::vector<engine::Vec2>& ParsableEntity::getPoints(const std::string& name) const {
    return ParsableEntityProperty::getPoints(getProperty(name));
}
const std::vector<std::string>& ParsableEntity::getStrings(const std::string& name) const {
    return ParsableEntityProperty::getStrings(getProperty(name));
}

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
void ParsableEntity::addStrings(const std::string& name, const std::vector<std::string>& values) {
    add<ParsableEntityStringArrayProperty>(name, values);
}
void ParsableEntity::addProperty(ParsableEntityProperty* property) { properties.emplace_back(property); }

std::string ParsableEntity::toString() const {
    std::string names;
    for (const auto& property : properties) names += property->name;
    return names;
}

}  // namespace muvex::parser
