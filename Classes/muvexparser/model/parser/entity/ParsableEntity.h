#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvexparser/model/parser/entity/ParsableEntityProperty.h"

#include <string>
#include <vector>

namespace muvex::parser {

// One named thing of an entity file with its properties, in the order of the file. Names may occur
// several times; lookups give the first.
class ParsableEntity : public engine::Ref {
public:
    static ParsableEntity* create(std::string name);
    explicit ParsableEntity(std::string name = {}) : name(std::move(name)) {}
    virtual void resetFields() { name.clear(); }

    bool hasProperty(const std::string& name) const { return getProperty(name) != nullptr; }
    ParsableEntityProperty* getProperty(const std::string& name) const;  // null when there is none
    ParsableEntityProperty* getPropertyByName(const std::string& name) const { return getProperty(name); }

    // Ask hasProperty() first: a missing property, or one of another kind, is logged once for the file
    // and gives 0, false or an empty value.
    int getInt(const std::string& name) const;
    float getNumber(const std::string& name) const;
    bool getBool(const std::string& name) const;
    std::string getString(const std::string& name) const;
    engine::Vec2 getPoint(const std::string& name) const;
    const std::vector<int>& getInts(const std::string& name) const;
    const std::vector<engine::Vec2>& getPoints(const std::string& name) const;
    const std::vector<std::string>& getStrings(const std::string& name) const;
    // For properties that may be missing.
    int getInt(const std::string& name, int otherwise) const { return hasProperty(name) ? getInt(name) : otherwise; }
    std::string getString(const std::string& name, const std::string& otherwise) const {
        return hasProperty(name) ? getString(name) : otherwise;
    }

    void addInt(const std::string& name, int value);
    void addNumber(const std::string& name, float value);
    void addBool(const std::string& name, bool value);
    void addString(const std::string& name, const std::string& value);
    void addPoint(const std::string& name, const engine::Vec2& value);
    void addInts(const std::string& name, const std::vector<int>& values);
    void addPoints(const std::string& name, const std::vector<engine::Vec2>& values);
    void addProperty(ParsableEntityProperty* property);

    std::string toString() const;  // the names of all properties in a row

    std::string name;
    std::string source;  // the file that it was read from, for the log
    std::vector<AtomicRef<ParsableEntityProperty*>> properties;

private:
    template <typename Property>
    const Property* require(const std::string& name) const;  // null, and the line, when there is none of that kind
    template <typename Property, typename... Value>
    void add(Value&&... value);
};

// Walks an entity's properties in order. The entity is not held.
class ParsableEntityIterator : public engine::Ref {
public:
    explicit ParsableEntityIterator(const ParsableEntity* entity) : entity_(entity) {}

    bool hasNext() const { return index_ < entity_->properties.size(); }
    ParsableEntityProperty* next() { return hasNext() ? entity_->properties[index_++].get() : nullptr; }

private:
    const ParsableEntity* entity_;
    size_t index_ = 0;
};

}  // namespace muvex::parser
