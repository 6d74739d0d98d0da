#pragma once

#include "engine/math/Rect.h"
#include "engine/scene/Sprite.h"

namespace quorvel {

// The silhouette of a picture, in the node's colour.
class SingleColorSprite : public engine::Sprite {
public:
    static SingleColorSprite* create(const std::string& name);  // of a frame; null when there is none

    using Sprite::initWithTexture;
    bool initWithTexture(engine::Texture* texture, const engine::Rect& rect) override;
    void initProgram();
};

}  // namespace quorvel
