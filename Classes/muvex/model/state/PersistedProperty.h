#pragma once

#include "engine/base/Value.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/Range.h"

#include <map>
#include <set>
#include <string>

namespace muvex {

class AppSession;

// One stored setting or piece of progress: a name, a number to reach it by, a type and a default.
// What is set is remembered here and written to the device by `flush`.
class PersistedProperty : public engine::Ref {
public:
    PersistedProperty(AppSession* owner, std::string name, int key, engine::Value::Type type,
                      engine::Value defaultValue);

    const std::string& getName() const { return name_; }
    const std::string& getStringKey() const { return name_; }
    int getIntKey() const { return key_; }
    engine::Value::Type getType() const { return type_; }
    const engine::Value& getDefaultValue() const { return default_; }

    bool isCurrentlyDefaultValue() { return getValue() == default_; }
    void setDefaultValue() { setValue(default_); }

    virtual const engine::Value& getValue() = 0;
    virtual void setValue(const engine::Value& value) = 0;
    virtual void flush() = 0;
    virtual void remove() = 0;
    virtual std::string getPersistedKey() const = 0;

protected:
    engine::Value read() const;  // from the device's store, else the default
    void write(const engine::Value& value) const;

    AppSession* owner() const { return owner_; }

private:
    AppSession* owner_;  // owns this
    std::string name_;
    int key_;
    engine::Value::Type type_;
    engine::Value default_;
};

// One value under its name. Nothing is read or written while the session denies access to the store.
class SinglePersistedProperty : public PersistedProperty {
public:
    static SinglePersistedProperty* create(AppSession* owner, const std::string& name, int key,
                                           engine::Value::Type type, const engine::Value& defaultValue);

    const engine::Value& getValue() override;
    void setValue(const engine::Value& value) override;
    void flush() override;
    void remove() override;
    std::string getPersistedKey() const override { return getName(); }

private:
    using PersistedProperty::PersistedProperty;

    bool loaded_ = false;
    bool changed_ = false;
    engine::Value value_;
};

// One value for each index, for example for each level, under the name followed by the index.
class MultiPersistedProperty : public PersistedProperty {
public:
    static MultiPersistedProperty* create(AppSession* owner, const std::string& name, int key, engine::Value::Type type,
                                          const engine::Value& defaultValue, const MultiRange<int>& indices);

    // What the other operations work on. An index outside the ranges is logged and used all the same.
    virtual void setIndex(int index);
    virtual const MultiRange<int>& getIndexRange() const { return indices_; }

    const engine::Value& getValue() override;
    void setValue(const engine::Value& value) override;
    void flush() override;
    void remove() override;
    std::string getPersistedKey() const override;

private:
    using PersistedProperty::PersistedProperty;

    MultiRange<int> indices_;
    int index_ = 0;
    std::map<int, engine::Value> values_;
    std::set<int> changed_;
};

}  // namespace muvex
