#pragma once

#include "engine/scene/Sprite.h"

namespace quorvel {

class BackgroundBlock : public engine::Sprite {
public:
    bool init() override;
};

// Blocks that drift over the screen from left to right, for ever.
class BackgroundBlocksEffect : public engine::Sprite {
public:
    bool init() override;
    void resetBlock(BackgroundBlock* block);  // begins a new way, at another height
};

}  // namespace quorvel
