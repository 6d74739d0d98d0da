#pragma once

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

namespace engine {
class SpriteBatch;
}

namespace pelkin {

// A backdrop of faint tiles that pulse while the whole turns slowly.
class BackgroundEffect : public engine::Sprite {
public:
    using Sprite::init;
    virtual bool init(const std::string& texturePath);

protected:
    // Lays a tile at every place and sets them in motion. `createTile` may give each place a picture of its own; all
    // are of the batch's texture.
    void build(engine::SpriteBatch* tiles, const std::function<engine::Sprite*(int column, int row)>& createTile);
};

}  // namespace pelkin
