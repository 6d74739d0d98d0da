/*
 * Reads the value out of a property whose kind is known only at run time, and turns single values
 * into the text of an entity file. The static accessors share one checked cast: a match yields the
 * stored value, anything else is logged and yields an empty one. The writers append to the
 * caller's string; the property templates call them for a single value and for the elements of a
 * list.
 */
#include "muvexparser/model/parser/entity/ParsableEntityProperty.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <cstdio>

namespace muvex::parser {

namespace {

template <typename Property>
const Property* as(const ParsableEntityProperty* property, const char* kind) {
    // A cast of null gives null, so a missing property and one of another kind end in the same
    // branch. Kinds aren't converted: getNumber on an integer property logs the error and gives 0.
    auto* typed = dynamic_cast<const Property*>(property);
    if (!typed) {
        engine::logError("entity file: the property \"%s\" has no value of the kind %s",
                         property ? property->name.c_str() : "(missing)", kind);
    }
    return typed;
}

template <typename Property>
auto valueOf(const ParsableEntityProperty* property, const char* kind) {
    auto* typed = as<Property>(property, kind);
    // The operand of decltype is never evaluated, so a null `typed` isn't followed here; the
    // braces make the 0, false or empty value.
    return typed ? typed->get() : decltype(typed->get()){};
}

template <typename T>
const std::vector<T>& valuesOf(const ParsableEntityProperty* property, const char* kind) {
    // Callers get a reference, so the fallback has to outlive the call. A list that was found
    // lives only as long as its property.
    static const std::vector<T> none;
    auto* typed = as<ParsableEntityArrayProperty<T>>(property, kind);
    return typed ? typed->get() : none;
}

long long truncated(float value) {
    constexpr float LIMIT = 9e18f;
    // Clamped first, as casting a float beyond the range of long long is undefined. The cast cuts
    // towards zero: 12.9 gives 12 and -3.7 gives -3.
    return static_cast<long long>(std::clamp(value, -LIMIT, LIMIT));
}

}  // namespace

int ParsableEntityProperty::getInt(const ParsableEntityProperty* property) {
    return valueOf<ParsableEntityIntegerProperty>(property, "integer");
}
float ParsableEntityProperty::getNumber(const ParsableEntityProperty* property) {
    return valueOf<ParsableEntityNumberProperty>(property, "number");
}
bool ParsableEntityProperty::getBool(const ParsableEntityProperty* property) {
    return valueOf<ParsableEntityBoolProperty>(property, "yes or no");
}
std::string ParsableEntityProperty::getString(const ParsableEntityProperty* property) {
    return valueOf<ParsableEntityStringProperty>(property, "text");
}
engine::Vec2 ParsableEntityProperty::getPoint(const ParsableEntityProperty* property) {
    return valueOf<ParsableEntityPointProperty>(property, "point");
}
const std::vector<int>& ParsableEntityProperty::getInts(const ParsableEntityProperty* property) {
    return valuesOf<int>(property, "list of integers");
}
const std::vector<engine::Vec2>& ParsableEntityProperty::getPoints(const ParsableEntityProperty* property) {
    return valuesOf<engine::Vec2>(property, "list of points");
}
const std::vector<std::string>& ParsableEntityProperty::getStrings(const ParsableEntityProperty* property) {
    return valuesOf<std::string>(property, "list of texts");
}

void writeEntityValue(std::string& out, int value) { out += std::to_string(value); }

void writeEntityValue(std::string& out, float value) {
    char text[32];
    // Six significant digits, so 0.1 stays "0.1" but 1234567 becomes "1.23457e+06".
    snprintf(text, sizeof text, "%g", value);
    out += text;
}

void writeEntityValue(std::string& out, bool value) { out += value ? "true" : "false"; }

void writeEntityValue(std::string& out, const std::string& value) { out += value; }

void writeEntityValue(std::string& out, const engine::Vec2& value) {
    out += std::to_string(truncated(value.x)) + ' ' + std::to_string(truncated(value.y));
}

}  // namespace muvex::parser
