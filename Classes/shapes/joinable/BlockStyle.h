#pragma once

#include "engine/math/Color.h"

#include <optional>

namespace shapes {

// Where the blocks of one game differ from another's, apart from their pictures.
struct BlockStyle {
    bool smallImages = false;                     // the frames of 64 pixels in place of those of 128
    float sideJointSeconds = 0.1f;                // for a bridge to slide out
    float bakedSideJointSeconds = 0.2f;           // the same for one that is then baked into a picture
    bool marksOuterCorners = false;               // what refreshCornerSprites() does; otherwise nothing
    std::optional<engine::ColorRgb> markColor{};  // none: a little lighter than the block
};

}  // namespace shapes
