/*
 * Cuts one integer range out of another by comparing the lowest and highest whole numbers each
 * contains, so open and closed ends are treated alike.
 */
#include "muvex/model/core/vars/DoubleRange.h"

#include "muvex/utils/geometryhelper.h"

namespace muvex {

namespace {

const Range<int> nothing{0, 0, false, false};

int lowest(const Range<int>& range) { return range.minIncluded ? range.min : range.min + 1; }
int highest(const Range<int>& range) { return range.maxIncluded ? range.max : range.max - 1; }

// Open at both ends, 3 to 5 holds only 4 and becomes [4, 4], while 3 to 4 holds no integer.
Range<int> tidy(const Range<int>& piece) {
    const int low = lowest(piece);
    const int high = highest(piece);
    if (low > high) return nothing;
    return low == high ? Range<int>(low, low) : piece;
}

}  // namespace

DoubleRange<int> geometryhelper::minus(const Range<int>& a, const Range<int>& b) {
    if (highest(a) < lowest(b) || lowest(a) > highest(b)) return {a, nothing};

    // Where a piece meets b, it has the end that b leaves out.
    DoubleRange<int> rest{nothing, nothing};
    // [0, 10] minus [3, 5] leaves 0 to 3 without the 3.
    if (lowest(a) < lowest(b)) rest.lower = tidy({a.min, b.min, a.minIncluded, !b.minIncluded});
    if (highest(a) > highest(b)) rest.upper = tidy({b.max, a.max, !b.maxIncluded, a.maxIncluded});
    return rest;
}

}  // namespace muvex
