/*
 * Computes positions only and keeps no state. Rows are laid out around 0, so the caller adds the
 * place where the middle of the row should be.
 */
#include "muvex/utils/render/positionhelper.h"

#include "muvex/utils/RenderUtils.h"

namespace muvex {

void positionhelper::getEvenDistributionAroundCenter(std::vector<float>& offsets, float itemSize, float gap,
                                                     int count) {
    const float step = itemSize + gap;
    // The centres span count - 1 steps, half of them left of 0: three items of 10 with gap 2 give
    // -12, 0 and 12, two give -6 and 6.
    const float first = -step * (count - 1) / 2;
    for (int i = 0; i < count; ++i) offsets.push_back(first + step * i);
}

float positionhelper::getEvenDistributionAroundCenterForTotalWidth(std::vector<float>& offsets, float totalWidth,
                                                                   float gapRatio, int count) {
    // The width holds count items and count + 1 gaps. For 100 with ratio 0.5 and 3 items, that is
    // 100 / 5 = 20 per item and 10 per gap.
    const float itemWidth = totalWidth / (count * gapRatio + gapRatio + count);
    getEvenDistributionAroundCenter(offsets, itemWidth, itemWidth * gapRatio, count);
    return itemWidth;
}

engine::Rect positionhelper::getbounds(const std::vector<engine::Vec2>& points, float padding) {
    if (points.empty()) return {};

    const engine::Rect bounds = RenderUtils::getRectFromPoints(points);
    // Only the size grows: 20 by 0 with padding 10 becomes 30 by 10, from the same origin.
    return {bounds.origin, bounds.size + engine::Size(padding, padding)};
}

engine::Vec2 positionhelper::getcenter(const std::vector<engine::Vec2>& points, float padding) {
    return engine::Vec2(getbounds(points, padding).size) * 0.5f;
}

void recthelper::addPadding(float padding, engine::Rect& rect) {
    rect = {rect.origin.x - padding, rect.origin.y - padding, rect.size.width + 2 * padding,
            rect.size.height + 2 * padding};
}

}  // namespace muvex
