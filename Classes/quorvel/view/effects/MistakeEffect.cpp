/*
 * show() is the way in: it calls point() at once, or for NoSolution after the board has stopped
 * turning, and point() picks the blocks, cells or spikes to animate for each reason. The
 * animations end by themselves. raiseBoardAbove() is a separate step that only measures. It and
 * point() leave their results in the scene's boardRise and blockRecoil.
 */
#include "quorvel/view/effects/MistakeEffect.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/shapes/BlockShapePreview.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int ABOVE_BLOCKS = 100;
constexpr float SETTLING = 0.1f;  // until a board that is to turn has begun to
constexpr float JOLT = 0.06f;
// One blink in seconds, so BLINKS of them last 3.5 seconds.
constexpr float BLINK = 0.35f;
constexpr int BLINKS = 10;           // so that they go on while the box is read
constexpr float GAP_ABOVE_BOX = 10;  // units

void markCell(const Vec2& cell) {
    auto* mark = muvex::spritehelper::newsprite("blockFrame.png")->getsprite();
    nodehelper::set(mark)->stw(Block::size + 6)->opacity(0)->pos(Block::middleOf(cell));
    nodehelper::helper()->zorder(ABOVE_BLOCKS)->add(running::board());
    auto* blinks = actionhelper::newaction()->sequence()->repeat(BLINKS)->sequence();
    // The three parts add up to one BLINK. The mark starts transparent, and it removes itself
    // after the last one.
    blinks->fadein(0.25f * BLINK)->delay(0.5f * BLINK)->fadeout(0.25f * BLINK)->end()->end()->removeself()->end();
    blinks->run(mark);
}

void swell(engine::Node* node, float by, int times) {
    // The present scale is the one to come back to, on each axis, so a node that isn't at scale 1
    // keeps its size in the end.
    const float x = node->getScaleX(), y = node->getScaleY();
    auto* action = actionhelper::newaction()->repeat(times)->sequence();
    action->scaleto(BLINK / 2, by * x, by * y)->scaleto(BLINK / 2, x, y)->end()->end()->run(node);
}

void shakeHead(Block* block) {
    auto* display = dynamic_cast<DisplayBlock*>(block);
    if (!display) return;
    constexpr float DEGREES = 6;
    auto* action = actionhelper::newaction()->repeat(BLINKS)->sequence()->rotateby(0.05f, DEGREES);
    // The turns are 6, -12, 12 and -6 degrees, which add up to 0, so the block ends each round as
    // it began.
    action->rotateby(0.1f, -2 * DEGREES)->rotateby(0.1f, 2 * DEGREES)->rotateby(0.05f, -DEGREES)->delay(BLINK / 2);
    action->end()->end()->run(display->getTopSprite());
}

BlockList looseBlocks() {
    BlockList loose;
    for (const auto& block : running::mode()->getSpawnedBlocks()) loose.push_back(block.get());
    return loose;
}

bool isSpikeAt(const Vec2& cell) {
    const auto& spikes = running::board()->getSpikeBlocks();
    return std::any_of(spikes.begin(), spikes.end(),
                       [&](const auto& spike) { return spike->getGridPosition() == cell; });
}

// A set that has fallen onto spikes hides them. This is the way back to where it lay before them, in cells.
Vec2 wayBack(const BlockSet* set) {
    const auto liesOnSpikes = [set](const Vec2& by) {
        const BlockList& blocks = set->getBlocks();
        return std::any_of(blocks.begin(), blocks.end(),
                           [&](const Block* block) { return isSpikeAt(block->getGridPosition() + by); });
    };
    // A set that isn't on spikes needs no way back.
    if (!liesOnSpikes({})) return {};
    const Vec2 up = BoardMath::rotateTo(set->getDirection(), {0, 1});
    // Straight back is tried first, then the two sides. With up at (0, 1) these are (1, 0) and
    // (-1, 0).
    for (const Vec2& step : {up, Vec2(up.y, -up.x), Vec2(-up.y, up.x)}) {
        if (!liesOnSpikes(step)) return step;
    }
    // Spikes on all three sides leave the set where it is.
    return {};
}

// Those that the set ran into; at first the ones below it.
std::vector<engine::Sprite*> spikesAround(const BlockSet* set) {
    std::vector<engine::Sprite*> found;
    const Vec2 ahead = BoardMath::rotateTo(set->getDirection(), {0, -1});
    // The set's own cells come first, then those ahead, behind and at the sides. The first step
    // that finds spikes ends the search, so farther ones don't swell as well. Within one step no
    // two blocks reach the same cell, so no spike is listed twice.
    for (const Vec2& step : {Vec2(), ahead, -ahead, Vec2(ahead.y, -ahead.x), Vec2(-ahead.y, ahead.x)}) {
        for (const Block* block : set->getBlocks()) {
            const Vec2 cell = block->getGridPosition() + step;
            const BlockGridCell* there = isSpikeAt(cell) ? running::board()->getBlockCellAt(cell) : nullptr;
            if (there && there->getSprite()) found.push_back(there->getSprite());
        }
        if (!found.empty()) break;
    }
    return found;
}

Points cellsToBlame(GameOverReason reason, BlockSet* set) {
    // Here the set's cells are held against the shape it should have filled; for any other reason
    // the blocks that aren't regular are to blame.
    if (reason == GameOverReason::NoMatch) {
        return GameBoardManager::getCellsOutside(running::mode()->getShapePointsForBlockSet(set),
                                                 cellsOf(set->getBlocks()));
    }
    Points foreign;  // the set took the colour of these blocks, but they still aren't its own
    for (const Block* block : set->getBlocks()) {
        if (block->getType() != BlockType::Regular) foreign.push_back(block->getGridPosition());
    }
    return foreign;
}

}  // namespace

void MistakeEffect::show(GameOverReason reason) {
    if (reason != GameOverReason::NoSolution) return point(reason);

    // It is found out while the board still turns.
    auto* waiting = engine::Node::create();
    // An empty node in the scene carries the repeated check, as there is no effect object to run
    // it on.
    nodehelper::set(waiting)->add(running::scene());
    const auto look = [waiting, reason] {
        // The delay comes before each look, so a turn that is just due has 0.1 seconds to begin.
        // While the board turns, the loop goes on.
        if (running::scene()->isBoardCurrentlyRotating()) return;
        // The running action belongs to the node, so this keeps the node alive past its removal
        // until point() is done.
        const engine::RefPtr<engine::Node> alive(waiting);
        waiting->removeFromParent();
        if (running::board()) point(reason);
    };
    actionhelper::newaction()->forever()->sequence()->delay(SETTLING)->func(look)->end()->end()->run(waiting);
}

void MistakeEffect::point(GameOverReason reason) {
    BlockSet* set = running::blockSet();
    // Without a set nothing is shown, not even for NoSolution, which doesn't use it.
    if (!set) return;
    switch (reason) {
        case GameOverReason::NoMatch:
        case GameOverReason::WrongColor:
            running::scene()->nudgeBlocks({0, -2.7f}, JOLT);
            for (const Vec2& cell : cellsToBlame(reason, set)) markCell(cell);
            swell(running::scene()->getBlockShapePreview(), 1.12f, BLINKS);
            break;
        case GameOverReason::Spikes:
            running::scene()->nudgeBlocks({0, 5.3f}, JOLT);
            // In cells, and zero if the set hides no spikes.
            running::scene()->blockRecoil = wayBack(set);
            for (engine::Sprite* spike : spikesAround(set)) swell(spike, 1.25f, BLINKS);
            break;
        case GameOverReason::NoSolution:
            for (Block* block : looseBlocks()) shakeHead(block);
            break;
        case GameOverReason::NoMoves:
            for (Block* block : set->getBlocks()) shakeHead(block);
            break;
    }
}

void MistakeEffect::raiseBoardAbove(float boxTop) {
    MainGameBoard* board = running::board();
    const BlockSet* set = running::blockSet();
    if (!board || !set) return;
    // As they will be drawn when the board has turned: a set that has stopped has forgotten which way it fell.
    const float rotation = board->getRotation();
    board->setRotation(running::scene()->getTargetRotation());
    // Starting from the line to clear keeps the rise from going below 0. With boxTop 200 the line
    // is 210: a lowest edge at 150 gives a rise of 60, one at 300 gives 0.
    float lowest = boxTop + GAP_ABOVE_BOX;
    for (Block* block : set->getBlocks()) {
        auto* display = dynamic_cast<DisplayBlock*>(block);
        if (!display) continue;
        // Brought into the scene's space, to be compared with boxTop.
        const Vec2 middle = running::scene()->convertToNodeSpace(board->convertToWorldSpace(display->getPosition()));
        // From the block's middle down to its edge, at the board's scale.
        lowest = std::min(lowest, middle.y - Block::size / 2 * board->getScaleY());
    }
    // The turn was only for measuring and is undone before returning.
    board->setRotation(rotation);
    running::scene()->boardRise = boxTop + GAP_ABOVE_BOX - lowest;
}

}  // namespace quorvel
