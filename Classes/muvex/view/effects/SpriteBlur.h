#pragma once

#include "engine/math/Rect.h"
#include "engine/scene/Sprite.h"

namespace muvex {

// A sprite in shades of grey: a captured screen behind a dialog, for example.
class SpriteBlur : public engine::Sprite {
public:
    static SpriteBlur* create(const std::string& file);

    using Sprite::initWithTexture;
    bool initWithTexture(engine::Texture* texture, const engine::Rect& rect) override;
    virtual void initProgram();

    // The shader has no such settings.
    virtual void setBlurRadius(float) {}
    virtual void setBlurSampleNum(float) {}
};

}  // namespace muvex
