/*
 * Keeps named values in memory in front of the device's key-value store. The first getValue reads
 * the store, setValue changes and marks only the copy in memory, and flush writes what is marked.
 * The single kind asks its owner for a store before it reads, writes or removes. The indexed kind
 * works on the index last given to setIndex, so that call comes before getValue, setValue or
 * remove.
 */
#include "muvex/model/state/PersistedProperty.h"

#include "engine/files/KeyValueStore.h"
#include "muvex/model/state/AppSession.h"

namespace muvex {

using engine::KeyValueStore;
using engine::Value;

PersistedProperty::PersistedProperty(AppSession* owner, std::string name, int key, Value::Type type, Value defaultValue)
    : owner_(owner), name_(std::move(name)), key_(key), type_(type), default_(std::move(defaultValue)) {}

Value PersistedProperty::read() const {
    const auto& store = KeyValueStore::get();
    const std::string key = getPersistedKey();
    switch (type_) {
        case Value::Type::Integer:
            return store.getInt(key, default_.asInt());
        case Value::Type::Bool:
            return store.getBool(key, default_.asBool());
        case Value::Type::Text:
            return store.getString(key, default_.asString());
        // Types without a case here have no stored form: they read as the default, and write drops
        // them.
        default:
            return default_;
    }
}

void PersistedProperty::write(const Value& value) const {
    auto& store = KeyValueStore::get();
    const std::string key = getPersistedKey();
    switch (type_) {
        case Value::Type::Integer:
            return store.setInt(key, value.asInt());
        case Value::Type::Bool:
            return store.setBool(key, value.asBool());
        case Value::Type::Text:
            return store.setString(key, value.asString());
        default:
            return;
    }
}

SinglePersistedProperty* SinglePersistedProperty::create(AppSession* owner, const std::string& name, int key,
                                                         Value::Type type, const Value& defaultValue) {
    return autoreleased(new SinglePersistedProperty(owner, name, key, type, defaultValue));
}

const Value& SinglePersistedProperty::getValue() {
    // Without a store the default is taken and remembered, so a store that turns up later is not
    // read for this property.
    if (!loaded_) value_ = owner()->getStore() ? read() : getDefaultValue();
    loaded_ = true;
    return value_;
}

void SinglePersistedProperty::setValue(const Value& value) {
    value_ = value;
    loaded_ = changed_ = true;
}

void SinglePersistedProperty::flush() {
    // The mark stays set while there is no store, so a later flush can still write the value.
    if (!changed_ || !owner()->getStore()) return;
    changed_ = false;
    write(value_);
}

void SinglePersistedProperty::remove() {
    if (auto* store = owner()->getStore()) store->remove(getPersistedKey());
}

MultiPersistedProperty* MultiPersistedProperty::create(AppSession* owner, const std::string& name, int key,
                                                       Value::Type type, const Value& defaultValue,
                                                       const MultiRange<int>& indices) {
    auto* property = autoreleased(new MultiPersistedProperty(owner, name, key, type, defaultValue));
    property->indices_ = indices;
    return property;
}

void MultiPersistedProperty::setIndex(int index) {
    Assertion::make(indices_.contains(index));
    index_ = index;
}

// The index follows the name directly: "level" with index 7 is stored as "level7".
std::string MultiPersistedProperty::getPersistedKey() const { return getName() + std::to_string(index_); }

const Value& MultiPersistedProperty::getValue() {
    const auto it = values_.find(index_);
    // The first read of an index fills the map, so the store is asked once for each index and the
    // returned reference points into the map.
    return it != values_.end() ? it->second : values_[index_] = read();
}

void MultiPersistedProperty::setValue(const Value& value) {
    changed_.insert(index_);
    values_[index_] = value;
}

void MultiPersistedProperty::flush() {
    // The exchange empties the set before the loop and hands the old content to it, so each
    // changed index is written once.
    for (const int index : std::exchange(changed_, {})) {
        // write builds its key from index_, so index_ has to follow the loop or the values would
        // land under one key.
        index_ = index;
        write(values_[index]);
    }
}

void MultiPersistedProperty::remove() { KeyValueStore::get().remove(getPersistedKey()); }

}  // namespace muvex
