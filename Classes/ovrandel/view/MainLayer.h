#pragma once

#include "engine/scene/Layer.h"

namespace ovrandel::view {

// The white sheet on which the rope lies.
class MainLayer : public engine::Layer {
public:
    bool init() override;
};

}  // namespace ovrandel::view
