#pragma once

#include "engine/base/RefPtr.h"

#include <type_traits>

namespace muvex {

// Holds one shared object and keeps it alive: every member that owns another object is one of these.
// Written with the pointer: AtomicRef<Block*>. Despite the name nothing here is a thread matter.
template <class Pointer>
using AtomicRef = engine::RefPtr<std::remove_pointer_t<Pointer>>;

// Hands a fresh object out: unless somebody retains it, it lives to the end of the frame.
template <class T>
T* autoreleased(T* fresh) {
    if (fresh) fresh->autorelease();
    return fresh;
}

}  // namespace muvex
