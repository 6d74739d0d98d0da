#pragma once

#include "engine/scene/Sprite.h"

namespace muvex {

// Listens for keys on the stage of the current session. No key means anything to it yet.
class ConfigConsoleListener : public engine::Sprite {
public:
    bool init() override;
};

}  // namespace muvex
