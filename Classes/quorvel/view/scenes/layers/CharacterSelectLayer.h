#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

// The characters to choose from, in a row to leaf through.
class CharacterSelectLayer : public engine::Layer {
public:
    using Layer::init;
    virtual bool init(const engine::Size& size);
    virtual engine::Node* getButtonNode();  // its confirm button, for the box around it
};

}  // namespace quorvel
