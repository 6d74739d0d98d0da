#pragma once

#include "muvex/model/core/ScreenObject.h"

namespace quorvel {

// A coloured band that rises over the screen when a mission is done. It places and removes itself.
class MissionEffect : public muvex::ScreenObject {
public:
    bool init() override;
};

}  // namespace quorvel
