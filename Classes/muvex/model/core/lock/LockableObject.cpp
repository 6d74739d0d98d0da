/*
 * Keeps one owner per property number in a map, where the entry itself is the lock and keeps its
 * owner alive. A locked change checks that entry before the subclass applies the value.
 */
#include "muvex/model/core/lock/LockableObject.h"

#include "muvex/utils/Assertion.h"

namespace muvex {

bool LockableObject::holds(int property, const engine::Ref* owner) const {
    const auto it = owners_.find(property);
    return it != owners_.end() && it->second == owner;
}

// An existing entry stays as it is, so a second claim fails even for the same owner.
bool LockableObject::lock(int property, engine::Ref* owner) { return owners_.try_emplace(property, owner).second; }

bool LockableObject::unlock(int property, engine::Ref* owner) {
    return holds(property, owner) && owners_.erase(property) > 0;
}

bool LockableObject::setLockedProperty(int property, engine::Ref* owner, engine::Ref* value, bool unlockAfter) {
    if (!Assertion::make(holds(property, owner))) return false;
    applyLockedProperty(property, value);
    if (unlockAfter) unlock(property, owner);
    return true;
}

void LockableObject::reloadState() { owners_.clear(); }

}  // namespace muvex
