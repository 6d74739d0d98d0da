/*
 * Thins a list of points in place, in one pass.
 */
#include "muvex/utils/DataStructureUtils.h"

namespace muvex {

void DataStructureUtils::ensureMinimumGapBetweenPoints(std::vector<engine::Vec2>& points, float minGap) {
    if (points.empty()) return;
    size_t kept = 1;
    for (size_t i = 1; i < points.size(); ++i) {
        // With a gap of 5, points at x 0, 3, 6 and 12 leave 0, 6 and 12.
        if (points[i].distance(points[kept - 1]) > minGap) points[kept++] = points[i];
    }
    points.resize(kept);
}

}  // namespace muvex
