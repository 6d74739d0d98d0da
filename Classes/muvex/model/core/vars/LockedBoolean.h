#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

// True while somebody holds it. Only the holder can let go; a new holder replaces the old one.
class LockedBoolean {
public:
    explicit LockedBoolean(bool = false) {}  // nobody holds it yet, whatever the start value says

    void set(bool value, engine::Ref* owner) {
        if (value) holder_ = owner;
        if (!value && holder_ == owner) holder_.reset();
    }
    bool isTrue() const { return holder_ != nullptr; }

private:
    AtomicRef<engine::Ref*> holder_;
};

}  // namespace muvex
