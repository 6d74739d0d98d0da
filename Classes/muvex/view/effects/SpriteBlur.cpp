/*
 * Takes the picture from the texture cache and hands it to the inherited setup, which also applies
 * the shader; a failure in either gives null.
 */
#include "muvex/view/effects/SpriteBlur.h"

#include "engine/render/TextureCache.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

using namespace engine;

SpriteBlur* SpriteBlur::create(const std::string& file) {
    Texture* picture = TextureCache::get().add(file);
    if (!picture) return nullptr;
    auto* sprite = autoreleased(new SpriteBlur);
    return sprite->initWithTexture(picture) ? sprite : nullptr;
}

}  // namespace muvex
