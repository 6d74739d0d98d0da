#pragma once

#include "muvex/model/core/vars/Range.h"
#include "muvex/utils/geometryhelper.h"

namespace muvex {

// What is left of a range when another one is cut out: a piece below and a piece above, either of which may be empty.
template <class T>
struct DoubleRange {
    Range<T> lower{0, 0, false, false};
    Range<T> upper{0, 0, false, false};

    template <class Visit>
    void enumerate(Visit&& visit, int step = 1) const {
        lower.enumerate(visit, step);
        upper.enumerate(visit, step);
    }
};

}  // namespace muvex
