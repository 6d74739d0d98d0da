/*
 * Holds the switches in one map shared through a single object, which the first getInstance
 * creates.
 */
#include "muvex/utils/Config.h"

namespace muvex {

Config* Config::instance = nullptr;

Config* Config::getInstance() {
    if (!instance) instance = new Config;
    return instance;
}

void Config::setValue(const std::string& key, const engine::Value& value) { values_[key] = value; }

engine::Value Config::getValue(const std::string& key) const {
    // Looking up with find keeps a read from adding an entry.
    const auto it = values_.find(key);
    return it == values_.end() ? engine::Value() : it->second;
}

}  // namespace muvex
