/*
 * Lets a stored whole number through only when it lies within the caller's range, ends included;
 * otherwise the result is 0, even where the range leaves out 0.
 */
#include "wires/model/Stored.h"

#include "engine/base/Log.h"
#include "engine/files/KeyValueStore.h"

namespace wires {

int readStoredInt(const std::string& key, int min, int max) {
    const int value = engine::KeyValueStore::get().getInt(key);
    if (value >= min && value <= max) return value;
    engine::logError("The stored value \"%s\" is %d, which can't be", key.c_str(), value);
    return 0;
}

}  // namespace wires
