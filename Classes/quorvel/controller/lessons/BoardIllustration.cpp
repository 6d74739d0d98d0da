/*
 * Builds a small board of grey cells and moves blocks over it for the pictures in messages.
 * getPlace turns cells into positions around the node's own origin, and both the cells and the
 * blocks go through it, so turning the node turns everything about the middle. A block's grid
 * position and its picture are set together in place, which runRound calls for each step of its
 * endless action.
 */
#include "quorvel/controller/lessons/BoardIllustration.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/board/block/SimpleGridJoinable.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

BoardIllustration* BoardIllustration::create(int side, const Points& holes) {
    auto* board = engine::autoreleased(new BoardIllustration);
    return board->init(side, holes) ? board : nullptr;
}

bool BoardIllustration::init(int side, const Points& holes) {
    if (!Node::init()) return false;
    // On a cell for an odd side, between cells for an even one: 7 gives 3, 4 gives 1.5. With 7,
    // cell (0, 0) is placed at (-54, -54).
    middle_ = static_cast<float>(side - 1) / 2;
    for (int i = 0; i < side * side; ++i) {
        // Column by column: with a side of 7, i = 9 is cell (1, 2).
        const Vec2 cell(static_cast<float>(i / side), static_cast<float>(i % side));
        if (std::find(holes.begin(), holes.end(), cell) != holes.end()) continue;
        muvex::spritehelper::newsprite("block_full_64.png")
            ->color(Block::getColorRGB(BlockColor::Gray))
            ->add(this)
            ->stw(CELL)
            ->pos(getPlace(cell));
    }
    return true;
}

Vec2 BoardIllustration::getPlace(const Vec2& cell) const { return (cell - Vec2(middle_, middle_)) * CELL; }

SimpleGridJoinable* BoardIllustration::addBlock(const Vec2& cell, const engine::ColorRgb& color) {
    auto* block = SimpleGridJoinable::create();
    block->init();
    nodehelper::set(block->getRenderTexture())->cascadeColor(false)->color(color)->stw(CELL)->zorder(5)->add(this);
    place(block, cell);
    // Keeps the block alive for runRound's steps, which capture a bare pointer.
    blocks_.pushBack(block);
    return block;
}

void BoardIllustration::place(SimpleGridJoinable* block, const Vec2& cell) {
    block->setGridPosition(cell);
    block->getRenderTexture()->setPosition(getPlace(cell));
}

void BoardIllustration::runRound(SimpleGridJoinable* block, int width, int height) {
    struct Side {
        float degrees;  // of the board meanwhile
        int steps;
        Vec2 way;
    };
    // The steps cancel out, for a width of 4 and a height of 2 as 4 right, 2 up, 4 left and 2
    // down, so the block ends each round where it began.
    const Side sides[] = {{180, width, {1, 0}}, {-90, height, {0, 1}}, {0, width, {-1, 0}}, {90, height, {0, -1}}};
    auto* action = actionhelper::newaction()->forever()->sequence();
    for (const Side& side : sides) {
        action->targeted(this)->rotateto(0.1f, side.degrees)->end();
        // The way is copied because sides is gone by the time the action runs.
        const auto step = [this, block, way = side.way] { place(block, block->getGridPosition() + way); };
        for (int i = 0; i < side.steps; ++i) action->func(step)->delay(0.2f);
    }
    action->end()->end()->run(block->getRenderTexture());
}

engine::ColorRgb BoardIllustration::getPieceColor() {
    const BlockSet* set = running::blockSet();
    // Red stands in while there is no set.
    return Block::getColorRGB(set ? set->getBlockSetColor() : BlockColor::Red);
}

void BoardIllustration::addText(engine::Node* content, const std::string& key, int fontSize, float y, int color) {
    muvex::labelhelper::color(engine::rgb(color));
    muvex::labelhelper::newlabel(fontSize, muvex::stringhelper::get("level", key))
        ->maxLineWidth(0.9f * content->getContentSize().width)
        ->add(content)
        ->pos({0, y});
}

}  // namespace quorvel
