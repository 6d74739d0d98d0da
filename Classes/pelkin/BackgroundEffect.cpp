/*
 * Fills a sprite with a square grid of faint tiles, each pulsing by an endless action of its own,
 * and turns the whole sprite. The tiles come from one picture or from the frames of a sheet;
 * either way build gets a batch and a function that makes the tile for a row.
 */
#include "pelkin/BackgroundEffect.h"

#include "engine/base/Random.h"
#include "engine/scene/SpriteBatch.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace pelkin {

using namespace engine;
using namespace muvex;

namespace {

constexpr int TILES_ACROSS = 16;

// A tile breathes between two shares of its size.
struct Pulse {
    float small;
    float large;
    float seconds;  // each way
};

// Tiles whose column and row differ in parity get the middle pulse, so direct neighbours never
// pulse alike. Column 2, row 3 swings between 0.5 and 0.75, column 1, row 1 between 0.25 and 0.5.
Pulse pulseAt(int column, int row) {
    if (column % 2 != row % 2) return {0.5f, 0.75f, 0.25f};
    return column % 2 == 0 ? Pulse{0.75f, 1, 0.3f} : Pulse{0.25f, 0.5f, 0.4f};
}

}  // namespace

bool BackgroundEffect::init(const std::string& texturePath) {
    Sprite::init();
    // Without a texture the sprite stays empty, and init still returns true.
    if (Texture* texture = nodehelper::loadtexture(texturePath)) {
        build(SpriteBatch::createWithTexture(texture), [&](int) { return Sprite::createWithTexture(texture); });
    }
    return true;
}

void BackgroundEffect::buildMixed(Texture* sheet, const std::vector<std::string>& frames) {
    int first = 0;  // of a column; never that of the one before
    build(SpriteBatch::createWithTexture(sheet), [&](int row) {
        // build finishes a column before it begins the next, so row 0 marks a new one. After a 3,
        // another 3 becomes 5.
        if (row == 0) {
            const int drawn = uniformInt(1, 8);
            first = drawn == first ? drawn + 2 : drawn;
        }
        return Sprite::createWithSpriteFrameName(frames[(first + row) % frames.size()]);
    });
}

void BackgroundEffect::build(SpriteBatch* tiles, const std::function<Sprite*(int row)>& createTile) {
    addChild(tiles);
    const ColorRgb color = colorhelper::fromhex(0x455967)->deltargb(-100)->get3B();
    for (int column = 0; column < TILES_ACROSS; ++column) {
        for (int row = 0; row < TILES_ACROSS; ++row) {
            Sprite* tile = createTile(row);
            nodehelper::set(tile)->stw(grid_.tileWidth)->color(color)->opacity(0.04f)->add(tiles);
            // With the default grid the middles run from -576 to -576 + 15 * 90 = 774 on both
            // axes.
            tile->setPosition(grid_.gap * column + grid_.first, grid_.gap * row + grid_.first);

            const Pulse pulse = pulseAt(column, row);
            // The shares are taken of the scale the tile has at its set width, not of the
            // picture's own size.
            const float scale = tile->getScale();
            actionhelper::newaction()
                ->forever()
                ->sequence()
                ->scaleto(pulse.seconds, pulse.small * scale)
                ->easesineinout()
                ->scaleto(pulse.seconds, pulse.large * scale)
                ->easesineinout()
                ->end()
                ->end()
                ->run(tile);
        }
    }
    // One full turn takes 100 seconds.
    actionhelper::newaction()->forever()->rotateby(100, 360)->end()->run(this);
}

}  // namespace pelkin
