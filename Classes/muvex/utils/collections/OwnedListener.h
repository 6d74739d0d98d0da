#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <vector>

namespace muvex {

// A listener interface together with the shared object that implements it, which stays alive with the entry.
template <class Listener>
class OwnedListener : public engine::Ref {
public:
    OwnedListener(engine::Ref* owner, Listener* listener) : owner(owner), listener(listener) {
        Assertion::make(owner != nullptr);
    }

    const AtomicRef<engine::Ref*> owner;
    Listener* const listener;
};

template <class Listener>
class OwnedListenerVector : public std::vector<AtomicRef<OwnedListener<Listener>*>> {
public:
    OwnedListener<Listener>* pushBack(engine::Ref* owner, Listener* listener) {
        this->emplace_back(autoreleased(new OwnedListener<Listener>(owner, listener)));
        return this->back();
    }

    // Drops the owner's first entry, if it has any.
    void removeFirstOf(const engine::Ref* owner) {
        const auto entry =
            std::find_if(this->begin(), this->end(), [owner](const auto& entry) { return entry->owner == owner; });
        if (entry != this->end()) this->erase(entry);
    }
};

}  // namespace muvex
