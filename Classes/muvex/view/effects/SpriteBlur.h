#pragma once

#include "engine/math/Rect.h"
#include "muvex/view/effects/ShaderSprite.h"

namespace muvex {

// A sprite in shades of grey: a captured screen behind a dialog, for example.
class SpriteBlur : public ShaderSprite {
public:
    static SpriteBlur* create(const std::string& file);

    void initProgram() override { useShader("gray"); }

    // The shader has no such settings.
    virtual void setBlurRadius(float) {}
    virtual void setBlurSampleNum(float) {}
};

}  // namespace muvex
