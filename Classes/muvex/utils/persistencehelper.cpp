/*
 * Gives access to stored properties through one shared object that holds the selected key, the
 * selected index and the last value. `key` and `index` choose the property, and the getters and
 * setters go through `read` and `write`, which pass the call to the store and use up the index.
 * The key stays selected until another is chosen. The store has to be set first: without it a read
 * yields an empty value and a write does nothing.
 */
#include "muvex/utils/persistencehelper.h"

#include "muvex/model/state/PropertyStore.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <utility>

namespace muvex {

persistencehelper persistencehelper::instance;

persistencehelper* persistencehelper::helper() { return &instance; }

void persistencehelper::setstore(PropertyStore* store) { instance.store_ = store; }

persistencehelper* persistencehelper::key(int key) {
    instance.key_ = key;
    return &instance;
}

// The name is turned into its number here and not kept, so the store must be set before this call.
persistencehelper* persistencehelper::key(const std::string& name) {
    return key(instance.hasStore() ? instance.store_->getPersistentKeyIndex(name) : -1);
}

persistencehelper* persistencehelper::index(int index) {
    index_ = index;
    return this;
}

bool persistencehelper::hasStore() const { return Assertion::make(store_ != nullptr); }

void persistencehelper::read() {
    // Taken before the store is checked, so the index is used up even when nothing can be read.
    const int index = std::exchange(index_, -1);
    if (!hasStore()) {
        value_ = {};
    } else {
        value_ =
            index >= 0 ? store_->getPersistentPropertyValue(index, key_) : store_->getPersistentPropertyValue(key_);
    }
}

// For methods that read and then write the same property. With index 4 selected, a plain `read`
// would leave −1 and the write would miss entry 4; here the 4 is back in time for it.
void persistencehelper::readKeepingIndex() {
    preserveState([this] { read(); });
}

void persistencehelper::write() {
    const int index = std::exchange(index_, -1);
    if (!hasStore()) return;
    if (index >= 0) {
        store_->setPersistentPropertyValue(index, key_, value_);
    } else {
        store_->setPersistentPropertyValue(key_, value_);
    }
}

// The reference points to the shared value, which the next read or write through this helper
// changes.
const engine::Value& persistencehelper::get() {
    read();
    return value_;
}

int persistencehelper::getint() { return get().asInt(); }

bool persistencehelper::getbool() { return get().asBool(); }

std::string persistencehelper::getstring() { return get().asString(); }

persistencehelper* persistencehelper::setint(int value) {
    value_ = value;
    write();
    return this;
}

persistencehelper* persistencehelper::setbool(bool value) {
    value_ = value;
    write();
    return this;
}

persistencehelper* persistencehelper::setstring(const std::string& value) {
    value_ = value;
    write();
    return this;
}

void persistencehelper::set() { write(); }

persistencehelper* persistencehelper::deltaint(int delta) {
    return deltaint(delta, delta >= 0 ? std::numeric_limits<int>::max() : std::numeric_limits<int>::min());
}

persistencehelper* persistencehelper::deltaint(int delta, int limit) {
    readKeepingIndex();
    // Added in 64 bits, because 2,147,483,647 + 1 does not fit an int; the limit then brings the
    // sum back into range. A stored value already beyond the limit is pulled back to it: 12 with
    // delta 1 and limit 10 becomes 10.
    const int64_t sum = int64_t{value_.asInt()} + delta;
    return setint(static_cast<int>(delta >= 0 ? std::min<int64_t>(sum, limit) : std::max<int64_t>(sum, limit)));
}

persistencehelper* persistencehelper::setifgreater(int value) {
    readKeepingIndex();
    return value_.asInt() < value ? setint(value) : this;
}

persistencehelper* persistencehelper::setifless(int value) {
    readKeepingIndex();
    return value < value_.asInt() ? setint(value) : this;
}

bool persistencehelper::setifopposite(bool value) {
    readKeepingIndex();
    if (value_.asBool() == value) return false;
    setbool(value);
    return true;
}

persistencehelper* persistencehelper::togglebool() {
    readKeepingIndex();
    return setbool(!value_.asBool());
}

persistencehelper* persistencehelper::remove() {
    if (hasStore()) store_->removeKey(key_);
    return this;
}

// Only the index is restored. A key that the function selects, or a value that it reads, stays.
void persistencehelper::preserveState(const std::function<void()>& function) {
    const int index = index_;
    function();
    index_ = index;
}

persistencehelper* persistencehelper::flush() {
    if (instance.flushEnabled_ && instance.hasStore()) instance.store_->flushPersistedProperties();
    return &instance;
}

void persistencehelper::setFlushEnabled(bool enabled) { flushEnabled_ = enabled; }

}  // namespace muvex
