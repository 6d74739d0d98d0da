#pragma once

#include "engine/math/Rect.h"

namespace muvex {

template <class T>
struct DoubleRange;
template <class T>
struct Range;

class geometryhelper {
public:
    // Points on the left and bottom edge belong to it with `includeMin`, those on the right and top with `includeMax`.
    static bool containsInRect(const engine::Rect& rect, const engine::Vec2& point, bool includeMin, bool includeMax);

    // The values of a that b lacks.
    static DoubleRange<int> minus(const Range<int>& a, const Range<int>& b);
};

}  // namespace muvex
