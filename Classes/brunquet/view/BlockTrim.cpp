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

std::vector<Vec2> roundedSquare(const Vec2& middle, float half, float radius) {
    constexpr int STEPS = 6;  // of a corner
    constexpr float QUARTER = std::numbers::pi_v<float> / 2;
    std::vector<Vec2> outline;
    for (int corner = 0; corner < 4; ++corner) {
        const Vec2 centre = middle + Vec2(half - radius, half - radius).rotated(QUARTER * float(corner));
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

// Each block has its edge, and the blocks beside it cover what lies between them.
void drawEdge(BlockShapeNode* shape) {
    if (Node* before = shape->getChildByName("edge")) before->removeFromParent();
    DrawNode* edge = addDrawing(shape, "edge", EDGE_Z);
    const auto middles = middlesOf(shape);
    for (const Vec2& middle : middles) {
        const auto outline = roundedSquare(middle, Block::size / 2 + EDGE, ROUNDNESS);
        edge->drawSolidPoly(outline, DARK);
        edge->softenEdge(outline, DARK);
    }
    const ColorRgbaF inside(shape->getBlocks().front()->getColorRgb(true));
    constexpr float LONG = Block::size / 2 - 0.25f, SHORT = 7;
    for (std::size_t i = 0; i < middles.size(); ++i) {
        for (std::size_t k = 0; k < i; ++k) {
            const Vec2 way = middles[i] - middles[k], between = middles[i].midpoint(middles[k]);
            if (way.length() > Block::size * 1.1f) continue;
            const Vec2 half = std::abs(way.x) > std::abs(way.y) ? Vec2(SHORT, LONG) : Vec2(LONG, SHORT);
            edge->drawSolidRect(between - half, between + half, inside);
        }
    }
}

// The bird hardly ever takes a shape from below.
void gildStickySides(BlockShapeNode* shape) {
    constexpr float INSET = 3.5f, HALF_LENGTH = 10, RADIUS = 2.5f;
    DrawNode* gold = addDrawing(shape, "gold", TRIM_Z);
    const auto middles = middlesOf(shape);
    for (const Vec2& middle : middles) {
        for (const Vec2& side : {Vec2(-1, 0), Vec2(1, 0), Vec2(0, 1)}) {
            const auto isThere = [&](const Vec2& other) { return other.distance(middle + side * Block::size) < 4; };
            if (std::ranges::any_of(middles, isThere)) continue;
            const Vec2 line = middle + side * (Block::size / 2 - INSET), along = side.perpendicular() * HALF_LENGTH;
            gold->drawSegment(line - along, line + along, RADIUS, GOLD);
        }
    }
    auto* beat = actionhelper::newaction()->forever()->sequence();
    beat->fadeto(0.25f, 130)->easesineinout()->fadeto(0.25f, 255)->easesineinout()->end()->end()->run(gold);
}

void flashNewest(BlockShapeNode* shape, std::size_t blocks) {
    DrawNode* flash = addDrawing(shape, "flash", TRIM_Z);
    const auto middles = middlesOf(shape);
    for (std::size_t i = middles.size() - std::min(blocks, middles.size()); i < middles.size(); ++i)
        flash->drawSolidPoly(roundedSquare(middles[i], Block::size / 2, ROUNDNESS - EDGE), ColorRgbaF(1, 1, 1, 1));
    actionhelper::newaction()->sequence()->fadeout(0.2f)->removeself()->end()->run(flash);
}

}  // namespace brunquet::view
