#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/Assertion.h"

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
};

}  // namespace muvex
