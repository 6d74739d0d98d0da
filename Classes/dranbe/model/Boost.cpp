/*
 * Loads a boost's stock from the store and writes each change back at once, then tells listeners
 * about it. All stored values hang on one key: the bare key holds the count, and two suffixes hold
 * the used count and the enabled flag.
 */
#include "dranbe/model/Boost.h"

#include "common/model/Stored.h"
#include "dranbe/model/Display.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/model/events/EventDispatcher.h"

#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

int Boost::EVENT_BOOST_COUNT_CHANGED = EventDispatcher::registerEventName();
int Boost::EVENT_BOOST_ACTIVATED = EventDispatcher::registerEventName();

Boost* Boost::create(BoostType type, const std::string& key) {
    constexpr int MOST = 1'000'000;
    auto* boost = autoreleased(new Boost);
    boost->type_ = type;
    boost->key_ = key;
    boost->count_ = common::readStoredInt(key, 0, MOST);
    boost->usedCount_ = common::readStoredInt(key + "used", -MOST, 0);
    // The magnet is enabled from the start, whatever is stored.
    boost->enabled_ = type == BoostType::Magnet || KeyValueStore::get().getBool(key + "enabled");
    return boost;
}

bool Boost::setEnabled(bool enabled) {
    if (std::exchange(enabled_, enabled) == enabled) return false;
    common::storeFlag(key_ + "enabled", enabled);
    return true;
}

void Boost::setCount(int count) {
    if (count == count_) return;
    if (count < count_) {
        // Going from 5 to 3 adds -2, so the used count sinks as boosts are spent. A rise leaves it
        // alone and shows a message instead.
        usedCount_ += count - count_;
    } else {
        display()->showAchievement("more-boost", 3);
    }
    count_ = std::max(count, 0);
    KeyValueStore::get().setInt(key_, count_);
    KeyValueStore::get().setInt(key_ + "used", usedCount_);
    KeyValueStore::get().flush();
    EventDispatcher::dispatchEvent(EVENT_BOOST_COUNT_CHANGED);
}

}  // namespace dranbe::model
