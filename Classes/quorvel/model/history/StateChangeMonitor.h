#pragma once
#include "quorvel/model/history/BoardBlockSetState.h"
#include "quorvel/model/history/BoardDynamicBlocksState.h"
#include "quorvel/model/history/BoardGroupedState.h"
#include "quorvel/model/history/StateChangeAware.h"

namespace quorvel {

class GameLevelStageMoves;

// Remembers the board after each move of a stage, so that moves can be taken back, counted and made again.
class StateChangeMonitor : public engine::Ref {
public:
    virtual void init();  // watches the player's set and the loose blocks
    virtual void addStateChangeAware(StateChangeAware* source);

    virtual void update();  // something may have happened
    virtual void clear();   // a new stage
    virtual bool isEmpty() const { return history_.empty(); }
    virtual int getStageIndex() const { return stageIndex_; }  // of the last update; −1 before the first

    // The lost board is the last one that is remembered, until the next stage or an undo.
    virtual void setIsInGameOverState(bool over) { gameOver_ = over; }
    virtual bool getIsInGameOverState() const { return gameOver_; }

    virtual void trimStates();                         // forgets detours that led back to where they began
    virtual int getNumberOfMoves() const;              // with drops
    virtual GameLevelStageMoves* createMoves() const;  // null when there are none

    BoardGroupedState* undo();  // puts the board before the last move back; null when there is none

private:
    // The board between two moves.
    struct Step {
        engine::RefPtr<BoardGroupedState> records;
        BoardBlockSetState* set;  // these two are among them
        BoardDynamicBlocksState* loose;
    };

    Step record() const;

    engine::RefVector<StateChangeAware> sources_;
    int stageIndex_ = -1;
    std::vector<Step> history_;  // the first one is the board as the stage began
    bool gameOver_ = false;
};

}  // namespace quorvel
