/*
 * Reads numbers, flags and counts back from the key-value store and writes new ones to it. Numbers
 * go through one template, which checks the text and its range and gives the fallback if either
 * fails. Stored reads its key when it is built, through the readStored overload for its type, and
 * from then on answers from memory.
 */
#include "common/model/Stored.h"

#include "engine/base/LogOnce.h"
#include "engine/files/KeyValueStore.h"

#include <charconv>

namespace common {

using engine::KeyValueStore;

namespace {

template <class Number>
Number readStoredNumber(const std::string& key, Number min, Number max, Number fallback) {
    const auto& store = KeyValueStore::get();
    if (!store.has(key)) return fallback;

    const std::string text = store.getString(key);
    const char* end = text.data() + text.size();
    Number value{};
    const auto [stop, fault] = std::from_chars(text.data(), end, value);
    // The whole text must be the number: "12abc" stops before the end and is refused, as is an
    // empty text. A NaN fails the comparisons.
    if (fault == std::errc() && stop == end && value >= min && value <= max) return value;

    engine::logErrorOnce("stored " + key, "The stored value \"%s\" makes no sense: its default is used", key.c_str());
    return fallback;
}

constexpr int LARGEST_COUNT = 999'999'999;  // leaves room to count on

int readStored(const char* key, int fallback) { return readStoredInt(key, 0, LARGEST_COUNT, fallback); }
bool readStored(const char* key, bool fallback) { return readStoredFlag(key, fallback); }

}  // namespace

int readStoredInt(const std::string& key, int min, int max, int fallback) {
    return readStoredNumber(key, min, max, fallback);
}

bool readStoredFlag(const std::string& key, bool fallback) {
    const std::string text = KeyValueStore::get().getString(key);
    if (text == "true" || text == "false") return text == "true";
    // Neither word, so 0 or 1 still counts, which is the form that storeFlag writes. A 2 gives the
    // fallback.
    return readStoredInt(key, 0, 1, fallback) == 1;
}

float readStoredChance(const std::string& key, float fallback) { return readStoredNumber(key, 0.0f, 1.0f, fallback); }

void storeInt(const std::string& key, int value) {
    KeyValueStore::get().setInt(key, value);
    KeyValueStore::get().flush();
}

void storeFlag(const std::string& key, bool value) { storeInt(key, value); }

template <class Value>
Stored<Value>::Stored(const char* key, Value fallback) : key_(key), value_(readStored(key, fallback)) {}

template class Stored<int>;
template class Stored<bool>;

}  // namespace common
