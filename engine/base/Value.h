#pragma once

#include <map>
#include <string>
#include <variant>
#include <vector>

namespace engine {

// One stored setting: nothing, a number, a truth value or a text. Reads as any of them.
class Value {
public:
    // The numbers are written into saved files: keep them.
    enum class Type { None = 0, Integer = 2, Float = 3, Bool = 6, Text = 7 };

    Value() = default;
    Value(int value) : data_(value) {}
    Value(float value) : data_(value) {}
    Value(double value) : data_(static_cast<float>(value)) {}
    Value(bool value) : data_(value) {}
    Value(std::string value) : data_(std::move(value)) {}
    Value(const char* value) : data_(std::string(value ? value : "")) {}

    Type getType() const;
    bool isNull() const { return getType() == Type::None; }

    int asInt() const;  // a text gives its leading digits, nothing gives 0
    float asFloat() const;
    bool asBool() const;  // the texts "0", "false" and "" are false
    std::string asString() const;

    // Equal type and equal content.
    bool operator==(const Value& other) const { return data_ == other.data_; }

private:
    std::variant<std::monostate, int, float, bool, std::string> data_;
};

}  // namespace engine
