#pragma once

#include "engine/scene/Sprite.h"

#include <string>

namespace pelkin {

// A backdrop of faint tiles that pulse while the whole turns slowly.
class BackgroundEffect : public engine::Sprite {
public:
    using Sprite::init;
    virtual bool init(const std::string& texturePath);
};

}  // namespace pelkin
