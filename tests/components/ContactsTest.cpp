/*
 * Tests what ties Box2D bodies to the games: positions and angles shared with nodes, contact types
 * kept in filter bits, and callbacks to the owners of touching bodies. The fixture supplies a
 * world, balls and steps of a sixtieth of a second. A test that wants callbacks calls listen()
 * before it registers any, and lets them write into heard or count calls.
 */
#include "common/physics/ContactFilter.h"
#include "common/physics/ContactListener.h"
#include "common/physics/Scale.h"
#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

#include <numbers>

namespace {

struct ContactsTest : Stage {
    using Owner = engine::RefPtr<engine::Ref>;

    ContactsTest() { world->init(nullptr); }

    // Of radius 1. Two of them less than 2 apart push each other.
    b2Body* addBall(float x, bool sensor = false) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position = {x, 0};
        b2Body* body = engine::physics::createBody(world->getWorld(), definition);
        addShape(body, sensor);
        return body;
    }
    static void addShape(b2Body* body, bool sensor = false) {
        b2CircleShape circle;
        circle.m_radius = 1;
        b2FixtureDef fixture;
        fixture.shape = &circle;
        fixture.density = 1;
        fixture.isSensor = sensor;
        engine::physics::createFixture(body, fixture);
    }
    void step() { engine::physics::step(world->getWorld(), 1 / 60.0f); }
    // May be called again in the same test; the new listener then takes the place of the one
    // before.
    void listen(bool hearsOfOwnerless = true) { listener = common::ContactListener::create(world, {hearsOfOwnerless}); }

    engine::RefPtr<muvex::CollisionWorld> world = engine::autoreleased(new muvex::CollisionWorld);
    engine::RefPtr<common::ContactListener> listener;
    std::vector<std::string> heard;
};

}  // namespace

TEST_F(ContactsTest, NodesAndBodiesFollowEachOtherAtTheirScale) {
    const common::Scale scale(50);
    b2Body* body = addBall(0);
    auto* node = engine::Node::create();
    node->setPosition(100, -25);
    node->setRotation(90);
    scale.sync(node, body);
    // 100 / 50 and -25 / 50. The angle changes its sign too: nodes turn clockwise in degrees,
    // bodies counterclockwise in radians.
    EXPECT_EQ(body->GetPosition(), b2Vec2(2, -0.5f));
    EXPECT_FLOAT_EQ(body->GetAngle(), -std::numbers::pi_v<float> / 2);

    // Without an argument the scale is 32: 2 * 32 = 64 and -0.5 * 32 = -16.
    common::Scale().sync(body, scene);
    EXPECT_EQ(scene->getPosition(), engine::Vec2(64, -16));
    EXPECT_FLOAT_EQ(scene->getRotation(), 90);
}

TEST_F(ContactsTest, TypesBecomeBitsOnEveryShapeOfABody) {
    b2Body* body = addBall(0);
    addShape(body);
    const auto bits = [&] {
        // Box2D puts a new shape at the head of the list, so this reads the first one added. A
        // change that reached only the head would show here.
        const b2Filter& filter = body->GetFixtureList()->GetNext()->GetFilterData();
        return std::pair<int, int>(filter.categoryBits, filter.maskBits);
    };
    constexpr common::ContactFilter MANY({.types = 14, .unknownType = 12});
    // A new body has the category bit 0x0001, which is none of the 14 types, so the answer is
    // unknownType.
    EXPECT_EQ(MANY.getContactType(body), 12);
    MANY.setContactType(body, 13);
    EXPECT_EQ(MANY.getContactType(body), 13);
    MANY.removeContactWith(body, {0, 2});
    // Type t is the bit 0x8000 >> t, so 13 gives 0x0004. Taking 0 and 2 out of the mask clears
    // 0x8000 and 0x2000, which leaves 0x5FFF.
    EXPECT_EQ(bits(), std::pair(0x0004, 0x5FFF));
    MANY.setContactOnlyWith(body, {1});
    MANY.addContactWith(body, {3});
    EXPECT_EQ(bits(), std::pair(0x0004, 0x5000));
    // Setting a type also opens the mask to all again, so limits on contacts have to be set after
    // it.
    MANY.setContactType(body, 1);
    EXPECT_EQ(bits(), std::pair(0x4000, 0xFFFF));

    constexpr common::ContactFilter FEW({.types = 4, .unknownType = 3, .onlyWithSetsLastType = true});
    FEW.setContactOnlyWith(body, {0, 1});
    // With this option the body also gets the last type: 3 of 4, which is 0x1000.
    EXPECT_EQ(bits(), std::pair(0x1000, 0xC000));
}

TEST_F(ContactsTest, BothOwnersHearOfATouchOnceAndOfAPushInEveryStep) {
    listen();
    b2Body* left = addBall(0);
    b2Body* right = addBall(1.5f);
    const Owner a = common::ContactListener::createUserData(left), b = common::ContactListener::createUserData(right);
    listener->registerBeginContactListener(a, [&](engine::Ref*) { heard.push_back("replaced"); });
    // A second callback for the same owner takes the place of the first, so "replaced" is never
    // heard.
    listener->registerBeginContactListener(a, [&](engine::Ref* other) {
        heard.push_back("a touches");
        EXPECT_EQ(other, b.get());
        EXPECT_EQ(listener->getThisBody(), left);
        // The balls overlap from 0.5 to 1, and the point is the middle of that. The normal leads
        // from this body to the other.
        EXPECT_EQ(listener->getContactPoint(), b2Vec2(0.75f, 0));
        EXPECT_EQ(listener->getContactNormal(), b2Vec2(1, 0));
    });
    listener->registerListener(a, [&](engine::Ref*) { heard.push_back("a"); });
    listener->registerListener(b, [&](engine::Ref* other) {
        heard.push_back("b");
        EXPECT_EQ(other, a.get());
        EXPECT_EQ(listener->getThisBody(), right);
        EXPECT_EQ(listener->getOtherBody(), left);
    });
    step();
    step();
    EXPECT_THAT(heard, testing::ElementsAre("a touches", "a", "b", "a", "b"));
    EXPECT_FALSE(listener->getContact());
}

TEST_F(ContactsTest, ABodyWithoutAnOwnerIsReportedOnlyWhereAGameWantsIt) {
    float x = 0;
    for (const bool wanted : {true, false}) {
        listen(wanted);
        run.frame();  // the listener before goes, and must leave this one installed
        // Ten further on in each round, out of reach of the balls that the round before left in
        // the world.
        const Owner owner = common::ContactListener::createUserData(addBall(x += 10));
        addBall(x + 1, true);
        int calls = 0;
        listener->registerBeginContactListener(owner, [&](engine::Ref* other) { calls += other == nullptr; });
        step();
        EXPECT_EQ(calls, wanted);
        EXPECT_EQ(listener->getContactNormal(), b2Vec2(0, 0)) << "a sensor has none";
    }
}

TEST_F(ContactsTest, ACallbackMayUnregisterItsOwnLastHolderAndTheListenerMayGoBeforeItsWorld) {
    listen();
    b2Body* coin = addBall(0);
    const Owner car = common::ContactListener::createUserData(addBall(1));
    {
        // Gone at the end of this block, so the test itself no longer keeps the owner alive when
        // the callback unregisters it.
        const Owner owner = common::ContactListener::createUserData(coin);
        // 40 characters are too many for the string object itself and lie on the heap. If
        // unregistering destroyed the callback while it runs, text would be gone before the next
        // line reads it.
        listener->registerListener(owner, [this, self = owner.get(), text = std::string(40, 'x')](engine::Ref*) {
            listener->unregisterListener(self);
            heard.push_back(text);
        });
    }
    listener->registerListener(car, [](engine::Ref* other) { EXPECT_GT(other->getReferenceCount(), 0u); });
    step();
    step();
    EXPECT_EQ(heard.size(), 1u);

    listener.reset();
    run.frame();
    step();
    // Destroying a body ends its contacts, which Box2D reports to the world's listener; none may
    // be left that points to the one just released.
    engine::physics::destroyBody(coin);
}
