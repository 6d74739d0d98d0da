#pragma once

#include "engine/scene/Label.h"
#include "lumotrine/model/levels/LevelStateTracker.h"

namespace lumotrine {

// How far the player is on the way to the level's goal: a small hoop, a star or a flame, and "3 / 5".
class GoalCount : public engine::Node {
public:
    static GoalCount* create(const LevelStateTracker& progress);

    // A step forward swells it. When one is left the picture glows and beats.
    void show(const LevelStateTracker& progress);
    bool isReached() const { return reached_ >= amount_; }
    void flicker(bool on);  // the next hoop will burn
    void shineAndLeave();   // for the last step

private:
    static constexpr int BEAT_TAG = 10;
    static constexpr int FLICKER_TAG = 11;

    // Children.
    engine::Node* glow_ = nullptr;
    engine::Node* icon_ = nullptr;
    engine::Label* count_ = nullptr;
    int reached_ = 0;
    int amount_ = 1;
};

}  // namespace lumotrine
