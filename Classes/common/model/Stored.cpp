#include "common/model/Stored.h"

#include "common/model/StoredNumber.h"
#include "engine/files/KeyValueStore.h"

namespace common {

using engine::KeyValueStore;

namespace {

constexpr int largestCount = 999'999'999;  // leaves room to count on

int readStored(const char* key, int fallback) { return readStoredInt(key, 0, largestCount, fallback); }

bool readStored(const char* key, bool fallback) {
    const std::string text = KeyValueStore::get().getString(key);
    if (text == "true" || text == "false") return text == "true";
    return readStoredInt(key, 0, 1, fallback) == 1;
}

}  // namespace

template <class Value>
Stored<Value>::Stored(const char* key, Value fallback) : key_(key), value_(readStored(key, fallback)) {}

template <class Value>
void Stored<Value>::set(Value value) {
    value_ = value;
    if constexpr (std::is_same_v<Value, bool>) {
        KeyValueStore::get().setBool(key_, value);
    } else {
        KeyValueStore::get().setInt(key_, value);
    }
    KeyValueStore::get().flush();
}

template class Stored<int>;
template class Stored<bool>;

}  // namespace common
