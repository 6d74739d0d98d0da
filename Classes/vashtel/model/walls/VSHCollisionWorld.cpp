/*
 * Sets up the physics world of the game: who collides with whom, and the walls, rings and motors
 * in it. registerCategories has to run before the filters are set, because the categories are 0
 * until then and Box2D lets a body of category 0 touch nothing. The ship, planets and both kinds
 * of wall accept everything, so the mask of a loose thing decides whether it meets them.
 */
#include "vashtel/model/walls/VSHCollisionWorld.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "vashtel/model/Basics.h"

namespace vashtel {

namespace {

constexpr uint16_t EVERYTHING = 0xFFFF;

void setBodyFilter(b2Body* body, int category, int mask) {
    muvex::CollisionEntityFilterManager::setMask(body, static_cast<uint16_t>(mask));
    muvex::CollisionEntityFilterManager::setCategory(body, static_cast<uint16_t>(category));
}

}  // namespace

VSHCollisionWorld* VSHCollisionWorld::create() { return engine::autoreleased(new VSHCollisionWorld); }

void VSHCollisionWorld::bootstrap() {
    EntityWorld::bootstrap();
    setGravity({0, -1});
}

void VSHCollisionWorld::registerCategories() {
    uint16_t spare = 0;
    for (uint16_t* category : {&ship_, &planet_, &wall_, &backWall_, &obstacleInvisibleWall_, &spare, &collideOnly_}) {
        *category = popNextFilterCategory();
    }
}

// False when no contact is being reported or the fixture is null. A wall's two sides are separate
// fixtures, and the contact names just one of them, so both are compared.
bool VSHCollisionWorld::isInContact(const b2Fixture* fixture) const {
    const b2Contact* contact = getContactListener()->getContact();
    if (!contact || !fixture) return false;
    const auto touches = [contact](const b2Fixture* one) {
        return contact->GetFixtureA() == one || contact->GetFixtureB() == one;
    };
    return touches(fixture) || touches(engine::physics::otherSideOf(fixture));
}

// Box2D needs each body's mask to accept the other's category. The masks of these loose things
// leave out collideOnly_, so two of them pass through each other.
void VSHCollisionWorld::collideOnlyWithShip(b2Body* body) { setBodyFilter(body, collideOnly_, ship_); }

void VSHCollisionWorld::collideOnlyWithShipPlanetAndWall(b2Body* body) {
    setBodyFilter(body, collideOnly_, ship_ | planet_ | wall_ | backWall_);
}

void VSHCollisionWorld::collideOnlyWithPlanetAndWall(b2Body* body) {
    setBodyFilter(body, collideOnly_, planet_ | wall_ | backWall_);
}

void VSHCollisionWorld::collideOnlyWithShipPlanetWallAndObstacleInvisibleWall(b2Body* body) {
    setBodyFilter(body, collideOnly_, ship_ | planet_ | wall_ | backWall_ | obstacleInvisibleWall_);
}

void VSHCollisionWorld::collideOnlyWithShipAndWall(b2Body* body) {
    setBodyFilter(body, collideOnly_, ship_ | wall_ | backWall_);
}

void VSHCollisionWorld::collideOnlyWithShipPlanetAndWallButNotBackWall(b2Body* body) {
    setBodyFilter(body, collideOnly_, ship_ | planet_ | wall_);
}

// Having all category bits, it also gets past narrow masks, such as that of a loose thing meant
// only for the ship.
void VSHCollisionWorld::collisdeWithEverything(b2Body* body) { setBodyFilter(body, EVERYTHING, EVERYTHING); }

void VSHCollisionWorld::setShipFilter(b2Body* body) { setBodyFilter(body, ship_, EVERYTHING); }

void VSHCollisionWorld::setPlanetFilter(b2Body* body) { setBodyFilter(body, planet_, EVERYTHING); }

void VSHCollisionWorld::setWallFilter(b2Body* body) { setBodyFilter(body, wall_, EVERYTHING); }

void VSHCollisionWorld::setBackWallFilter(b2Body* body) { setBodyFilter(body, backWall_, EVERYTHING); }

// The ship passes through, as this mask leaves it out. A loose thing is stopped only if its own
// mask names this wall too.
void VSHCollisionWorld::setObstacleInvisibleWallFilter(b2Body* body) {
    setBodyFilter(body, obstacleInvisibleWall_, collideOnly_);
}

b2Body* VSHCollisionWorld::createSlipperyWall(const std::vector<engine::Vec2>& points) {
    b2Body* body = createChainBody(points, false);
    // Covers every fixture, as a chain may have one for each side. Box2D multiplies the two
    // frictions when it mixes them, so 0 here wins over whatever touches the wall.
    for (b2Fixture* side = body->GetFixtureList(); side; side = side->GetNext()) side->SetFriction(0);
    return body;
}

b2Body* VSHCollisionWorld::createRing(const engine::Vec2& centre, float radius) {
    // The 27 points are 13.5 degrees apart, so 26 segments span 351 degrees. The middle of a
    // segment lies about 0.7 % of the radius inside the true circle.
    constexpr int POINTS = 27;
    constexpr float STEP = 3 * PI / 40;
    std::vector<engine::Vec2> points;
    for (int i = 0; i < POINTS; ++i)
        points.push_back(centre + engine::Vec2::forAngle(STEP * static_cast<float>(i)) * radius);
    return createSlipperyWall(points);
}

b2RevoluteJoint* VSHCollisionWorld::createMotor(b2Body* body, const engine::Vec2& centre, float speed,
                                                float maxTorque) {
    b2RevoluteJointDef motor;
    // The ground body doesn't move, so the motor turns only the other one. Just the centre is
    // converted to physics units; speed and torque go in as given.
    motor.Initialize(getGroundBody(), body, muvex::toPhysics(centre));
    motor.enableMotor = true;
    motor.motorSpeed = speed;
    motor.maxMotorTorque = maxTorque;
    return static_cast<b2RevoluteJoint*>(engine::physics::createJoint(getWorld(), motor));
}

void VSHCollisionWorld::destroyWall(b2Body*& body) {
    if (!body) return;
    // The entity is detached while the body still exists. The caller's pointer is cleared as the
    // body is handed over, so a second call does nothing.
    muvex::CollisionEntityHolder::detach(body);
    engine::physics::destroyBodySoon(std::exchange(body, nullptr));
}

}  // namespace vashtel
