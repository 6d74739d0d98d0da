/*
 * Turns the first moves of a solution into marks on the board: dots where blocks pass or drop, and
 * arrows where the direction changes. `draw` walks the states from the start of the solution and
 * hands neighbouring ones to `drawState`, which adds linked drawings. `step_` is the clock they
 * share: each mark waits for its step, and each part of a move pushes the clock on, so that the
 * marks appear in playing order. `board_`, `step_` and `drawings_` are set afresh by each `draw`.
 */
#include "quorvel/model/modes/SolutionDrawer.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using Action = BlockSolver::AdvancedByAction;

namespace {

constexpr int MOVES_SHOWN = 3;
constexpr float STEP = 0.2f;  // seconds
constexpr int ARROW_STEPS = 3;

}  // namespace

SolutionDrawer::Drawings SolutionDrawer::draw(MainGameBoard* board, const BoardSolutionSummary* summary) {
    drawings_.clear();
    step_ = 0;
    board_ = board;
    if (!board || !board->isUpdateEnabled() || !board->getCurrentBlockSet()) return {};

    // The summary begins with the last state.
    const auto& states = summary->getStates();
    // Counts from the start of the solution: of four states, 0 gives `states[3]` and 3 gives
    // `states[0]`. Past the end it gives null, which `drawState` accepts.
    const auto stateAt = [&](std::size_t i) {
        return i < states.size() ? dynamic_cast<ExtendedBlockSetState*>(states[states.size() - 1 - i]) : nullptr;
    };
    int shown = 0;
    for (std::size_t i = 1; i < states.size() && shown < MOVES_SHOWN; ++i) {
        const std::size_t before = drawings_.size();
        drawState(stateAt(i - 1), stateAt(i), stateAt(i + 1));
        // Counts states that added a drawing, not the drawings: a turn, a drop and a path in one
        // state count once, and a state without marks costs nothing.
        shown += drawings_.size() > before;
    }

    // The set already covers these cells, so they keep no marks.
    for (const Block* block : board->getCurrentBlockSet()->getBlocks()) {
        BlockGridCell* cell = board->getBlockCellAt(block->getColumn(), block->getRow());
        if (cell) cell->removeCollectible();
    }
    Drawings drawn;
    for (const auto& drawing : drawings_) {
        // Drawings without marks are left out of the result, but a later drawing still holds them
        // as its predecessor, so the chain to earlier moves stays whole.
        if (!drawing->isEmpty()) drawn.pushBack(drawing);
    }
    drawings_.clear();
    return drawn;
}

void SolutionDrawer::drawState(const ExtendedBlockSetState* from, const ExtendedBlockSetState* to,
                               const ExtendedBlockSetState* next) {
    if (!from || !to) return;
    const BlockDirection direction = from->getParameters().direction;
    drawArrow(direction, to->getParameters().direction);

    // The drop is marked from where the set was before it: one cell on at half opacity, two cells
    // on at a quarter and a step later.
    if (to->action == Action::DropDown) {
        const Vec2 way = BoardMath::rotateTo(direction, {0, -1});
        SolutionDrawing* drops = addDrawing();
        bool far = false;
        for (const Vec2& cell : from->getPositions()) {
            addDot(drops, cell + way, 0.5f, step_, way);
            // `|=` calls `addDot` even when `far` is already true; with `||` the remaining dots of
            // the second row would be missing.
            far |= addDot(drops, cell + way * 2, 0.25f, step_ + 1, way);
        }
        // If the second row got no new dot, its step is not spent: from 3 the clock goes to 4
        // instead of 5.
        step_ += far ? 2 : 1;
    }

    if (!next || next->getPositions().empty() || to->getPositions().empty()) return;
    // One cell stands for the whole set, so both states must list their cells in the same order.
    const Vec2 way = next->getPositions()[0] - to->getPositions()[0];
    if (way == Vec2()) return;
    SolutionDrawing* path = addDrawing();
    for (const Vec2& cell : to->getPositions()) {
        const int x = static_cast<int>(cell.x), y = static_cast<int>(cell.y);
        // The dots mark the cells that the set leaves, not those it reaches. Normalizing keeps the
        // nudge equally long for any distance: (0, -3) becomes (0, -1).
        if (!board_->getBlockInRange(x, y)) addDot(path, cell, 1, step_, way.normalized());
    }
    ++step_;
}

SolutionDrawing* SolutionDrawer::addDrawing() {
    drawings_.pushBack(SolutionDrawing::create(drawings_.empty() ? nullptr : drawings_.back()));
    return drawings_.back();
}

bool SolutionDrawer::addDot(SolutionDrawing* drawing, const Vec2& place, float opacity, int step, const Vec2& way) {
    BlockGridCell* cell = board_->getBlockCellAt(static_cast<int>(place.x), static_cast<int>(place.y));
    if (!cell) return false;
    // Has to be read before the next call, after which a new dot couldn't be told from an old one.
    // An old one stays with its drawing and keeps its look.
    const bool found = cell->getCollectible();
    BoardCollectible* dot = reuse_ ? cell->getOrCreateCollectible(drawing) : cell->createCollectible(drawing);
    if (!dot || found) return false;
    drawing->addDot(dot);
    nodehelper::set(dot)->color(Block::getColorRGB(board_->currentColor()))->opacity(opacity);
    animateHintPathDot(dot, step, way);
    return true;
}

// It pops up, and then beats time in the direction of the move.
void SolutionDrawer::animateHintPathDot(engine::Node* dot, int step, const Vec2& way) {
    if (!animate_) return;
    dot->stopAllActions();
    const float scale = nodehelper::getscaleforwidth(dot, BoardCollectible::WIDTH);
    dot->setScale(0);

    // Runs after this function has returned, hence the copies. The nudge is taken back in full, so
    // the dot doesn't drift however often it beats.
    const auto beat = [dot, scale, nudge = way * Block::size * 0.15f] {
        auto* action = actionhelper::newaction()->forever()->sequence()->delay(0.5f);
        action->spawn()->scaleto(0.1f, scale * 1.25f)->moveby(0.1f, nudge)->end();
        action->spawn()->scaleto(0.75f, scale)->moveby(0.75f, -nudge)->end()->easebackout();
        action->end()->end()->run(dot);
    };
    // Step 4, for example, waits 4 * 0.2 = 0.8 seconds. The endless beat is started by a call, as
    // the last part of this sequence.
    auto* action = actionhelper::newaction()->sequence()->hide()->delay(static_cast<float>(step) * STEP)->show();
    action->scaleto(0.5f, scale)->easeelasticout()->func(beat)->end()->run(dot);
}

void SolutionDrawer::drawArrow(BlockDirection from, BlockDirection to) {
    const int turn = BoardMath::getTurnDelta(from, to);
    // Only quarter turns get an arrow. It starts invisible and only its action fades it in, so
    // without animation there is none.
    if (!animate_ || (turn != 1 && turn != -1)) return;

    const Vec2 corner = BoardMath::getCornerBetween(from, to);
    const engine::Size size = board_->getContentSize();
    auto* arrow = muvex::spritehelper::newsprite("rotationArrow.png")->getsprite();
    arrow->setFlippedX(turn == 1);
    nodehelper::set(arrow)
        ->color(Block::getColorRGB(board_->currentColor()))
        ->stw(25)
        ->opacity(0)
        ->pos({size.width * (0.5f + corner.x * 0.4f), size.height * (0.5f + corner.y * 0.4f)})
        ->zorder(100)
        ->add(board_);
    addDrawing()->setArrow(arrow);

    // Two half turns make a full one, so each round starts from the same angle.
    const auto turnAgainAndAgain = [arrow, angle = static_cast<float>(turn) * 180] {
        auto* action = actionhelper::newaction()->forever()->sequence()->delay(0.65f);
        action->spawn()->rotateby(0.2f, angle)->easesinein()->fadein(0.1f)->end();
        action->spawn()->fadeout(0.5f)->rotateby(0.5f, angle)->easesineout()->end();
        action->end()->end()->run(arrow);
    };
    const float wait = static_cast<float>(step_) * STEP + 0.5f;
    actionhelper::newaction()->sequence()->delay(wait)->func(turnAgainAndAgain)->end()->run(arrow);
    step_ += ARROW_STEPS;
}

}  // namespace quorvel
