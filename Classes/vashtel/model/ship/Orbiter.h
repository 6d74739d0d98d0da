#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "vashtel/model/planets/GravityArea.h"

class b2DistanceJoint;

namespace vashtel {

class Planet;

// What the player's ship and its rivals have in common: a round body that can be tethered to a planet.
class Orbiter : public muvex::CollisionEntity {
public:
    virtual void initCollision() = 0;  // a body where it stands
    bool initSpeed() { return true; }

    float getRadius() const { return 20; }
    engine::Vec2 getVelocity();  // metres a second; none without a body
    virtual float getMaxSpeed() const = 0;
    void push(const engine::Vec2& force);

    bool isPowerOn() const { return powerOn_; }
    virtual void attachToPlanet(Planet* planet) = 0;
    bool isAttachedToPlanet() const { return tether_ != nullptr; }
    Planet* getAttachedPlanet() const { return attachedPlanet_; }
    float getTetherLength() const;  // units; 0 without one
    void setTetherLength(float length);
    void resizePlanetAttachementRadius(float delta);  // as far as core and rim allow
    void togglePlanetAttachement();

    virtual bool isActive() const = 0;
    virtual void setActiveGravityArea(GravityArea* area) = 0;
    GravityArea* getActiveGravityArea() const { return gravityArea_; }
    void findGravityArea(const GravityAreaContext& context);
    static GravityArea* searchGravityArea(GravityArea* current, const GravityAreaContext& context);
    virtual void setPlanetSequence(int sequence) = 0;

    void setTurningDirection(float direction) { turningDirection_ = direction; }  // 1 clockwise, -1 the other way
    const engine::Vec2& getPassageDirection() const { return passageDirection_; }
    void setGravityAngle(float angle);

    void freeBody() override;

protected:
    void createBody(int collisionType);
    void followBody();                 // facing the way it flies
    float distanceTo(Planet* planet);  // from its body, which is a step ahead of the picture
    void setMoored(bool moored);       // with weight and on the first planet; or loose and weightless
    void tether(Planet* planet, float length);
    void letGo();

    Planet* attachedPlanet_ = nullptr;
    HeldGravityArea gravityArea_;
    engine::Vec2 passageDirection_;  // of the passage in which it last had power
    bool powerOn_ = false;

private:
    b2DistanceJoint* tether_ = nullptr;
    float turningDirection_ = 1;
};

}  // namespace vashtel
