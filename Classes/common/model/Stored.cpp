#include "common/model/Stored.h"

#include "engine/base/Log.h"
#include "engine/files/KeyValueStore.h"

#include <charconv>
#include <optional>

namespace common {

using engine::KeyValueStore;

namespace {

constexpr int largestCount = 999'999'999;  // leaves room to count on

template <class Value>
std::optional<Value> parseStored(const std::string& text) {
    if constexpr (std::is_same_v<Value, bool>) {
        if (text == "1" || text == "true") return true;
        if (text == "0" || text == "false") return false;
    } else {
        int count = -1;
        const char* end = text.data() + text.size();
        if (std::from_chars(text.data(), end, count).ptr == end && count >= 0 && count <= largestCount) return count;
    }
    return std::nullopt;
}

}  // namespace

template <class Value>
Stored<Value>::Stored(const char* key, Value fallback) : key_(key), value_(fallback) {
    if (!KeyValueStore::get().has(key)) return;
    const std::optional<Value> stored = parseStored<Value>(KeyValueStore::get().getString(key));
    if (!stored) engine::logError("The stored value \"%s\" makes no sense: its default is used", key);
    value_ = stored.value_or(fallback);
}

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
