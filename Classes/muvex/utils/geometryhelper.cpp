/*
 * Tests whether a point lies in a rectangle whose lower and upper edges can be left out
 * separately.
 */
#include "muvex/utils/geometryhelper.h"

namespace muvex {

bool geometryhelper::containsInRect(const engine::Rect& rect, const engine::Vec2& point, bool includeMin,
                                    bool includeMax) {
    if (!rect.containsPoint(point)) return false;
    const bool onMin = point.x == rect.getMinX() || point.y == rect.getMinY();
    const bool onMax = point.x == rect.getMaxX() || point.y == rect.getMaxY();
    // The top left corner lies on a min and a max edge, so it needs both flags.
    return (includeMin || !onMin) && (includeMax || !onMax);
}

}  // namespace muvex
