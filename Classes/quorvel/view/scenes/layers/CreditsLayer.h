#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

// Who made the game, with a friendly face that rises out of a disc.
class CreditsLayer : public engine::Layer {
public:
    using Layer::init;
    virtual bool init(const engine::Size& size);
    virtual void createAvatar();  // and greets
    virtual void hideAvatar();
};

}  // namespace quorvel
