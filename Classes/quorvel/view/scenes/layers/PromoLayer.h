#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

// A welcome with the game's character.
class PromoLayer : public engine::Layer {
public:
    bool init() override;
};

}  // namespace quorvel
