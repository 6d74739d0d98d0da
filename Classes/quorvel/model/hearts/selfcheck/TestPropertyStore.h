/*
 * Drops each write and answers each read with one shared default value, so code that runs on it
 * neither finds nor leaves saved data.
 */
#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/state/PropertyStore.h"

namespace quorvel {

// Keeps nothing: every value reads as 0, false or an empty text.
class TestPropertyStore : public engine::Ref, public muvex::PropertyStore {
public:
    const engine::Value& getPersistentPropertyValue(int, int) override { return nothing_; }
    void setPersistentPropertyValue(int, int, const engine::Value&) override {}
    const engine::Value& getPersistentPropertyValue(int) override { return nothing_; }
    void setPersistentPropertyValue(int, const engine::Value&) override {}
    void removeKey(int) override {}
    int getPersistentKeyIndex(const std::string&) override { return -1; }
    void flushPersistedProperties() override {}

private:
    // The getters return references, so the value must live as long as the store.
    const engine::Value nothing_;
};

}  // namespace quorvel
