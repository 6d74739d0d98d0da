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
    struct Grid {
        float tileWidth = 50;
        float gap = 90;      // from middle to middle
        float first = -576;  // where the first column and row are
    };

    BackgroundEffect() = default;
    explicit BackgroundEffect(const Grid& grid) : grid_(grid) {}

    using Sprite::init;
    virtual bool init(const std::string& texturePath);

protected:
    // Lays a tile at every place and sets them in motion. `createTile` may give each place a picture of its own; all
    // are of the batch's texture.
    void build(engine::SpriteBatch* tiles, const std::function<engine::Sprite*(int column, int row)>& createTile);

private:
    Grid grid_;
};

}  // namespace pelkin
