#pragma once

#include "engine/base/Value.h"

#include <string>

namespace muvex {

// Where a game's progress and settings are kept, reached by number. The index comes before the key.
class PropertyStore {
public:
    virtual ~PropertyStore() = default;

    virtual const engine::Value& getPersistentPropertyValue(int index, int key) = 0;
    virtual void setPersistentPropertyValue(int index, int key, const engine::Value& value) = 0;
    virtual const engine::Value& getPersistentPropertyValue(int key) = 0;
    virtual void setPersistentPropertyValue(int key, const engine::Value& value) = 0;
    virtual void removeKey(int key) = 0;
    virtual int getPersistentKeyIndex(const std::string& name) = 0;
    virtual void flushPersistedProperties() = 0;
};

}  // namespace muvex
