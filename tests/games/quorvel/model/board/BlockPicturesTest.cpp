/*
 * Draws blocks on the stage and compares the picture of the run with the stored ones,
 * "joined-blocks" and "board". The first test joins blocks in three ways: as whole shapes, as a
 * shape that grows later, and cell by cell through a joining context. The second shows a full
 * board with lying blocks and a set that has come in.
 */
#include "quorvel/model/board/block/BlockShapeNode.h"
#include "quorvel/model/board/block/GridJoinable.h"
#include "quorvel/model/board/block/SimpleGridJoinable.h"
#include "quorvel/model/color/Palette.h"
#include "tests/Picture.h"
#include "tests/games/quorvel/model/board/BoardOnStage.h"

namespace quorvel {
namespace {

using BlockPictures = BoardOnStage;

TEST_F(BlockPictures, JoinIntoShapesWithoutSeams) {
    Palette::setActive(engine::autoreleased(new Palette));  // a test before this one may have left a theme
    const Points square = {{0, 0}, {1, 0}, {0, 1}, {1, 1}}, corner = {{0, 0}, {0, 1}, {0, 2}, {1, 0}};
    float y = 360;
    // The upper pair of shapes, at y 360, is made without a render texture and the lower pair, at
    // 200, with one.
    for (bool renderTexture : {false, true}) {
        float x = 90;
        for (const Points& points : {square, corner}) {
            auto* shape = BlockShapeNode::create(points, BlockColor::Orange, renderTexture, false);
            shape->setPosition(x, y);
            scene->addChild(shape);
            x += 130;
        }
        y -= 160;
    }
    auto* growing = BlockShapeNode::create({{0, 0}, {1, 0}, {2, 0}}, BlockColor::Cyan, false, false);
    growing->setPosition(160, 60);
    growing->setRotation(90);
    scene->addChild(growing);
    // The point is added after the shape was made and turned, so the new block has to join a
    // finished shape.
    growing->addPoints({{-1, 1}});

    auto* marks = engine::Node::create();
    marks->setPosition(210, 30);
    scene->addChild(marks);
    auto* context = GridJoinableJoiningContext::create(false);
    std::vector<engine::RefPtr<SimpleGridJoinable>> cells;
    for (const engine::Vec2& place : Points{{0, 0}, {1, 0}, {1, 1}}) {
        auto& cell = cells.emplace_back(SimpleGridJoinable::create());
        cell->setGridPosition(place);
        cell->init();
        marks->addChild(cell->getRenderTexture());
        // The new cell is already in the list, so it is tried with itself as well as with those
        // before it: 1 + 2 + 3 tries for three cells.
        for (const auto& other : cells) GridJoinable::tryJoin(cell, other, context);
    }
    context->finish();
    expectPicture(run.picture(), "joined-blocks");
}

TEST_F(BlockPictures, LieOnABoardOfPaleCells) {
    board->setContentSize(engine::Size(12, 12) * Block::size);
    board->setAnchorPoint({0.5f, 0.5f});
    board->setScale(0.83f);
    board->setPosition(160, 240);
    board->getGrid()->initCellSprites(board);
    lay(3, 5);
    lay(3, 6);
    lay(8, 2);
    lay(9, 2);
    lay(9, 3);
    // Gathered before the set comes in, so that its blocks are not joined to the lying ones. Gray
    // blocks are left out.
    BlockList loose;
    for (const auto& block : board->getBlocks()) {
        if (!block->isGray()) loose.push_back(block);
    }
    DisplayBlock::joinBlocks(loose, loose, false);
    BlockSet* set = enter({{0, 0}, {1, 0}, {2, 0}, {0, 1}, {1, 1}}, 1);
    for (Block* block : set->getBlocks()) {
        block->addSelf(board, true);
        block->updatePosition();
    }
    board->transitionGameIn();
    run.frames(60);
    expectPicture(run.picture(), "board");
}

}  // namespace
}  // namespace quorvel
