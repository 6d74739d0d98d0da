#pragma once

#include "common/scene/LevelFile.h"
#include "muvex/model/core/ScreenObject.h"

namespace lumotrine {

// A picture of the display, named, placed and sized as its level file says.
class Image : public muvex::ScreenObject {
public:
    static Image* create(const common::LevelFile::Image& drawn);
};

}  // namespace lumotrine
