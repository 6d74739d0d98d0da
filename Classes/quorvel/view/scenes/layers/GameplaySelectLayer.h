#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

// The levels of a chapter to choose from.
class GameplaySelectLayer : public engine::Layer {
public:
    bool init() override;
    virtual bool onBackButton();
};

}  // namespace quorvel
