#include "muvex/utils/render/positionhelper.h"

#include <algorithm>

namespace muvex {

void positionhelper::getEvenDistributionAroundCenter(std::vector<float>& offsets, float itemSize, float gap,
                                                     int count) {
    const float step = itemSize + gap;
    const float first = -step * (count - 1) / 2;
    for (int i = 0; i < count; ++i) offsets.push_back(first + step * i);
}

float positionhelper::getEvenDistributionAroundCenterForTotalWidth(std::vector<float>& offsets, float totalWidth,
                                                                   float gapRatio, int count) {
    const float itemWidth = totalWidth / (count * gapRatio + gapRatio + count);
    getEvenDistributionAroundCenter(offsets, itemWidth, itemWidth * gapRatio, count);
    return itemWidth;
}

engine::Rect positionhelper::getbounds(const std::vector<engine::Vec2>& points, float padding) {
    if (points.empty()) return {};

    engine::Vec2 min = points.front();
    engine::Vec2 max = min;
    for (const auto& point : points) {
        min = {std::min(min.x, point.x), std::min(min.y, point.y)};
        max = {std::max(max.x, point.x), std::max(max.y, point.y)};
    }
    return {min.x, min.y, max.x - min.x + padding, max.y - min.y + padding};
}

engine::Vec2 positionhelper::getcenter(const std::vector<engine::Vec2>& points, float padding) {
    return engine::Vec2(getbounds(points, padding).size) * 0.5f;
}

void recthelper::addPadding(float padding, engine::Rect& rect) {
    rect = {rect.origin.x - padding, rect.origin.y - padding, rect.size.width + 2 * padding,
            rect.size.height + 2 * padding};
}

}  // namespace muvex
