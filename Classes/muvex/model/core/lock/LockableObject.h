#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/ReloadableStateObject.h"

#include <map>

namespace muvex {

// Lets one owner at a time claim a numbered property of an object, so that nobody else changes it meanwhile:
// a running effect claims the colour of its block, say.
class LockableObject : public virtual ReloadableStateObject {
public:
    bool lock(int property, engine::Ref* owner);  // false when it is claimed already
    bool unlock(int property, engine::Ref* owner);
    bool isLocked(int property) const { return owners_.contains(property); }

    // Only for the one who holds the lock; others leave a line in the log and change nothing.
    bool setLockedProperty(int property, engine::Ref* owner, engine::Ref* value, bool unlockAfter);

    void reloadState() override;  // frees everything

protected:
    virtual void applyLockedProperty(int property, engine::Ref* value) = 0;

private:
    bool holds(int property, const engine::Ref* owner) const;

    std::map<int, AtomicRef<engine::Ref*>> owners_;
};

}  // namespace muvex
