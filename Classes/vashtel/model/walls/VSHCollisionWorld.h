#pragma once

#include "common/physics/EntityWorld.h"

class b2RevoluteJoint;

namespace vashtel {

// The physics of the orbit game, and who bumps into whom in it.
class VSHCollisionWorld : public common::EntityWorld {
public:
    static VSHCollisionWorld* create();

    void bootstrap() override;
    void registerCategories();
    bool isInContact(const b2Fixture* fixture) const;  // in the one being reported; either side of a wall counts

    // For loose things that meet only some others, and never each other.
    void collideOnlyWithShip(b2Body* body);
    void collideOnlyWithShipPlanetAndWall(b2Body* body);
    void collideOnlyWithPlanetAndWall(b2Body* body);
    void collideOnlyWithShipPlanetWallAndObstacleInvisibleWall(b2Body* body);
    void collideOnlyWithShipAndWall(b2Body* body);
    void collideOnlyWithShipPlanetAndWallButNotBackWall(b2Body* body);
    void collisdeWithEverything(b2Body* body);

    void setShipFilter(b2Body* body);
    void setPlanetFilter(b2Body* body);
    void setWallFilter(b2Body* body);
    void setBackWallFilter(b2Body* body);
    void setObstacleInvisibleWallFilter(b2Body* body);

    // Walls without friction. The ring leaves its last nine degrees open.
    b2Body* createSlipperyWall(const std::vector<engine::Vec2>& points);
    b2Body* createRing(const engine::Vec2& centre, float radius);
    // Turns a body about a point; radians a second, counter-clockwise.
    b2RevoluteJoint* createMotor(b2Body* body, const engine::Vec2& centre, float speed, float maxTorque);
    static void destroyWall(b2Body*& body);  // may be null, and is afterwards

private:
    uint16_t ship_ = 0;
    uint16_t planet_ = 0;
    uint16_t wall_ = 0;
    uint16_t backWall_ = 0;
    uint16_t obstacleInvisibleWall_ = 0;
    uint16_t collideOnly_ = 0;
};

}  // namespace vashtel
