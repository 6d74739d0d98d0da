#pragma once

#include "engine/math/Vec2.h"

#include <string>
#include <vector>

namespace lumotrine {

// The strings of a net, centred on (0, 0) and one unit wide in all.
struct NetPattern {
    struct String {
        engine::Vec2 start;
        engine::Vec2 end;
        bool touchesBall = false;
        bool fixedToRim = false;  // at its upper end, and stiffly
    };

    // From the lines of a level file, each from its first point to its last. Their names say what they are:
    // "attachment" is fixed and touches the ball, "middleAttachment" is only fixed, "leftSide" and "rightSide" only
    // touch, and every "…Side" bends in its middle. A file that can't be used leaves a line in the log, and no strings.
    static NetPattern read(const std::string& directory);

    std::vector<String> strings;
};

}  // namespace lumotrine
