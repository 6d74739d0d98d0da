#include "muvex/utils/DataStructureUtils.h"

namespace muvex {

void DataStructureUtils::ensureMinimumGapBetweenPoints(std::vector<engine::Vec2>& points, float minGap) {
    if (points.empty()) return;
    size_t kept = 1;
    for (const auto& point : points) {
        if (point.distance(points[kept - 1]) > minGap) points[kept++] = point;
    }
    points.resize(kept);
}

}  // namespace muvex
