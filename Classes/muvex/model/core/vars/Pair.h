#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

// Two shared objects that travel together, for example as the sender of an event. Either may be null.
template <class A, class B>
class Pair : public engine::Ref {
public:
    static Pair* create(A first, B second) {
        auto* pair = autoreleased(new Pair);
        pair->first = first;
        pair->second = second;
        return pair;
    }

    AtomicRef<A> first;
    AtomicRef<B> second;
};

}  // namespace muvex
