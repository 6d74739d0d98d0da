#include "pelkin/BackgroundEffect.h"

#include "engine/scene/SpriteBatch.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace pelkin {

using namespace engine;
using namespace muvex;

namespace {

constexpr int tilesAcross = 16;
constexpr float tileWidth = 50;
constexpr float tileGap = 90;  // from middle to middle
constexpr float firstTile = -576;

// A tile breathes between two shares of its size.
struct Pulse {
    float small;
    float large;
    float seconds;  // each way
};

Pulse pulseAt(int column, int row) {
    if (column % 2 != row % 2) return {0.5f, 0.75f, 0.25f};
    return column % 2 == 0 ? Pulse{0.75f, 1, 0.3f} : Pulse{0.25f, 0.5f, 0.4f};
}

}  // namespace

bool BackgroundEffect::init(const std::string& texturePath) {
    Sprite::init();
    Texture* texture = nodehelper::loadtexture(texturePath);
    if (!texture) return true;

    SpriteBatch* tiles = SpriteBatch::createWithTexture(texture);
    addChild(tiles);

    const ColorRgb color = colorhelper::fromhex(0x455967)->deltargb(-100)->get3B();
    for (int column = 0; column < tilesAcross; ++column) {
        for (int row = 0; row < tilesAcross; ++row) {
            Sprite* tile = Sprite::createWithTexture(texture);
            nodehelper::set(tile)->stw(tileWidth)->color(color)->opacity(0.04f);
            nodehelper::set(tile)->pos({tileGap * column + firstTile, tileGap * row + firstTile})->add(tiles);

            const Pulse pulse = pulseAt(column, row);
            const float scale = tile->getScale();
            actionhelper::newaction()->forever()->sequence();
            actionhelper::helper()->scaleto(pulse.seconds, pulse.small * scale)->easesineinout();
            actionhelper::helper()
                ->scaleto(pulse.seconds, pulse.large * scale)
                ->easesineinout()
                ->end()
                ->end()
                ->run(tile);
        }
    }

    actionhelper::newaction()->forever()->rotateby(100, 360)->end()->run(this);
    return true;
}

}  // namespace pelkin
