#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"
#include "engine/math/Vec2.h"

#include <cstdint>

namespace engine {
class ProgressTimer;
}
namespace muvex {
class CollisionEntityHolder;
}

namespace vashtel {

class FortuneWheel;
class FortuneWheelReward;
class Planet;
class Ship;

// Rewards a flowing flight: the hiss along the walls, the combo from planet to planet, and the wheel that pays out
// where the ship comes to rest after a level.
class WallShredManager : public engine::Ref {
public:
    static WallShredManager* create();
    ~WallShredManager() override;

    void reset();
    void shred(Ship* ship, muvex::CollisionEntityHolder* wall);
    void update(float dt);

    void setEnergyBar(engine::ProgressTimer* bar);  // a run has none by itself
    void updateEnergy();

    int getHighestCombo() const { return highestCombo_; }
    void forgoReward() { rewardGiven_ = true; }  // of the game that has just ended

private:
    WallShredManager();
    void init();
    void reachPlanet(int sequence);
    void layWheelAround(Planet* planet);
    void watchGrinding(float dt);
    void watchCombo();
    void tick();  // for a slice that the ship passes
    void awaitRest(float dt, Planet* planet);
    void presentGift(FortuneWheelReward* reward, Planet* planet);

    engine::RefPtr<FortuneWheel> wheel_;
    engine::RefPtr<engine::ProgressTimer> energyBar_;
    engine::Vec2 arrivalDirection_;
    float wallEnergy_ = 1;        // 0 to 1
    float sinceWallContact_ = 0;  // seconds
    float endTimer_ = 0;          // seconds
    float lastTick_ = 0;          // on that timer
    int64_t lastEndSound_ = 0;    // milliseconds
    int grindSound_ = -1;
    int highestCombo_ = 0;
    bool grinding_ = false;
    bool comboArmed_ = false;
    bool rewardGiven_ = false;
};

}  // namespace vashtel
