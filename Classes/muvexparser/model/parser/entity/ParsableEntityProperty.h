#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <cstddef>
#include <string>
#include <vector>

namespace muvex::parser {

// A named property of an entity. This class itself is one without a value.
//
// The static accessors read the value of a property of that kind. For any other property, or null,
// they log an error and give 0, false or an empty value.
class ParsableEntityProperty : public engine::Ref {
public:
    explicit ParsableEntityProperty(std::string name = {}) : name(std::move(name)) {}

    virtual void writeValue(std::string&) const {}  // appends it as it stands in a file

    static int getInt(const ParsableEntityProperty* property);
    static float getNumber(const ParsableEntityProperty* property);
    static bool getBool(const ParsableEntityProperty* property);
    static std::string getString(const ParsableEntityProperty* property);
    static engine::Vec2 getPoint(const ParsableEntityProperty* property);
    static const std::vector<int>& getInts(const ParsableEntityProperty* property);
    static const std::vector<engine::Vec2>& getPoints(const ParsableEntityProperty* property);
    static const std::vector<std::string>& getStrings(const ParsableEntityProperty* property);

    std::string name;  // without the leading "-"
};

// A value as it stands in a file: points without fractions, numbers with six digits.
void writeEntityValue(std::string& out, int value);
void writeEntityValue(std::string& out, float value);
void writeEntityValue(std::string& out, bool value);
void writeEntityValue(std::string& out, const std::string& value);
void writeEntityValue(std::string& out, const engine::Vec2& value);

template <typename T>
class ParsableEntityValueProperty : public ParsableEntityProperty {
public:
    ParsableEntityValueProperty(std::string name, T value)
        : ParsableEntityProperty(std::move(name)), value_(std::move(value)) {}

    virtual T get() const { return value_; }
    void writeValue(std::string& out) const override { writeEntityValue(out, value_); }

private:
    T value_;
};

using ParsableEntityIntegerProperty = ParsableEntityValueProperty<int>;
using ParsableEntityNumberProperty = ParsableEntityValueProperty<float>;
using ParsableEntityBoolProperty = ParsableEntityValueProperty<bool>;
using ParsableEntityStringProperty = ParsableEntityValueProperty<std::string>;
using ParsableEntityPointProperty = ParsableEntityValueProperty<engine::Vec2>;

template <typename T>
class ParsableEntityArrayProperty : public ParsableEntityProperty {
public:
    ParsableEntityArrayProperty(std::string name, std::vector<T> values)
        : ParsableEntityProperty(std::move(name)), values_(std::move(values)) {}

    virtual bool hasNext() const { return cursor_ < values_.size(); }
    virtual T next() { return hasNext() ? values_[cursor_++] : T{}; }
    virtual const std::vector<T>& get() const { return values_; }
    void writeValue(std::string& out) const override {
        writeEntityValue(out, static_cast<int>(values_.size()));
        out += '\n';
        for (const T& value : values_) {
            writeEntityValue(out, value);
            out += ' ';
        }
    }

private:
    size_t cursor_ = 0;
    std::vector<T> values_;
};

using ParsableEntityIntegerArrayProperty = ParsableEntityArrayProperty<int>;
using ParsableEntityPointArrayProperty = ParsableEntityArrayProperty<engine::Vec2>;
using ParsableEntityStringArrayProperty = ParsableEntityArrayProperty<std::string>;

}  // namespace muvex::parser
