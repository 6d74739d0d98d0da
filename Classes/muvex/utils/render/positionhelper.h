#pragma once

#include "engine/math/Rect.h"
#include "engine/math/Vec2.h"

#include <vector>

namespace muvex {

// Offsets for rows of equal items, and the room that points take.
class positionhelper {
public:
    // Appends the centre of each item, counted from the middle of the row.
    static void getEvenDistributionAroundCenter(std::vector<float>& offsets, float itemSize, float gap, int count);
    // The same for a row that fills a given width with gaps of gapRatio × item width, also at both ends. Returns the
    // width of an item.
    static float getEvenDistributionAroundCenterForTotalWidth(std::vector<float>& offsets, float totalWidth,
                                                              float gapRatio, int count);

    // The padding is added once to each side length: pass the cell size to count whole cells.
    static engine::Rect getbounds(const std::vector<engine::Vec2>& points, float padding);
    static engine::Vec2 getcenter(const std::vector<engine::Vec2>& points, float padding);  // from the bounds' origin
};

class recthelper {
public:
    static void addPadding(float padding, engine::Rect& rect);  // on every side
};

}  // namespace muvex
