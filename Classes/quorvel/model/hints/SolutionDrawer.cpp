/*
 * Turns a solution into marks on the board. draw walks the states from the last entry back to the
 * first and hands each neighbouring pair to drawState, which may add an arrow, the dots of a drop
 * and the dots of the way ahead. Each of these becomes a drawing in drawings_ and moves step_ on,
 * so that later marks appear later. At the end the cells under the set are cleared, and the
 * drawings that still have something to show are linked into a chain and returned.
 */
#include "quorvel/model/hints/SolutionDrawer.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/hints/DotPathSolutionDrawing.h"
#include "quorvel/model/hints/RotationSolutionDrawing.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using Action = BlockSolver::AdvancedByAction;

namespace {

// Only moves that leave at least one mark count towards this.
constexpr int MOVES_SHOWN = 3;
constexpr float STEP = 0.2f;  // seconds
constexpr int ARROW_STEPS = 3;

}  // namespace

SolutionDrawer::Drawings SolutionDrawer::draw(MainGameBoard* board, const BoardSolutionSummary* summary) {
    drawings_.clear();
    step_ = 0;
    board_ = board;
    if (!board || !board->isUpdateEnabled() || !board->getCurrentBlockSet()) return {};

    // The summary begins with the last state. Sets that follow this one aren't here yet.
    const auto& states = summary->getStates();
    // Turns the order round: with 5 states, 0 reads index 4 and 1 reads index 3. Null past the
    // end, for a state of another kind, and for one that belongs to another set than the first.
    const auto stateAt = [&](std::size_t i) -> const ExtendedBlockSetState* {
        if (i >= states.size()) return nullptr;
        const auto* state = dynamic_cast<const ExtendedBlockSetState*>(states[states.size() - 1 - i]);
        return state && state->getBlockSet() == states.back()->getBlockSet() ? state : nullptr;
    };
    int shown = 0;
    for (std::size_t i = 1; i < states.size() && shown < MOVES_SHOWN; ++i) {
        const std::size_t before = drawings_.size();
        drawState(stateAt(i - 1), stateAt(i), stateAt(i + 1));
        shown += drawings_.size() > before;
    }

    // Only then are they chained: a drawing that loses all its dots here must not take the earlier ones along.
    for (const Block* block : board->getCurrentBlockSet()->getBlocks()) {
        BlockGridCell* cell = board->getBlockCellAt(block->getGridPosition());
        if (cell) cell->removeCollectible();
    }
    Drawings chain;
    for (const auto& drawing : drawings_) {
        if (drawing->isEmpty()) continue;
        if (!chain.empty()) SolutionDrawing::connect(chain.back(), drawing);
        chain.pushBack(drawing);
    }
    drawings_.clear();
    return chain;
}

void SolutionDrawer::drawState(const ExtendedBlockSetState* from, const ExtendedBlockSetState* to,
                               const ExtendedBlockSetState* next) {
    if (!from || !to) return;
    // The turn comes first because an arrow moves step_ on by 3, so the dots of the same move
    // start 0.6 seconds later than they would without it.
    drawTurn(from->getParameters().direction, to->getParameters().direction);
    if (BlockSolver::isDrop(to->action)) drawDrop(from, to->action == Action::DropUp);
    if (next) drawPath(to, next);
}

void SolutionDrawer::drawTurn(BlockDirection from, BlockDirection to) {
    engine::Node* arrow = createAndAnimateHintRotation(from, to, step_);
    if (!arrow) return;
    auto* drawing = engine::autoreleased(new RotationSolutionDrawing);
    drawing->init(arrow);
    drawings_.pushBack(drawing);
    step_ += ARROW_STEPS;
}

// Two rows that fade away below the set, or above it.
void SolutionDrawer::drawDrop(const ExtendedBlockSetState* from, bool up) {
    const Vec2 way = BoardMath::rotateTo(from->getParameters().direction, {0, up ? 1.0f : -1.0f});
    Dots dots;
    for (const Vec2& cell : from->getPositions()) addDot(dots, cell + way, 0.5f, step_, way);
    const std::size_t near = dots.size();
    for (const Vec2& cell : from->getPositions()) addDot(dots, cell + way * 2, 0.25f, step_ + 1, way);
    // The far row may get no dots at all. With 3 near dots and 3 far ones the size is 6, above 3,
    // so the drop takes 2 steps; with the near ones alone it takes 1.
    addDrawing(dots, dots.size() > near ? 2 : 1);
}

void SolutionDrawer::drawPath(const ExtendedBlockSetState* from, const ExtendedBlockSetState* to) {
    if (from->getPositions().empty() || to->getPositions().empty()) return;
    // Measured between the first cells of both states; when that cell stays put there is no way to
    // show.
    const Vec2 way = to->getPositions()[0] - from->getPositions()[0];
    if (way == Vec2()) return;
    Dots dots;
    for (const Vec2& cell : from->getPositions()) {
        const int x = static_cast<int>(cell.x), y = static_cast<int>(cell.y);
        // Cells that hold a block get no dot. The direction is cut to length 1, so a way of (0,
        // -3) nudges a dot no further than (0, -1).
        if (!board_->getBlockInRange(x, y)) addDot(dots, cell, 1, step_, way.normalized());
    }
    addDrawing(dots, 1);
}

void SolutionDrawer::addDrawing(const Dots& dots, int steps) {
    // No dots means no drawing and no extra delay for what follows.
    if (dots.empty()) return;
    auto* drawing = engine::autoreleased(new DotPathSolutionDrawing);
    drawing->init(dots);
    drawings_.pushBack(drawing);
    step_ += steps;
}

void SolutionDrawer::addDot(Dots& dots, const Vec2& place, float opacity, int step, const Vec2& way) {
    BlockGridCell* cell = board_->getBlockCellAt(place);
    if (!cell) return;
    BoardCollectible* dot = reuse_ ? cell->getOrCreateCollectible(nullptr) : cell->createCollectible(nullptr);
    // A dot that is already in the list isn't styled or animated a second time.
    if (!dot || dots.contains(dot)) return;
    dots.pushBack(dot);
    nodehelper::set(dot)->color(Block::getColorRGB(board_->currentColor()))->opacity(opacity);
    animateHintPathDot(dot, step, way);
}

// It pops up, and then beats time in the direction of the move.
void SolutionDrawer::animateHintPathDot(engine::Node* dot, int step, const Vec2& way) {
    const float scale = nodehelper::getscaleforwidth(dot, BoardCollectible::WIDTH);
    // A reused dot may still be beating for another hint, so its actions stop before it is placed
    // and scaled.
    nodehelper::set(dot)->stopallactions()->center(dot->getParent())->visible(true)->scale(animate_ ? 0 : scale);
    if (!animate_) return;

    // The dot is pushed and pulled back by the same 15% of a block, so it doesn't drift. One beat
    // lasts 0.5 + 0.1 + 0.75 = 1.35 seconds.
    const auto beat = [dot, scale, nudge = way * Block::size * 0.15f] {
        auto* action = actionhelper::newaction()->forever()->sequence()->delay(0.5f);
        action->spawn()->scaleto(0.1f, scale * 1.25f)->moveby(0.1f, nudge)->end();
        action->spawn()->scaleto(0.75f, scale)->easebackout()->moveby(0.75f, -nudge)->end();
        action->end()->end()->run(dot);
    };
    // A dot of step 4 stays hidden for 4 * 0.2 = 0.8 seconds, then grows to its size and goes over
    // to the beat.
    auto* action = actionhelper::newaction()->sequence()->hide()->delay(static_cast<float>(step) * STEP)->show();
    action->scaleto(0.5f, scale)->easeelasticout()->func(beat)->end()->run(dot);
}

engine::Node* SolutionDrawer::createAndAnimateHintRotation(BlockDirection from, BlockDirection to, int step) {
    const int turn = BoardMath::getTurnDelta(from, to);
    // Only a delta of 1 or -1 gets an arrow. Otherwise the result is null, and drawTurn leaves
    // step_ as it is.
    if (!animate_ || (turn != 1 && turn != -1)) return nullptr;

    const Vec2 corner = BoardMath::getCornerBetween(from, to);
    const engine::Size size = board_->getContentSize();
    auto* arrow = muvex::spritehelper::newsprite("rotationArrow.png")->getsprite();
    arrow->setFlippedX(turn == 1);
    // A corner component of 1 lands at 0.5 + 0.4 = 0.9 of the board's size, and -1 at 0.1.
    nodehelper::set(arrow)
        ->color(Block::getColorRGB(board_->currentColor()))
        ->stw(25)
        ->opacity(0)
        ->pos({size.width * (0.5f + corner.x * 0.4f), size.height * (0.5f + corner.y * 0.4f)})
        ->zorder(100)
        ->add(board_);

    // Two turns of 180 degrees make a full circle, so each round starts at the same angle. A round
    // lasts 0.65 + 0.2 + 0.5 = 1.35 seconds, as long as a dot's beat.
    const auto turnAgainAndAgain = [arrow, angle = static_cast<float>(turn) * 180] {
        auto* action = actionhelper::newaction()->forever()->sequence()->delay(0.65f);
        action->spawn()->rotateby(0.2f, angle)->easesinein()->fadein(0.1f)->end();
        action->spawn()->fadeout(0.5f)->rotateby(0.5f, angle)->easesineout()->end();
        action->end()->end()->run(arrow);
    };
    // The extra half second is what a dot takes to pop up: at step 3 either would start its loop
    // after 0.6 + 0.5 = 1.1 seconds.
    const float wait = static_cast<float>(step) * STEP + 0.5f;
    actionhelper::newaction()->sequence()->delay(wait)->func(turnAgainAndAgain)->end()->run(arrow);
    return arrow;
}

}  // namespace quorvel
