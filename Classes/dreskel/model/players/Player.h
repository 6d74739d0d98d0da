#pragma once

#include "dreskel/model/players/GroundCollisionMonitor.h"
#include "dreskel/model/players/PlayerPhysics.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/view/effects/Particle.h"

#include <array>
#include <limits>

namespace dreskel {

class Island;

// A racer: a round animal that slides over the island, with a coloured sign above it and dirt flying behind it.
// While it is propelled it pushes along the ground, and in the air it dives.
class Player : public muvex::CollisionEntity {
public:
    enum class State { Rolling, Propelling, Jumping };

    static int collisionCategory;
    static constexpr int collisionGroupIndex = -11;  // racers pass through one another

    // The push of a propelled racer, in newtons: along the ground, and in the air as seen on top of the island.
    static constexpr float GROUND_PUSH = 12;
    static constexpr engine::Vec2 AIR_PUSH{6, -24};

    static Player* create();
    bool init() override;
    void setPhysics(const PlayerPhysics& physics);  // gives it a new body where it stands

    void update(float dt) override;
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;
    virtual void handleGroundCollisionStateChange(GroundCollisionMonitor::State) {}

    void jump();                // from the ground, or once after sliding off it
    void jump(float strength);  // in any case; it adds a quarter of the speed along the ground, whatever is asked for

    bool isInAir() const { return inAirFlag_ && airFrames_ < 5; }          // a bump of a few frames doesn't count
    bool isOffTheGround() const { return inAirFlag_; }                     // no contact since the last frame
    const engine::Vec2& getGroundNormal() const { return groundNormal_; }  // towards the last contact
    Island* getLastTouchedIsland() const { return lastTouchedIsland_; }
    float getSpeedAlongGround();  // m/s
    // Radians: the way from the ground, or from the centre of a turn, to the racer.
    float getGravityAngle() const { return getAngle(); }
    void setGravityAngle(float radians) { setAngle(radians); }

    int getId() const { return id_; }
    int getCurrentLapNumber() const { return currentLapNumber_; }  // laps completed
    void setCurrentLapNumber(int lap) { currentLapNumber_ = lap; }
    // Since it last got further than before. Rolling to and fro in a valley is no headway.
    float getSecondsWithoutHeadway() const { return secondsWithoutHeadway_; }
    const engine::ColorRgb& getPlayerColor() const { return playerColor_; }
    void setPlayerColor(const engine::ColorRgb& color);
    float getInteractionRadius() override { return 12; }
    float getOverheadDistance() const { return 200; }
    void nudgeOverheadIndicator();  // shows the sign for forty seconds
    void setState(State state);
    void setPicture(const std::string& file);  // for all states, in place of the sheep

    bool propel = false;
    bool propelRestore = false;  // what `propel` becomes at the end of a turn

private:
    void addOverheadSign();
    void addDirt();
    void push(const engine::Vec2& force, float dt);
    void updateRotation();
    void watchHeadway(float dt);
    float speedAcross(const engine::Vec2& direction);

    static int ids;
    static constexpr float NOWHERE = std::numeric_limits<float>::lowest();

    int id_ = ids++;
    engine::ColorRgb playerColor_ = engine::ColorRgb::WHITE;
    State state_ = State::Jumping;
    std::array<std::string, 3> pictures_;  // by state
    engine::Vec2 groundNormal_;
    Island* lastTouchedIsland_ = nullptr;
    bool inAirFlag_ = true;
    int airFrames_ = 0;  // 10 at a contact, one less with each frame without one
    int jumpCount_ = 0;  // since the last landing
    int currentLapNumber_ = 0;
    float furthest_ = NOWHERE;  // units along this straight
    float secondsWithoutHeadway_ = 0;
    GroundCollisionMonitor groundMonitor_{this};
    muvex::AtomicRef<muvex::ScreenObject*> overheadSign_;
    muvex::AtomicRef<muvex::Particle*> dirtParticles_;
};

// A racer that its guide drives. It is pale, so that the player's own stands out.
class RivalPlayer : public Player {
public:
    static RivalPlayer* create();
};

}  // namespace dreskel
