#include "test/SpringRevoluteJoint.h"

#include "engine/physics/Joints.h"
#include "engine/physics/Shapes.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "simulation/model/DrawnWorld.h"
#include "simulation/model/World.h"

namespace test {

namespace {

constexpr float SPRING = 0.2f;  // impulse in each frame, for each radian
constexpr float PUSH = 2;       // newtons for each unit of a drag

// In metres.
struct Box {
    b2BodyType type = b2_dynamicBody;
    b2Vec2 position;
    b2Vec2 halfSize;
    float friction = 0.2f;
    bool isLever = false;  // it turns, touches nothing, and its weight hangs low
};

b2Body* createBox(b2World* world, const Box& box) {
    b2BodyDef definition;
    definition.type = box.type;
    definition.position = box.position;
    definition.linearDamping = 0.1f;
    definition.angularDamping = box.isLever ? 3 : 0;
    definition.fixedRotation = !box.isLever;
    definition.bullet = true;
    definition.allowSleep = false;
    b2Body* body = engine::physics::createBody(world, definition);

    engine::physics::addShape(body, engine::physics::box(box.halfSize, {0, box.isLever ? -0.4f : 0}),
                              {.density = 1, .friction = box.friction, .solid = !box.isLever});
    return body;
}

}  // namespace

void SpringRevoluteJoint::init() {
    Prototype::init();
    loop_ = muvex::MainGameLoop::createRunning();
    world_ = engine::autoreleased(new simulation::DrawnWorld);
    world_->init(loop_);
    world_->setGravity({0, -9});
    world_->setRunning(true, nullptr, loop_);
    getLayer()->addChild(world_->createDebugDrawNode(), 100);

    createBodies();
    // The layer is its owner: the loop would keep this prototype, which keeps the loop.
    loop_->addUpdatable(getLayer(), [this](float) {
        lever_->ApplyAngularImpulse(SPRING * hinge_->GetJointAngle(), true);
        wrapAroundScreen();
    });
}

void SpringRevoluteJoint::createBodies() {
    b2World* world = world_->getWorld();
    const b2Vec2 middle = simulation::SCALE.toMeters(engine::Vec2(muvex::nodehelper::vs) / 2);
    createBox(world, {.type = b2_staticBody, .position = middle + b2Vec2(0, -1.2f), .halfSize = {20, 0.1f}});
    sled_ = createBox(world, {.position = middle + b2Vec2(0, -1.1f), .halfSize = {1, 0.1f}, .friction = 0.5f});
    lever_ = createBox(world, {.position = middle, .halfSize = {0.1f, 1}, .isLever = true});

    hinge_ = engine::physics::createHinge(lever_, sled_, sled_->GetPosition(), muvex::MathUtils::toRad(30));
}

// Else one hard push would send the sled out of sight, and over the ground's end for good.
void SpringRevoluteJoint::wrapAroundScreen() {
    const float width = simulation::SCALE.toMeters(muvex::nodehelper::vs.width);
    const b2Vec2 back(-width * std::floor(sled_->GetPosition().x / width), 0);
    if (back.x == 0) return;
    for (b2Body* body : {sled_, lever_})
        engine::physics::setTransform(body, body->GetPosition() + back, body->GetAngle());
}

void SpringRevoluteJoint::onTouchMoved(const engine::Touch& touch) {
    sled_->ApplyForceToCenter({PUSH * touch.getDelta().x, 0}, true);
}

}  // namespace test
