#pragma once

#include "engine/scene/Layer.h"

#include <vector>

namespace quorvel {

// Lifts some nodes of the screen above everything else until the player presses OK.
class ModalFocusMessageLayer : public engine::ColorLayer {
public:
    explicit ModalFocusMessageLayer(const std::vector<engine::Node*>& nodes);
    bool init() override;
};

}  // namespace quorvel
