#pragma once

#include "engine/math/Color.h"

#include <optional>

namespace common {

// Where the joints of one game's blocks differ from another's.
struct BlockStyle {
    bool smallImages = false;         // the frames of 64 pixels in place of those of 128
    float sideJointSeconds = 0.1f;    // for a bridge to slide out
    bool sideJointFades = false;      // in, meanwhile
    float cornerJointSeconds = 0.2f;  // for a corner to fade in

    // Joints that are baked into a picture once they have arrived. Their bridges always fade.
    const char* bakedSideJoint = "blocks/white_side.png";
    float bakedSideJointSeconds = 0.2f;
    const char* bakedCornerJoint = "blocks/white_corner.png";
    float bakedCornerJointDelay = 0.15f;
    float bakedCornerJointSeconds = 0.1f;

    bool marksOuterCorners = false;               // what a block's refreshCornerSprites() does; otherwise nothing
    std::optional<engine::ColorRgb> markColor{};  // none: a little lighter than the block
};

}  // namespace common
