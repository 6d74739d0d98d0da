#pragma once

#include "muvex/model/state/AppId.h"
#include "muvex/model/state/PersistedProperty.h"
#include "muvex/model/state/PropertyStore.h"

#include <unordered_map>

namespace engine {
class KeyValueStore;
}

namespace muvex {

// A game's progress and settings. Each game derives its own and registers its properties in `init`.
// Changes are collected and reach the device with a flush; all of it can travel as one JSON text, the saved game.
class AppSession : public engine::Ref, public PropertyStore {
public:
    virtual void init() {}

    // A property that has the same name or key already is replaced.
    virtual void registerPersistedPropertyName(const std::string& name, int key, engine::Value::Type type,
                                               const engine::Value& defaultValue);
    virtual void registerIndexedPersistedPropertyName(const std::string& name, int key, engine::Value::Type type,
                                                      const engine::Value& defaultValue,
                                                      const MultiRange<int>& indices);

    PersistedProperty* getProperty(int key) const;  // null when unknown
    PersistedProperty* getProperty(const std::string& name) const;
    int getPersistentKeyIndex(const std::string& name) override;

    // An unknown key is logged, reads as an empty value and stores nothing.
    const engine::Value& getPersistentPropertyValue(int index, int key) override;
    void setPersistentPropertyValue(int index, int key, const engine::Value& value) override;
    const engine::Value& getPersistentPropertyValue(int key) override;
    void setPersistentPropertyValue(int key, const engine::Value& value) override;
    void removeKey(int key) override;

    virtual const engine::Value& getPersistedProperty(PersistedProperty* property, int index);
    virtual void setPersistedProperty(PersistedProperty* property, const engine::Value& value, int index, bool flush);

    void flushPersistedProperties() override;
    // Every property back to its default; with `markAllChanged` the next flush writes them all.
    virtual void resetAllProperties(bool markAllChanged);

    virtual std::string toJson();
    // Replaces everything by a saved game and says where it came from; null, with nothing changed, when it is none.
    virtual AppId* fromJson(const std::string& text);
    virtual AppId* getAppId();
    virtual void printAllProperties();

    // Without access nothing is read from or written to the device; changes wait.
    virtual void setAllowPersistenceAccess(bool allow) { allowAccess_ = allow; }
    virtual engine::KeyValueStore* getStore();  // null without access

private:
    void add(PersistedProperty* property);

    std::unordered_map<int, AtomicRef<PersistedProperty*>> byKey_;
    std::unordered_map<std::string, AtomicRef<PersistedProperty*>> byName_;
    std::set<std::string> changed_;
    bool allowAccess_ = true;
};

}  // namespace muvex
