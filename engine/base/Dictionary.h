#pragma once

#include "engine/base/Containers.h"

#include <string>

namespace engine {

// Plain values as shared objects: entries of a Dictionary, and senders of events.
class IntObject : public Ref {
public:
    static IntObject* create(int value);
    int getValue() const { return value_; }

private:
    int value_ = 0;
};

class FloatObject : public Ref {
public:
    static FloatObject* create(float value);
    float getValue() const { return value_; }

private:
    float value_ = 0;
};

class BoolObject : public Ref {
public:
    static BoolObject* create(bool value);
    bool getValue() const { return value_; }

private:
    bool value_ = false;
};

class TextObject : public Ref {
public:
    static TextObject* create(std::string text);
    const std::string& getText() const { return text_; }
    const char* getCString() const { return text_.c_str(); }
    int intValue() const;  // leading digits, 0 when there are none
    float floatValue() const;

private:
    std::string text_;
};

class Array : public Ref {
public:
    static Array* create(std::size_t capacity = 0);
    void add(Ref* object) { items_.pushBack(object); }
    std::size_t count() const { return items_.size(); }
    Ref* at(std::size_t index) const { return index < items_.size() ? items_[index] : nullptr; }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    RefVector<Ref> items_;
};

// A tree of named objects, as read from and written to property-list files (engine/files/PropertyList.h).
class Dictionary : public Ref {
public:
    static Dictionary* create();

    void setObject(Ref* object, const std::string& key) { items_.insert(key, object); }
    void remove(const std::string& key) { items_.erase(key); }
    // Null when the key is absent.
    Ref* getObject(const std::string& key) const { return items_.at(key); }
    Dictionary* getDictionary(const std::string& key) const { return dynamic_cast<Dictionary*>(getObject(key)); }
    Array* getArray(const std::string& key) const { return dynamic_cast<Array*>(getObject(key)); }
    // Numbers and truth values read as text too; an absent key as empty text. Never null.
    TextObject* getText(const std::string& key) const;

    std::vector<std::string> allKeys() const;
    std::size_t count() const { return items_.size(); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    RefMap<std::string, Ref> items_;
};

}  // namespace engine
