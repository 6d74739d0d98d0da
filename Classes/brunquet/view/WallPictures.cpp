/*
 * Chooses a wall's picture by comparing its open neighbours with a table of edges, outer corners
 * and inner corners.
 */
#include "brunquet/view/WallPictures.h"

namespace brunquet::view {

namespace {

// A way in which a block may lie to the open cells round it.
struct BoardNodeOrientation {
    // These neighbours must be open. Those in neither mask must be closed.
    muvex::Pivot9x9BooleanMask open;
    // Corners beside an open side, which make no difference to the picture.
    muvex::Pivot9x9BooleanMask eitherWay;
    const char* image;
};

const BoardNodeOrientation ORIENTATIONS[] = {
    {{{1, 0}}, {{1, -1}, {1, 1}}, "block1x0.png"},
    {{{-1, 0}}, {{-1, -1}, {-1, 1}}, "block-1x0.png"},
    {{{0, 1}}, {{-1, 1}, {1, 1}}, "block0x1.png"},
    {{{0, -1}}, {{-1, -1}, {1, -1}}, "block0x-1.png"},
    {{{1, 1}}, {}, "block1x1.png"},
    {{{1, -1}}, {}, "block1x-1.png"},
    {{{-1, 1}}, {}, "block-1x1.png"},
    {{{-1, -1}}, {}, "block-1x-1.png"},
    {{{1, 0}, {1, 1}, {0, 1}}, {{1, -1}, {-1, 1}}, "block1x1-inverted.png"},
    {{{1, 0}, {1, -1}, {0, -1}}, {{1, 1}, {-1, -1}}, "block1x-1-inverted.png"},
    {{{-1, 0}, {-1, 1}, {0, 1}}, {{1, 1}, {-1, -1}}, "block-1x1-inverted.png"},
    {{{-1, 0}, {-1, -1}, {0, -1}}, {{1, -1}, {-1, 1}}, "block-1x-1-inverted.png"},
};

}  // namespace

std::string wallPictureFor(const muvex::Pivot9x9BooleanMask& openNeighbours) {
    for (const auto& [open, eitherWay, image] : ORIENTATIONS) {
        // The corners that don't matter are cleared before the comparison. With (1, 0) and (1, 1)
        // open, the first row drops (1, 1) and fits; with (1, 1) alone, only "block1x1.png" fits.
        // No two rows fit the same neighbours, so their order is free.
        if ((openNeighbours.getMaskValue() & ~eitherWay.getMaskValue()) == open.getMaskValue()) return image;
    }
    return "";
}

}  // namespace brunquet::view
