#pragma once

#include "engine/math/Vec2.h"

#include <vector>

namespace muvex {

class DataStructureUtils {
public:
    // Thins a line of points out: what lies no farther than the gap from the last point kept goes.
    static void ensureMinimumGapBetweenPoints(std::vector<engine::Vec2>& points, float minGap);
};

}  // namespace muvex
