#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/levels/GameLevelSources.h"

#include <functional>

namespace quorvel {

class BoardControl;
class BoardGameLevelDefinition;

// The life of one level on the board, from loading to unloading. A level that is asked for while another one is still
// there waits until the board is free. Requests that don't fit the present state return false and change nothing.
class QRVGameplayLifecycleManager : public engine::Ref {
public:
    enum class State : int {
        None = 0,
        Loading = 1,  // set up; it comes into view with the next frame
        Unloading = 2,
        SelectingBlock = 3,  // play waits for the player to pick a block
        Solving = 4,         // the autopilot plays
        Playing = 5,
        GameOver = 6,
        Completed = 7,
    };

    using GameOverReason = quorvel::GameOverReason;

    QRVGameplayLifecycleManager();
    ~QRVGameplayLifecycleManager() override;

    State getState() const { return state_; }
    void setState(State state);  // also does what has waited for a change

    bool loadLevel(BoardGameLevelDefinition* definition, GameLevelLoadSource source);  // false: it has to wait
    bool transitionGameIn(GameLevelLoadSource source);
    bool unloadLevel(GameLevelUnloadSource source);
    bool transitionGameOut();

    bool setSolving(BoardControl* control, bool replace);  // replace: also when another control is solving
    bool stopSolving();
    bool isSolving() const { return state_ == State::Solving; }

    bool setSelectingBlockState();  // while loading it waits for play to begin
    bool stopSelectingBlockState();

    bool setGameOver();
    bool setLevelCompleted();

    bool isNotPlaying() const;  // no level, or one that is over
    bool isLevelLoaded() const { return state_ != State::None; }

    bool showHints();  // the level's own, during play

private:
    void runTransition(std::function<void()> transition);
    void waitForChange(std::function<void()> action);

    State state_ = State::None;
    engine::RefPtr<BoardGameLevelDefinition> definition_;  // of the level on the board; its mode only looks at it
    std::function<void()> pending_;                        // done with the next change of state
    engine::RefVector<engine::Ref> kept_;                  // alive until then
};

}  // namespace quorvel
