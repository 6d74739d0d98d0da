#pragma once

#include "engine/scene/Layer.h"

#include <functional>

namespace quorvel {

// The main menu: the title, the play button and the character.
class MenuGameplayLayer : public engine::Layer {
public:
    using Layer::init;
    virtual bool init(const std::function<void()>& onPlay);
};

}  // namespace quorvel
