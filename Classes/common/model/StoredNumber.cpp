/*
 * Turns text from the key-value store into an int or a float, and gives the caller's fallback when
 * the key is absent or its text is refused. Nothing is written back.
 */
#include "common/model/StoredNumber.h"

#include "engine/base/Log.h"
#include "engine/files/KeyValueStore.h"

#include <charconv>

namespace common {

namespace {

template <class Number>
Number readStoredNumber(const std::string& key, Number min, Number max, Number fallback) {
    const auto& store = engine::KeyValueStore::get();
    if (!store.has(key)) return fallback;

    const std::string text = store.getString(key);
    const char* end = text.data() + text.size();
    Number value{};
    const auto [stop, fault] = std::from_chars(text.data(), end, value);
    // With a range of 0 to 5, "3" passes, while "3x", "9" and an empty text are refused and logged
    // at each read.
    if (fault == std::errc() && stop == end && value >= min && value <= max) return value;

    engine::logError("The stored value \"%s\" makes no sense: its default is used", key.c_str());
    return fallback;
}

}  // namespace

int readStoredInt(const std::string& key, int min, int max, int fallback) {
    return readStoredNumber(key, min, max, fallback);
}

float readStoredChance(const std::string& key, float fallback) { return readStoredNumber(key, 0.0f, 1.0f, fallback); }

}  // namespace common
