#pragma once

#include "engine/scene/Sprite.h"

namespace vashtel {

// A picture with a coloured rim round its shape: white and 0.03 wide at first.
class OutlineShaderSprite : public engine::Sprite {
public:
    static OutlineShaderSprite* create(engine::Texture* texture);

    using Sprite::initWithTexture;
    bool initWithTexture(engine::Texture* texture, const engine::Rect& rect) override;
    void initProgram();  // again when the renderer is made anew; the rim is then as at first
    void setOutlineColor(const engine::ColorRgba& color);
    void setOutlineRadius(float radius);  // a share of the texture
};

}  // namespace vashtel
