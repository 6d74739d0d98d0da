#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/BoardGrid.h"
#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/hints/SolutionDrawing.h"

namespace quorvel {

class BoardSolutionSummary;
class MainGameBoard;

// Draws the first moves of a solution on the board: dots along the way of the set, and an arrow where it turns.
class SolutionDrawer : public engine::Ref {
public:
    // Without `animate` the dots just lie there, and there are no arrows. With `reuse` other hints' dots serve as well.
    SolutionDrawer(bool animate, bool reuse) : animate_(animate), reuse_(reuse) {}

    // A chain, in the order of the moves; none when there is nothing to show.
    using Drawings = engine::RefVector<SolutionDrawing>;
    Drawings draw(MainGameBoard* board, const BoardSolutionSummary* summary);

private:
    using Dots = engine::RefVector<BoardCollectible>;

    void drawState(const ExtendedBlockSetState* from, const ExtendedBlockSetState* to,
                   const ExtendedBlockSetState* next);
    void drawTurn(BlockDirection from, BlockDirection to);
    void drawDrop(const ExtendedBlockSetState* from, bool up);
    void drawPath(const ExtendedBlockSetState* from, const ExtendedBlockSetState* to);
    void addDrawing(const Dots& dots, int steps);
    void addDot(Dots& dots, const engine::Vec2& cell, float opacity, int step, const engine::Vec2& way);
    void animateHintPathDot(engine::Node* dot, int step, const engine::Vec2& way);
    engine::Node* createAndAnimateHintRotation(BlockDirection from, BlockDirection to, int step);  // null: no arrow

    const bool animate_;
    const bool reuse_;
    MainGameBoard* board_ = nullptr;
    Drawings drawings_;
    int step_ = 0;  // of the animation: each begins a little later
};

}  // namespace quorvel
