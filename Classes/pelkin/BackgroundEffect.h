#pragma once

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>
#include <vector>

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
    // Sprites of one sheet in place of the single picture. They take turns along each column.
    void buildMixed(engine::Texture* sheet, const std::vector<std::string>& frames);

private:
    void build(engine::SpriteBatch* tiles, const std::function<engine::Sprite*(int row)>& createTile);

    Grid grid_;
};

}  // namespace pelkin
