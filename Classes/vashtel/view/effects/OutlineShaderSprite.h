#pragma once

#include "muvex/view/effects/ShaderSprite.h"

namespace vashtel {

// A picture with a coloured rim round its shape: white and 0.03 wide at first.
class OutlineShaderSprite : public muvex::ShaderSprite {
public:
    static OutlineShaderSprite* create(engine::Texture* texture);

    void initProgram() override;  // the rim is as at first afterwards
    void setOutlineColor(const engine::ColorRgba& color);
    void setOutlineRadius(float radius);  // a share of the texture
};

}  // namespace vashtel
