#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <utility>

namespace muvex {

// A plain value as a shared object.
template <class T>
class RefWrapper : public engine::Ref {
public:
    static RefWrapper* create(T value) { return autoreleased(new RefWrapper(std::move(value))); }

    const T value;

private:
    explicit RefWrapper(T value) : value(std::move(value)) {}
};

}  // namespace muvex
