#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

#include <functional>
#include <optional>
#include <vector>

namespace quorvel {

class BoardSolutionCalculationCycle;
class BoardSolutionSummary;

// Answers in how many ways the current set can still complete its shape. It searches a little with every frame, and
// only while the board waits for the player.
class BoardSolutionCalculator : public engine::Ref {
public:
    enum class SolutionPrecision : int {
        First = 0,                 // the search ends with the first solution
        FirstWithinMoveLimit = 1,  // the same: solutions beyond the limit aren't found at all
        Best = 2,                  // it goes on until everything has been tried
        All = 3,
    };
    enum class RegistrationPolicy : int {
        Once = 0,
        OnRequest = 1,
        Repeating = 2,  // after each search
    };
    // None when the board can't be solved any more. The summaries stay until the next search begins.
    using SolutionCallback = std::function<void(std::vector<BoardSolutionSummary*>&)>;

    BoardSolutionCalculator();
    ~BoardSolutionCalculator() override;

    // The owner is only a key. With `deferWhileRunning` the answer comes from the next search, not from this one.
    virtual void registerSolutionMonitor(SolutionPrecision precision, engine::Ref* owner,
                                         const SolutionCallback& callback, RegistrationPolicy policy,
                                         bool deferWhileRunning);
    virtual void unregisterSolutionMonitor(engine::Ref* owner);
    virtual void monitor(engine::Ref* owner, float period);  // asks for an answer; seconds between searches, 0: once

    virtual void setGameModeIndex(int stage) { stage_ = stage; }  // a search that began in another stage begins anew
    virtual void getCachedSolutionForCurrentState() {}            // nothing is cached: every answer is searched for
    virtual void forceSolutionNow();                              // searches to the end at once
    virtual void stop();                                          // for good: nobody is answered any more
    // Without asking anybody. Null when there is none, or no set that could move.
    engine::RefPtr<BoardSolutionSummary> findFirstNow();
    engine::RefPtr<BoardSolutionSummary> findBestNow();  // the shortest that a finger can play

    void setMovesLeft(std::function<int()> movesLeft) { movesLeft_ = std::move(movesLeft); }  // no limit without it

    // --- For developers, who drive the search by hand or watch it ---

    void setRunning(bool running);  // false breaks the search off; whoever has asked waits for the next one
    void setAutoUpdate(bool automatic) { autoUpdate_ = automatic; }  // false: it goes on only by manualUpdate()
    void manualUpdate();
    void setStepMode(bool stepwise) { stepMode_ = stepwise; }  // one step a frame, acted out by the real blocks
    // Hands what has been found so far to those who asked for this precision, or to all.
    void fire(SolutionPrecision precision) { answer(precision); }
    void fireAll() { answer({}); }

    // --- For its cycle ---

    int getGameModeIndex() const { return stage_; }
    int getMoveLimit() const;  // moves and drops together; 0: any number
    bool isStepMode() const { return stepMode_; }
    virtual void onSolutionComplete(BoardSolutionSummary* solution);  // ends the search when nobody wants more
    virtual void onCycleEnded();

    // --- Between two searches ---

    void refreshLeastRunLoopPeriod() { pause_ = period_; }  // the pause begins anew
    virtual void onLeastRunLoopPeriodTick(float dt);        // it is over

private:
    struct SolutionListenerWrapper {
        SolutionPrecision precision;
        engine::Ref* owner;
        SolutionCallback callback;
        RegistrationPolicy policy;
        bool requested = false;
        bool deferred = false;  // waits for the search under way to end
    };

    void answer(std::optional<SolutionPrecision> precision);
    void update(float dt);

    std::vector<SolutionListenerWrapper> monitors_;
    std::vector<SolutionListenerWrapper> answering_;
    const engine::RefPtr<BoardSolutionCalculationCycle> cycle_;
    bool stopped_ = false;
    bool inLoop_ = false;
    bool autoUpdate_ = true;
    bool stepMode_ = false;
    int stage_ = 0;
    float period_ = 0;  // seconds between two searches; 0: none begins by itself
    float pause_ = 0;   // seconds until the next one
    std::function<int()> movesLeft_;
};

}  // namespace quorvel
