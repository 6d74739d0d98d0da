#pragma once

#include "vashtel/model/race/EnemyShipAi.h"
#include "vashtel/model/race/EnemyShipPropeller.h"
#include "vashtel/model/ship/Orbiter.h"

namespace engine {
class MotionStreak;
}

namespace vashtel {

// A ship that flies ahead by itself: the guide of the first levels, and the rival in a race. Nothing harms it. A player
// who falls more than three planets behind has lost.
class EnemyShip : public Orbiter {
public:
    static int CollisionType;

    static EnemyShip* create();
    ~EnemyShip() override;

    bool init() override;
    void initMotionStreak();  // once it is in the view
    void initCollision() override;
    void respawn(Planet* planet);
    void update(float dt) override;
    void setActive(bool active);  // false before it leaves the view
    bool isActive() const override { return powerOn_; }
    void setApplyForce(bool) {}  // it always pushes
    void destroyToPieces(bool) {}

    EnemyShipAi& getAi() { return ai_; }
    void setPropeller(EnemyShipPropeller* propeller);
    EnemyShipPropeller* setDefaultShipPropeller();  // unless it has one
    EnemyShipPropeller* getPropeller() const { return propeller_; }
    void setMaxSpeed(float speed) { maxSpeed_ = speed; }
    float getMaxSpeed() const override { return maxSpeed_; }
    int getSequence() const { return sequence_; }

    void setPowerOn(bool on);
    void attachToPlanet(Planet* planet) override;
    void setActiveGravityArea(GravityArea* area) override;
    void setPlanetSequence(int sequence) override;
    void pushToVisiblePlanet();  // the rearmost one

private:
    EnemyShip();
    void scheduleEndOfRace();
    void endRace();

    EnemyShipAi ai_{this};
    engine::RefPtr<EnemyShipPropeller> propeller_;
    engine::RefPtr<engine::MotionStreak> streak_;
    float maxSpeed_ = 0;
    int sequence_ = -1;
    bool lost_ = false;  // by the player
};

}  // namespace vashtel
