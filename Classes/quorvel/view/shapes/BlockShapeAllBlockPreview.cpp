/*
 * Draws the shapes of a whole level at a scale that fits them into a small box. initDef must run
 * before setShape, since it works out the offset and scale that place and size each block. Each
 * setShape call adds its blocks to those already there.
 */
#include "quorvel/view/shapes/BlockShapeAllBlockPreview.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

void BlockShapeAllBlockPreview::initDef(BoardGameLevelDefinition* definition) {
    constexpr float BOX_SIZE = 70;
    // Starts beyond the cells of a board, so the first point replaces both corners.
    Vec2 low(1000, 1000);
    Vec2 high(-1000, -1000);
    for (const auto& stage : definition->getBoardStages()) {
        for (const Points* points : {&stage->points, &stage->vpoints}) {
            for (const Vec2& point : *points) {
                low = {std::min(low.x, point.x), std::min(low.y, point.y)};
                high = {std::max(high.x, point.x), std::max(high.y, point.y)};
            }
        }
    }
    // A level in a single line of cells has no extent across.
    const Vec2 extent(std::max(high.x - low.x, 1.0f), std::max(high.y - low.y, 1.0f));
    offset_ = {-(low.x + high.x) / 2, -(low.y + high.y) / 2};
    // Cells from (0, 0) to (4, 2) have a longer extent of 4 and an offset of (-2, -1). One cell
    // then takes 70 / 4 = 17.5 units, so block centres run from -35 to 35 across.
    scale_ = BOX_SIZE / (std::max(extent.x, extent.y) * Block::size);
}

void BlockShapeAllBlockPreview::setShape(const Points& points, const Points& secondPoints, BlockColor color) {
    const auto grow = [&](const Points& cells, EaseType ease) {
        for (const Vec2& cell : cells) {
            const Vec2 place = (offset_ + cell) * (Block::size * scale_);
            // Blocks start at scale 0, and the action below lets them grow to their size.
            spritehelper::newsprite("block_full_64.png")->color(Block::getColorRGB(color))->pos(place)->scale(0);
            Node* block = spritehelper::helper()->add(this)->get();
            actionhelper::newaction()->scaleto(1, scale_)->ease(ease)->run(block);
        }
    };
    grow(points, EaseType::BounceOut);
    grow(secondPoints, EaseType::BounceIn);
}

}  // namespace quorvel
