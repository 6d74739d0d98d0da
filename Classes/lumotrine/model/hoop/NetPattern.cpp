/*
 * Turns the lines of a level file into strings that can be scaled to a rim. A first pass finds the
 * box around all points, a second one scales each line by it, and a single unusable line discards
 * the whole pattern.
 */
#include "lumotrine/model/hoop/NetPattern.h"

#include "common/scene/LevelFile.h"
#include "engine/base/LogOnce.h"

#include <algorithm>

namespace lumotrine {

using engine::Vec2;

NetPattern NetPattern::read(const std::string& directory) {
    const common::LevelFile* file = common::LevelFile::create(directory);
    const std::string path = directory + "/level.txt";
    if (file->waypoints.empty()) engine::logErrorOnce(path, "%s has no lines", path.c_str());
    Vec2 low(1e9f, 1e9f), high = -low;
    for (const auto& line : file->waypoints) {
        for (const Vec2& point : line->points) {
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
    }

    NetPattern pattern;
    const float width = high.x - low.x;
    for (const auto& line : file->waypoints) {
        const std::string& name = line->name;
        const bool hasLength =
            line->points.size() > 1 && line->points.front().distance(line->points.back()) > width / 50;
        // Written as negations so that NaN fails as well. A width of 0 must not reach the
        // divisions below.
        if (!hasLength || !(width > 0) || !(high.y - low.y < 10 * width)) {
            engine::logErrorOnce(path, "%s: the line %s can't be a string of a net", path.c_str(), name.c_str());
            return {};
        }
        // Dividing both axes by the width keeps the proportions: in a box from (100, 0) to (300,
        // 100), the point (100, 100) becomes (-0.5, 0.25).
        const Vec2 start = (line->points.front() - low.midpoint(high)) / width;
        const Vec2 end = (line->points.back() - low.midpoint(high)) / width;
        const bool touches = name == "leftSide" || name == "rightSide" || name == "attachment";
        if (name.ends_with("Side")) {
            // Both halves end in the same midpoint, where Net::init() finds the shared end and
            // hinges them.
            pattern.strings.push_back({start, start.midpoint(end), touches});
            pattern.strings.push_back({end, start.midpoint(end), touches});
        } else {
            pattern.strings.push_back({start, end, touches, name == "attachment" || name == "middleAttachment"});
        }
    }
    return pattern;
}

}  // namespace lumotrine
