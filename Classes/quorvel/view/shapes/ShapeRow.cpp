/*
 * Turns the stages of a level into a row of shape nodes. The short create picks a layout by the
 * number of stages, and the long one makes the node and lets add fill it. There, the columns are
 * spread around the origin first, and then each stage gets two nodes in its column, the shadow and
 * the shape itself.
 */
#include "quorvel/view/shapes/ShapeRow.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/BlockShapeNode.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

#include <algorithm>
#include <iterator>

namespace quorvel {

using engine::Vec2;
using muvex::nodehelper;

namespace {

// By the number of shapes; more than these are as small as none.
constexpr ShapeRow::Layout LAYOUTS[] = {{35, 5}, {50, 10}, {50, 10}, {45, 10}, {40, 7.5f}};

}  // namespace

ShapeRow* ShapeRow::create(BoardGameLevelDefinition* level) {
    const std::size_t count = level ? level->getBoardStages().size() : 0;
    // The count is the index: three shapes take {45, 10}, while five or more fall back to entry 0,
    // {35, 5}.
    return create(level, LAYOUTS[count < std::size(LAYOUTS) ? count : 0]);
}

ShapeRow* ShapeRow::create(BoardGameLevelDefinition* level, const Layout& layout) {
    auto* row = engine::autoreleased(new ShapeRow);
    row->init();
    if (level) row->add(level, layout);
    return row;
}

void ShapeRow::add(BoardGameLevelDefinition* level, const Layout& layout) {
    const auto& stages = level->getBoardStages();
    std::vector<float> columns;
    muvex::positionhelper::getEvenDistributionAroundCenter(columns, layout.size, layout.gap,
                                                           static_cast<int>(stages.size()));
    for (std::size_t i = 0; i < stages.size(); ++i) {
        const auto place = [&](bool isShadow, const Vec2& offset) {
            auto* shape = BlockShapeNode::create(stages[i]->points, stages[i]->color, isShadow, true);
            const engine::Size size = shape->getContentSize();
            nodehelper::set(shape)
                ->scale(layout.size / std::max(size.width, size.height))
                ->rot(size.width > size.height ? 90 : 0)
                ->add(this)
                ->pos(offset + Vec2(columns[i], 0));
            return shape;
        };
        // The shadow is added before the shape, so that it lies behind it. Its colour and opacity
        // have to cascade to reach the blocks inside.
        auto* shadow = place(true, {1.5f, -1.5f});
        nodehelper::set(shadow)->cascadeCandO(true)->color(engine::ColorRgb::BLACK)->opacity(0.1f);
        place(false, {});
    }
}

}  // namespace quorvel
