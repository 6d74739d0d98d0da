/*
 * Adds drawings to a shape of blocks: a dark edge with filled joints below, golden lines and a
 * white flash above. Each is worked out anew from where the blocks' pictures stand, in the shape's
 * own coordinates, so the blocks must be in place before the call. Only drawEdge replaces what it
 * drew earlier; the flash removes itself, and the gold stays and pulses.
 */
#include "brunquet/view/BlockTrim.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/board/block/BlockShapeNode.h"

#include <algorithm>
#include <numbers>

namespace brunquet::view {

using namespace engine;
using muvex::actionhelper;
using muvex::nodehelper;
using quorvel::Block;
using quorvel::BlockShapeNode;

namespace {

constexpr float EDGE = 3.5f, ROUNDNESS = 10;
constexpr int EDGE_Z = -1, TRIM_Z = 3;
const ColorRgbaF DARK(0x35 / 255.0f, 0x21 / 255.0f, 0x3F / 255.0f, 1);
const ColorRgbaF GOLD(1, 0xE2 / 255.0f, 0x7A / 255.0f, 1);

// Round a block, or round two that touch.
std::vector<Vec2> roundedBar(const Vec2& first, const Vec2& last, float half, float radius) {
    // Goes anticlockwise from the upper right corner, seven points to each, 28 in all. The sign of
    // the way to a corner also chooses the block it belongs to, so half must be greater than
    // radius. The blocks must be the same or in one row or column, since the bar fills all that
    // lies between them.
    constexpr int STEPS = 6;  // of a corner
    constexpr float QUARTER = std::numbers::pi_v<float> / 2;
    const Vec2 low(std::min(first.x, last.x), std::min(first.y, last.y));
    const Vec2 high(std::max(first.x, last.x), std::max(first.y, last.y));
    std::vector<Vec2> outline;
    for (int corner = 0; corner < 4; ++corner) {
        const Vec2 way = Vec2(half - radius, half - radius).rotated(QUARTER * float(corner));
        const Vec2 centre = Vec2(way.x > 0 ? high.x : low.x, way.y > 0 ? high.y : low.y) + way;
        for (int step = 0; step <= STEPS; ++step)
            outline.push_back(centre + Vec2::forAngle(QUARTER * (float(corner) + float(step) / STEPS)) * radius);
    }
    return outline;
}

std::vector<Vec2> middlesOf(const BlockShapeNode* shape) {
    std::vector<Vec2> middles;
    for (const auto& block : shape->getBlocks()) middles.push_back(block->getTopSprite()->getPosition());
    return middles;
}

DrawNode* addDrawing(BlockShapeNode* shape, const char* name, int zOrder) {
    auto* drawing = DrawNode::create();
    nodehelper::set(drawing)->name(name)->zorder(zOrder)->add(shape);
    return drawing;
}

}  // namespace

// Where two blocks touch, one bar lies below both, or edge and blocks would have a dent at each joint.
void drawEdge(BlockShapeNode* shape) {
    // The old drawings go first, or those of the smaller shape would stay beneath the new ones.
    constexpr float OVERLAP = 0.25f;  // of the blocks' pictures
    for (const char* before : {"edge", "joints"})
        if (Node* drawing = shape->getChildByName(before)) drawing->removeFromParent();
    DrawNode* edge = addDrawing(shape, "edge", EDGE_Z);
    const auto middles = middlesOf(shape);
    std::vector<std::pair<Vec2, Vec2>> bars;
    // Each block is also paired with itself, so a single one gets its bar too. Neighbours are one
    // block size apart and pass the limit of 1.1, while diagonal ones at 1.41 don't. Three blocks
    // in an L give five bars.
    for (std::size_t i = 0; i < middles.size(); ++i)
        for (std::size_t k = 0; k <= i; ++k)
            if (middles[i].distance(middles[k]) < Block::size * 1.1f) bars.emplace_back(middles[i], middles[k]);

    for (const auto& [first, last] : bars) {
        const auto outline = roundedBar(first, last, Block::size / 2 + EDGE, ROUNDNESS);
        edge->drawSolidPoly(outline, DARK);
        edge->softenEdge(outline, DARK);
    }
    // A drawing of its own, since soft edges lie above all that is drawn with them.
    DrawNode* joints = addDrawing(shape, "joints", EDGE_Z);
    // Takes the colour of the first block for all joints, so the shape must not be empty. The
    // smaller corner radius, 6.5 against 10, keeps the dark rim nearly as wide round the corners
    // as along the sides, about 3.25.
    const ColorRgbaF inside(shape->getBlocks().front()->getColorRgb(true));
    for (const auto& [first, last] : bars)
        joints->drawSolidPoly(roundedBar(first, last, Block::size / 2 + OVERLAP, ROUNDNESS - EDGE), inside);
}

// The bird hardly ever takes a shape from below.
void gildStickySides(BlockShapeNode* shape) {
    // The line's middle runs 3.5 inside the side and it reaches 2.5 to either hand, so a strip of
    // 1 stays free outside it.
    constexpr float INSET = 3.5f, HALF_LENGTH = 10, RADIUS = 2.5f;
    DrawNode* gold = addDrawing(shape, "gold", TRIM_Z);
    const auto middles = middlesOf(shape);
    for (const Vec2& middle : middles) {
        for (const Vec2& side : {Vec2(-1, 0), Vec2(1, 0), Vec2(0, 1)}) {
            // A side is covered when a block's middle is within 4 units of where a neighbour would
            // stand. Exact comparison could miss one through rounding.
            const auto isThere = [&](const Vec2& other) { return other.distance(middle + side * Block::size) < 4; };
            if (std::ranges::any_of(middles, isThere)) continue;
            // For the right side this is an upright line, from 10 below the block's middle to 10
            // above it.
            const Vec2 line = middle + side * (Block::size / 2 - INSET), along = side.perpendicular() * HALF_LENGTH;
            gold->drawSegment(line - along, line + along, RADIUS, GOLD);
        }
    }
    // Fades to about half and back in half a second, for as long as the drawing is there.
    auto* beat = actionhelper::newaction()->forever()->sequence();
    beat->fadeto(0.25f, 130)->easesineinout()->fadeto(0.25f, 255)->easesineinout()->end()->end()->run(gold);
}

void flashNewest(BlockShapeNode* shape, std::size_t blocks) {
    DrawNode* flash = addDrawing(shape, "flash", TRIM_Z);
    const auto middles = middlesOf(shape);
    // Counts on new blocks standing at the end of the list: of five blocks with two new ones it
    // starts at index 3. The smaller of the two numbers is taken because the index is unsigned and
    // would wrap round if more were asked for than there are.
    for (std::size_t i = middles.size() - std::min(blocks, middles.size()); i < middles.size(); ++i)
        flash->drawSolidPoly(roundedBar(middles[i], middles[i], Block::size / 2, ROUNDNESS - EDGE),
                             ColorRgbaF(1, 1, 1, 1));
    actionhelper::newaction()->sequence()->fadeout(0.2f)->removeself()->end()->run(flash);
}

}  // namespace brunquet::view
