#pragma once

#include "engine/base/RefPtr.h"

#include <type_traits>

namespace muvex {

// Holds one shared object and keeps it alive: every member that owns another object is one of these.
// Written with the pointer: AtomicRef<Block*>. Despite the name nothing here is a thread matter.
template <class Pointer>
using AtomicRef = engine::RefPtr<std::remove_pointer_t<Pointer>>;

using engine::autoreleased;

}  // namespace muvex
