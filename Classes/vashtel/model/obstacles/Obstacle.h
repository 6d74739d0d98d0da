#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "vashtel/model/obstacles/ObstacleType.h"

namespace vashtel {

class Planet;
class PlanetDimNodeAttachement;

// A danger that sits on a planet.
class Obstacle : public muvex::CollisionEntity {
public:
    ~Obstacle() override;

    virtual ObstacleType getType() const = 0;
    virtual void attachToPlanet(Planet* planet) = 0;
    virtual void detachFromPlanet();  // leaves the world; twice is the same as once
    virtual void setPlanetMovingCW(bool) {}

protected:
    Obstacle();
    bool initTinted(const std::string& picture, int z);
    void settleOn(Planet* planet);  // becomes its obstacle and watches the ship
    void addDimPlanetAttachement();
    void createBareBody(int collisionType);  // a movable one where it stands; it has no shapes yet

    // An obstacle strikes once, also when a power-up saves the ship.
    bool isWatchingShip() const { return watching_; }
    void forgetShip() { watching_ = false; }
    void destroyShip();
    static bool isShip(const muvex::CollisionEntityHolder* holder);

    Planet* planet_ = nullptr;

private:
    engine::RefPtr<PlanetDimNodeAttachement> dim_;
    bool watching_ = false;
};

}  // namespace vashtel
