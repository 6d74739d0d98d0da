#pragma once

#include <map>

namespace muvex {

// Ordered by key.
template <class K, class V>
using Map = std::map<K, V>;

}  // namespace muvex
