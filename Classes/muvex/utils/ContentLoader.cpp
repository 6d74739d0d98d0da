#include "muvex/utils/ContentLoader.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Sprite.h"

namespace muvex {

using namespace engine;

namespace {

// A frame whose texture is missing counts as not found, so the callers go on to the picture file
// instead of drawing from null.
SpriteFrame* frameWithTexture(const std::string& name) {
    auto* frame = SpriteFrameCache::get().find(name);
    return frame && frame->getTexture() ? frame : nullptr;
}

// Something to show and to measure in any case, so that a missing picture doesn't spoil a layout.
Texture* textureOrStandIn(const std::string& path) {
    auto* texture = ContentLoader::loadTexture(path);
    return texture ? texture : Texture::missing();
}

}  // namespace

Texture* ContentLoader::loadTexture(const std::string& path) {
    auto* texture = tryLoadTexture(path);
    if (!texture) logMissingPictureOnce(path, "ERROR: Texture not loaded! %s", path.c_str());
    return texture;
}

Texture* ContentLoader::tryLoadTexture(const std::string& path) {
    // Without a file the cache is still asked, which finds textures that were put there under this
    // name by other means.
    return Files::get().exists(path) ? TextureCache::get().add(path) : TextureCache::get().find(path);
}

Size ContentLoader::getTextureSize(const std::string& name) {
    // The size needs no texture, so a plain find is enough here, unlike in getTextureRect.
    const auto* frame = SpriteFrameCache::get().find(name);
    return frame ? frame->getSize() : textureOrStandIn(name)->getContentSize();
}

Size ContentLoader::getContentSize(const std::string& name) { return getTextureRect(name).size; }

Rect ContentLoader::getTextureRect(const std::string& name) {
    if (const auto* frame = frameWithTexture(name)) return frame->getRect();
    // A picture of its own fills its whole texture, so its rectangle starts at the origin.
    return {Vec2(), textureOrStandIn(name)->getContentSize()};
}

bool ContentLoader::init(Sprite* sprite, const std::string& name) {
    auto* frame = frameWithTexture(name);
    if (!frame) return sprite->initWithTexture(textureOrStandIn(name));
    const bool initialised = sprite->initWithTexture(frame->getTexture(), frame->getRect());
    sprite->setSpriteFrame(frame);
    return initialised;
}

void ContentLoader::reinit(Sprite* sprite, const std::string& name) {
    if (auto* frame = frameWithTexture(name)) {
        sprite->setTexture(frame->getTexture());
        sprite->setTextureRect(frame->getRect());
        sprite->setSpriteFrame(frame);
        return;
    }
    // No frame applies here, so the rectangle must be reset to the whole texture; the old one
    // would cut out a part that belonged to the former picture.
    auto* texture = textureOrStandIn(name);
    sprite->setTexture(texture);
    sprite->setTextureRect({Vec2(), texture->getContentSize()});
}

}  // namespace muvex
