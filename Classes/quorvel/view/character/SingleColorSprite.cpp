/*
 * Makes a sprite from a named frame; the result is null if that fails, so callers have to check
 * it.
 */
#include "quorvel/view/character/SingleColorSprite.h"

#include "engine/render/SpriteFrame.h"

namespace quorvel {

SingleColorSprite* SingleColorSprite::create(const std::string& name) {
    auto* sprite = engine::autoreleased(new SingleColorSprite);
    return sprite->initWithSpriteFrame(engine::SpriteFrameCache::get().find(name)) ? sprite : nullptr;
}

}  // namespace quorvel
