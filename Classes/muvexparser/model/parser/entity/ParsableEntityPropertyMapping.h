#pragma once

#include "engine/base/Ref.h"

#include <map>
#include <set>
#include <string>

namespace muvex::parser {

// What follows a property's name in an entity file.
enum class ParsableEntityPropertyMappingType {
    UNKNOWN = 0,
    EMPTY = 1,  // nothing
    INTEGER = 2,
    NUMBER = 3,
    STRING = 4,         // one word
    POINT = 5,          // x and y
    BOOL = 6,           // "true"; every other word is false
    INTEGER_ARRAY = 7,  // a count, then so many values
    POINT_ARRAY = 8,
    STRING_ARRAY = 9,
    LINE = 10,  // the rest of the line
};

// Says for each property name what kind of value follows it: the files themselves don't.
class ParsableEntityPropertyMapping : public engine::Ref {
public:
    using Type = ParsableEntityPropertyMappingType;
    using Types = std::map<std::string, Type>;

    ParsableEntityPropertyMapping() = default;
    explicit ParsableEntityPropertyMapping(Types types) : types(std::move(types)) {}

    virtual Type getType(const std::string& name) const;
    bool getScaleToView(const std::string& name) const { return scaleToViewNames.contains(name); }
    void addMapping(const std::string& name, Type type) { types[name] = type; }

protected:
    Types types;
    std::set<std::string> scaleToViewNames;  // lengths in pixels, which a parser may turn into units
};

// The names that most level files use.
class DefaultParsableEntityPropertyMapping : public ParsableEntityPropertyMapping {
public:
    DefaultParsableEntityPropertyMapping();
    static DefaultParsableEntityPropertyMapping* getInstance();
};

// One kind for every name, as in the files of translated texts.
class SingleTypeParsableEntityPropertyMapping : public ParsableEntityPropertyMapping {
public:
    explicit SingleTypeParsableEntityPropertyMapping(Type type) : type_(type) {}
    Type getType(const std::string&) const override { return type_; }

private:
    Type type_;
};

}  // namespace muvex::parser
