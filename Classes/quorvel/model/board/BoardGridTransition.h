#pragma once

#include "engine/base/Ref.h"

namespace quorvel {

class BoardGrid;

// How the empty cells of a board appear and go; durations in seconds.
class BoardGridTransition : public engine::Ref {
public:
    virtual void transitionIn(BoardGrid* grid, float duration) = 0;
    virtual void transitionOut(BoardGrid* grid, float duration) = 0;
};

// Cell after cell, column by column. Every board uses this one.
class BoardGridSideTransition : public BoardGridTransition {
public:
    void transitionIn(BoardGrid* grid, float duration) override;
    void transitionOut(BoardGrid* grid, float duration) override;
};

// Column after column.
class BoardGridBlindsTransition : public BoardGridTransition {
public:
    void transitionIn(BoardGrid* grid, float duration) override;
    void transitionOut(BoardGrid* grid, float duration) override;
};

// First every other column, then those between.
class BoardGridAlternatingBlindsTransition : public BoardGridTransition {
public:
    void transitionIn(BoardGrid* grid, float duration) override;
    void transitionOut(BoardGrid* grid, float duration) override;
};

// Square after square, inwards when it appears and outwards when it goes.
class BoardGridInwardTransition : public BoardGridTransition {
public:
    void transitionIn(BoardGrid* grid, float duration) override;
    void transitionOut(BoardGrid* grid, float duration) override;
};

}  // namespace quorvel
