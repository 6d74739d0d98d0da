#pragma once

#include "engine/scene/Sprite.h"

#include <string>

namespace muvex {

// A sprite that is drawn by a shader of its own.
class ShaderSprite : public engine::Sprite {
public:
    using Sprite::initWithTexture;
    bool initWithTexture(engine::Texture* texture, const engine::Rect& rect) override;
    virtual void initProgram() = 0;  // with the picture, and again when the renderer is made anew

protected:
    void useShader(const std::string& name);  // "shaders/NAME.vsh" and ".fsh"
};

}  // namespace muvex
