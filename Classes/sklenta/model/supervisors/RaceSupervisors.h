#pragma once

#include "sklenta/model/supervisors/LevelSupervisor.h"

#include <set>

// The round that repeats for as long as the player wins: countdown, race, result, a wait.
namespace sklenta::model {

// "Ready?", "Set", "Go!" Two vans wait beside the last word, and leave earlier from race to race.
class PrepareAILevelSupervisor : public LevelSupervisor {
public:
    void createNext() override;

private:
    std::unique_ptr<LevelPathGenerator> createPathGenerator() const override { return straight(1.5f); }
    void furnishLevel() override;
    void addVan(int side, float ahead);  // 1: left of the middle, -1: right; so many units beyond "Go!"
};

// The winding road of the race. It is lost when a rival reaches the end first.
class SequenceLevelSupervisor : public LevelSupervisor {
public:
    void createNext() override;
    void finish(Character* car) override;
    void destroy() override;
    Hint getHint() const override;

    // Through the two sharp bends of each quarter of the course it is faster to brake.
    static bool isWorthBraking(float unitsFromStart);

private:
    std::unique_ptr<LevelPathGenerator> createPathGenerator() const override;
    Level* createLevel(const LevelPathGenerator& generator) override;
    void furnishLevel() override;
    void watchBends();
    void destroyCharacter(Character* rival);

    int losses_ = 0;
    std::set<int> cutBends_;               // their turn indices
    engine::RefVector<Character> fading_;  // rivals that have left the race and can still be seen
};

// The straight on which the race writes its result.
class ResultsLevelSupervisor : public LevelSupervisor {
public:
    void createNext() override;

private:
    std::unique_ptr<LevelPathGenerator> createPathGenerator() const override { return straight(2); }
};

// One straight after the other, until the car brakes on one.
class TapToContinueLevelSupervisor : public LevelSupervisor {
public:
    void createNext() override;
    void setAdvance(bool advance) { advance_ = advance; }
    void setBreakingListenerEnabled(bool enabled);

private:
    void furnishLevel() override { setBreakingListenerEnabled(true); }
    void goOn();

    bool advance_ = false;  // the countdown follows this straight
};

}  // namespace sklenta::model
