#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "wires/model/player/SpeedBoost.h"

namespace muvex {
class CollisionWorld;
}

namespace wires {

// Falls along the path, crosses it at a steady pace and hops against the fall: the player, and the ghost of a recorded
// run. A replay stays on the player's track because both move by these same rules.
class Hopper : public muvex::CollisionEntity {
public:
    static constexpr float RADIUS = 15;           // of the body, in units
    static constexpr float SIZE = 40;             // of the picture
    static constexpr float CROSSING_SPEED = 100;  // units a second
    static constexpr float HOP_FORCE_RATIO = 0.009f;
    static constexpr float DAMPING = 0.1f;

    virtual void hop() = 0;
    void setHopForceRatio(float ratio) { hopForceRatio_ = ratio * HOP_FORCE_RATIO; }

    // `normal` is the direction of the path. Speeds are units a second.
    float getSpeedAlong(const engine::Vec2& normal);
    void steer(const engine::Vec2& normal);  // keeps the fall, sets the crossing
    float getHorizontalMovementSpeedScale() const { return boost_.getScale(); }
    const SpeedBoost& getSpeedBoost() const { return boost_; }
    void wearOffBoost(float stepSeconds) { boost_.advance(stepSeconds); }
    void standUpright(const engine::Vec2& normal);
    bool hasPassed(const engine::Vec2& point, const engine::Vec2& normal) const;

    int getHorizontalDirection() const { return direction_; }  // 1: to the right, -1: to the left
    void setHorizontalDirection(int direction);
    void updateHorizontalDirectionSprites();
    virtual void setAnimating(bool /* rising */) {}  // a cue for a figure that can move

    // Off, the body stands still and meets nothing, and actions may move the picture.
    void setSyncNodeWithPhysics(bool on);
    bool isSyncNodeWithPhysics() const { return syncNodeWithPhysics_; }

    void update(float dt) override;

protected:
    void initBody(muvex::CollisionWorld& world, int collisionType, uint16_t category, uint16_t mask);
    void wear(engine::Node* figure);

    void kick(const engine::Vec2& normal);                      // a hop
    void launch(const engine::Vec2& normal, float speedAlong);  // little of the crossing is left
    void dropBoost() { boost_ = {}; }
    bool turnAtWall(int collisionType);  // false when that is no wall

private:
    int direction_ = 1;
    SpeedBoost boost_;
    float hopForceRatio_ = HOP_FORCE_RATIO;
    bool syncNodeWithPhysics_ = true;
};

}  // namespace wires
