#include "engine/scene/SpriteBatch.h"

#include "engine/render/TextureCache.h"

namespace engine {

SpriteBatch* SpriteBatch::create(const std::string& file, int capacity) {
    Texture* texture = TextureCache::get().add(file);
    return createWithTexture(texture ? texture : Texture::missing(), capacity);
}

SpriteBatch* SpriteBatch::createWithTexture(Texture* texture, int capacity) {
    auto* batch = new SpriteBatch;
    return created(batch, batch->initWithTexture(texture, capacity));
}

// The renderer joins sprites of one texture by itself, wherever they stand, so there is nothing to reserve.
bool SpriteBatch::initWithTexture(Texture* texture, int) {
    texture_ = texture;
    return Node::init();
}

}  // namespace engine
