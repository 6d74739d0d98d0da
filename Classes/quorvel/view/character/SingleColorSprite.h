#pragma once

#include "engine/math/Rect.h"
#include "muvex/view/effects/ShaderSprite.h"

namespace quorvel {

// The silhouette of a picture, in the node's colour.
class SingleColorSprite : public muvex::ShaderSprite {
public:
    static SingleColorSprite* create(const std::string& name);  // of a frame; null when there is none

    void initProgram() override { useShader("singleColorShader"); }
};

}  // namespace quorvel
