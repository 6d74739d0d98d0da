#pragma once

#include "engine/scene/Layer.h"

namespace pelkin::view {

// A lolly over a small circle, in the middle of the screen.
class MainLayer : public engine::Layer {
public:
    bool init() override;
};

}  // namespace pelkin::view
