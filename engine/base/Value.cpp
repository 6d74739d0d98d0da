/*
 * Reads a stored value as whichever type the caller asks for. getType turns the variant's index
 * into the Type that the four readers switch on, so std::get is asked only for the alternative
 * that is held. Texts go through the helpers of Text.h, and a null value reads as 0, false or an
 * empty text.
 */
#include "engine/base/Value.h"

#include "engine/base/Text.h"

namespace engine {

Value::Type Value::getType() const {
    // In the order of the variant's alternatives, not by the enum's numbers: a text has index 4,
    // but Type::Text is 7. A new alternative needs its entry at the same position.
    static constexpr Type TYPES[] = {Type::None, Type::Integer, Type::Float, Type::Bool, Type::Text};
    return TYPES[data_.index()];
}

int Value::asInt() const {
    switch (getType()) {
        case Type::Integer:
            return std::get<int>(data_);
        case Type::Float:
            return toInt(std::get<float>(data_));
        case Type::Bool:
            return std::get<bool>(data_);
        case Type::Text:
            return leadingInt(std::get<std::string>(data_));
        case Type::None:
            break;
    }
    return 0;
}

float Value::asFloat() const {
    switch (getType()) {
        case Type::Integer:
            return static_cast<float>(std::get<int>(data_));
        case Type::Float:
            return std::get<float>(data_);
        case Type::Bool:
            return std::get<bool>(data_);
        case Type::Text:
            return leadingFloat(std::get<std::string>(data_));
        case Type::None:
            break;
    }
    return 0;
}

bool Value::asBool() const {
    switch (getType()) {
        case Type::Integer:
            return std::get<int>(data_) != 0;
        case Type::Float:
            return std::get<float>(data_) != 0;
        case Type::Bool:
            return std::get<bool>(data_);
        case Type::Text:
            // The text "0.0" is true here, although asFloat gives 0 for it.
            return isTrueText(std::get<std::string>(data_));
        case Type::None:
            break;
    }
    return false;
}

std::string Value::asString() const {
    switch (getType()) {
        case Type::Integer:
            return std::to_string(std::get<int>(data_));
        case Type::Float:
            return toText(std::get<float>(data_));
        case Type::Bool:
            return std::get<bool>(data_) ? "true" : "false";
        case Type::Text:
            return std::get<std::string>(data_);
        case Type::None:
            break;
    }
    return "";
}

}  // namespace engine
