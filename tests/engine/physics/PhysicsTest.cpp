/*
 * Checks the layer that the engine puts over Box2D: how it makes, changes and destroys bodies,
 * shapes and joints, and what it refuses. Each test gets a world without gravity, builds bodies
 * through the helpers, lets time pass with simulate() and compares places and speeds with values
 * worked out by hand. Walls are a recurring subject: they are made of two fixtures, one for each
 * side, which have to act as one shape. Refused calls are counted through the error lines they
 * leave, and must leave the world usable.
 */
#include "engine/physics/Physics.h"

#include "engine/base/RefPtr.h"
#include "engine/physics/Joints.h"
#include "engine/physics/Shapes.h"
#include "tests/ErrorLines.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <memory>

using namespace engine;
using namespace engine::physics;

namespace {

using Points = std::vector<b2Vec2>;

constexpr float NO_NUMBER = std::numeric_limits<float>::quiet_NaN();

class PhysicsTest : public testing::Test {
protected:
    void simulate(float seconds) {
        // Rounds to whole steps of 1/120 second, so a quarter of a second is 30 steps.
        for (int i = 0; i < std::lround(seconds * 120); ++i) physics::step(world.get(), 1.0f / 120);
    }

    // Gives null if the position isn't a number, or during a step.
    b2Body* makeBody(b2Vec2 position, b2BodyType type = b2_dynamicBody) {
        b2BodyDef definition;
        definition.type = type;
        definition.position = position;
        return createBody(world.get(), definition);
    }

    b2Fixture* addBall(b2Body* body, float density = 1, float radius = 0.25f) {
        // Full restitution: a ball leaves a wall as fast as it came, so its direction tells
        // whether it was hit.
        return addShape(body, circle(radius), {.density = density, .restitution = 1});
    }

    b2Body* throwBall(b2Vec2 from, b2Vec2 velocity) {
        b2Body* ball = makeBody(from);
        addBall(ball);
        ball->SetLinearVelocity(velocity);
        return ball;
    }

    struct DestroyWorld {
        void operator()(b2World* one) const { destroyWorld(one); }
    };
    // Without gravity a thrown ball flies straight on; tests that need weight set gravity
    // themselves.
    std::unique_ptr<b2World, DestroyWorld> world{createWorld({0, 0})};
    ErrorLines errors;
};

TEST_F(PhysicsTest, AChainThatIsTooLongSagsBetweenItsEndsAndBendsNoFurtherThanItMay) {
    b2Body* ground = makeBody({0, 0}, b2_staticBody);
    world->SetGravity({0, -10});
    // The ends are 8 apart and the slack makes the chain 8 * 1.25 = 10 long, which is 20 links of
    // 0.5.
    const HangingChain chain{.from = {0, 0}, .to = {8, 0}, .linkLength = 0.5f, .slack = 1.25f, .limit = 0.2f};
    const auto links = hangChain(ground, chain, [this](const b2Vec2& center, float) {
        b2Body* link = makeBody(center);
        // Damping lets the swinging die down within the ten seconds, so that the chain is measured
        // almost at rest.
        link->SetLinearDamping(1);
        addShape(link, box({0.25f, 0.05f}), {.density = 20, .solid = false});
        return link;
    });
    ASSERT_EQ(links.size(), 20u);

    simulate(10);
    // A link's ends lie 0.25 to either side of its middle, so the outer ends of the first and last
    // link must stay at the anchors.
    EXPECT_LT(b2Distance(links.front()->GetWorldPoint({-0.25f, 0}), chain.from), 0.05f);
    EXPECT_LT(b2Distance(links.back()->GetWorldPoint({0.25f, 0}), chain.to), 0.05f);
    EXPECT_LT(links[10]->GetPosition().y, -2);
    // This is three times the limit between links, so the limit can't be at work where the chain
    // is fastened.
    EXPECT_LT(links.front()->GetAngle(), -0.6f) << "the ends turn freely";
    for (std::size_t i = 1; i + 1 < links.size(); ++i) {
        // The limit of 0.2 plus a little for the solver's inexactness.
        EXPECT_LT(std::abs(links[i]->GetAngle() - links[i - 1]->GetAngle()), 0.21f) << i;
    }
}

}  // namespace

TEST_F(PhysicsTest, WallsHoldFromBothSides) {
    const Points ring{{-2, -2}, {2, -2}, {2, 2}, {-2, 2}};
    // Box2D's chains stop bodies from one side only, which depends on the order of the corners.
    // Both orders must hold here.
    const Points backwards(ring.rbegin(), ring.rend());
    for (const Points& points : {ring, backwards}) {
        b2Body* wall = makeBody({0, 0}, b2_staticBody);
        ASSERT_TRUE(addChain(wall, points, true, {}));
        // At this speed the ball covers about 21 units sideways in three seconds, in a room 4
        // wide, so it meets the walls several times.
        b2Body* inside = throwBall({0.3f, 0}, {7, 3});
        b2Body* outside = throwBall({-5, 0.1f}, {7, 0});
        simulate(3);
        EXPECT_LT(std::abs(inside->GetPosition().x), 2);
        EXPECT_LT(std::abs(inside->GetPosition().y), 2);
        EXPECT_LT(outside->GetPosition().x, -5);  // thrown back
        // The next ring has to start in an empty world.
        for (b2Body* body : {wall, inside, outside}) destroyBody(body);
    }

    // Between a floor and a ceiling, both hit from below and from above.
    b2Body* house = makeBody({0, 0}, b2_staticBody);
    addChain(house, {{-9, 0}, {0, 0}, {9, 0}}, false, {});
    addEdge(house, {-9, 6}, {9, 6}, {});
    struct Throw {
        float height, speed;
    };
    // In turn: the floor from below and from above, then the ceiling from below and from above.
    for (const auto& [height, speed] : {Throw{-1, 5}, {1, -5}, {5, 5}, {7, -5}}) {
        b2Body* ball = throwBall({1, height}, {0, speed});
        // Long enough for one hit, too short for a second. From height 1 the ball touches the
        // floor after 0.15 s, and would need another 1.1 s to the ceiling.
        simulate(1);
        // The product is negative only if the vertical speed has changed its sign.
        EXPECT_LT(ball->GetLinearVelocity().y * speed, 0) << "thrown back from " << height;
        destroyBody(ball);
    }
}

TEST_F(PhysicsTest, NoBallSlipsThroughWhereWallsEnd) {
    const struct {
        const char* place;
        std::vector<Points> walls;
    } cases[] = {{"a free end", {{{0, 0}, {0, -3}}}},
                 {"a sharp corner", {{{-1, -3}, {0, 0}}, {{0, 0}, {1, -3}}}},
                 {"a slight bend", {{{-3, -0.2f}, {0, 0}}, {{3, -0.2f}, {0, 0}}}}};
    for (const auto& [place, walls] : cases) {
        // Each case gets a fresh world, so the walls of the one before are gone.
        world.reset(createWorld({0, 0}));
        // Each wall is a body of its own, so no chain knows how its neighbour goes on.
        for (const Points& wall : walls) addChain(makeBody({0, 0}, b2_staticBody), wall, false, {});
        // Aimed exactly at the origin, where the walls end or meet. Unhindered, the ball would be
        // at -4 after the second.
        b2Body* ball = throwBall({0, 2}, {0, -6});
        simulate(1);
        EXPECT_GT(ball->GetPosition().y, 0) << place;
    }
}

TEST_F(PhysicsTest, ABallSlidesFromOneWallOntoTheNextWithoutABump) {
    world->SetGravity({0, -10});
    b2FixtureDef smooth;
    // Box2D takes the root of the product of both frictions, so zero on the floor alone is enough.
    smooth.friction = 0;
    for (int i = 0; i < 20; ++i)
        addChain(makeBody({static_cast<float>(i), 0}, b2_staticBody), {{0, 0}, {1, 0}}, false, smooth);
    b2Body* ball = makeBody({0.5f, 0.25f});
    // For restitution Box2D takes the larger value, so the ball's own 1 has to go or it would hop.
    addBall(ball)->SetRestitution(0);
    ball->SetLinearVelocity({5, 0});
    // Takes the ball from 0.5 to about 15.5, over 15 seams between separate bodies.
    simulate(3);
    EXPECT_NEAR(ball->GetLinearVelocity().x, 5, 0.01f);
}

TEST_F(PhysicsTest, ABoxSlidesOverTheJointsOfAWall) {
    world->SetGravity({0, -10});
    Points points;
    // One wall with a corner every half unit, where a sliding box could catch on an inner edge.
    for (int i = 0; i <= 40; ++i) points.emplace_back(static_cast<float>(i) / 2, 0);
    b2FixtureDef smooth;
    smooth.friction = 0;
    addChain(makeBody({0, 0}, b2_staticBody), points, false, smooth);

    // Half the box is 0.25 high, so it starts 0.01 above the floor.
    b2Body* box = makeBody({1, 0.26f});
    b2PolygonShape shape;
    shape.SetAsBox(0.25f, 0.25f);
    smooth.shape = &shape;
    smooth.density = 1;
    createFixture(box, smooth);
    box->SetLinearVelocity({5, 0});
    simulate(3);
    // 1 + 5 * 3 = 16, which holds only if no corner slowed the box.
    EXPECT_NEAR(box->GetPosition().x, 16, 0.1f);
    EXPECT_NEAR(box->GetLinearVelocity().x, 5, 0.01f);
}

// A body without mass wouldn't move at all.
TEST_F(PhysicsTest, BodiesWithoutHeavyShapesWeighOneKilogram) {
    b2Body* thrown = makeBody({0, 0});
    // Chains have no mass in Box2D, whatever their density.
    addChain(thrown, {{-1, 0}, {0, 1}, {1, 0}}, false, {});
    b2Body* freed = makeBody({5, 0}, b2_staticBody);
    addBall(freed, 0);
    // Static while it got its weightless ball: the kilogram has to come with the change of type.
    setType(freed, b2_dynamicBody);
    b2Body* emptied = makeBody({10, 0});
    // The heavy ball's mass must go with it and leave the kilogram, not zero.
    destroyFixture(addBall(emptied, 20));
    b2Body* reset = makeBody({15, 0});  // behind the adapter's back: it weighs something again with the next step
    reset->ResetMassData();

    for (b2Body* body : {thrown, freed, emptied}) {
        body->ApplyLinearImpulseToCenter({0, 4}, true);
        body->ApplyAngularImpulse(1, true);
        // An impulse of 4 on 1 kg gives 4 m/s. The turning impulse does nothing, for such a body
        // has no inertia to turn against.
        EXPECT_EQ(body->GetLinearVelocity().y, 4);
        EXPECT_EQ(body->GetAngularVelocity(), 0);
    }
    world->SetGravity({0, -10});
    simulate(1);
    // Up by 4 and down by 10 / 2 = 5 in one second makes -1. The body that was reset had no throw
    // and just falls by 5.
    for (b2Body* body : {thrown, freed, emptied}) EXPECT_NEAR(body->GetPosition().y, -1, 0.1f);
    EXPECT_NEAR(reset->GetPosition().y, -5, 0.1f);
}

// Also when the body gets its shapes long after the joint: at 1 hertz, pulled by 1 m or turned by 1 radian, it is in
// the middle after a quarter of a second, whatever it weighs.
TEST_F(PhysicsTest, SpringsAreAsSoftForHeavyBodiesAsForLightOnes) {
    b2Body* ground = makeBody({0, 0}, b2_staticBody);
    for (float density : {0.1f, 1.0f, 200.0f}) {
        b2Body* hanging = makeBody({4, 0});
        b2DistanceJointDef rod;
        rod.Initialize(ground, hanging, {0, 0}, {4, 0});
        // One hertz without damping: the body passes its resting place after a quarter of the
        // period.
        setSpring(createJoint(world.get(), rod), 1, 0);

        b2Body* dragged = makeBody({20, 0});
        b2MouseJointDef finger;
        finger.bodyA = ground;
        finger.bodyB = dragged;
        finger.target = {20, 0};
        // High enough not to cap the pull: the heaviest ball weighs about 39 kg and needs some
        // 1,550 N at a distance of 1 m.
        finger.maxForce = 1e6f;
        auto* drag = static_cast<b2MouseJoint*>(createJoint(world.get(), finger));
        setSpring(drag, 1, 0);

        b2Body* welded = makeBody({40, 0});
        b2WeldJointDef weld;
        weld.Initialize(ground, welded, {40, 0});
        setSpring(createJoint(world.get(), weld), 1, 0);

        // Only now do the bodies get their weight. Stiffness for a given frequency grows with the
        // mass, so what was right when setSpring() was called has to be adapted afterwards.
        for (b2Body* body : {hanging, dragged, welded}) addBall(body, density);
        setTransform(hanging, {5, 0}, 0);
        // A mouse joint pulls towards its target, so here the target moves instead of the body.
        drag->SetTarget({21, 0});
        setTransform(welded, {40, 0}, 1);
        simulate(0.25f);
        EXPECT_NEAR(hanging->GetPosition().x, 4, 0.15f) << density;
        EXPECT_NEAR(dragged->GetPosition().x, 21, 0.15f) << density;
        EXPECT_NEAR(welded->GetAngle(), 0, 0.15f) << density;
        for (b2Body* body : {hanging, dragged, welded}) destroyBody(body);
    }
}

TEST_F(PhysicsTest, RodsWithoutFrequencyAreRigidAndSpringsTakeANewLength) {
    b2Body* ground = makeBody({0, 0}, b2_staticBody);
    b2DistanceJointDef definition;
    definition.bodyA = ground;
    definition.length = 2;
    // The definition is shared by both rods; only the second body is replaced for each.
    const auto hang = [&](float hertz) {
        definition.bodyB = throwBall({2, 0}, {3, 0});
        auto* rod = static_cast<b2DistanceJoint*>(createJoint(world.get(), definition));
        setSpring(rod, hertz, 1);
        return rod;
    };
    b2DistanceJoint* rigid = hang(0);
    b2DistanceJoint* soft = hang(4);
    simulate(0.1f);
    EXPECT_NEAR(rigid->GetBodyB()->GetPosition().Length(), 2, 0.01f);
    EXPECT_GT(soft->GetBodyB()->GetPosition().Length(), 2.05f);
    // A new length doesn't move the ball at once; the spring draws it there over the next two
    // seconds.
    soft->SetLength(5);
    simulate(2);
    EXPECT_NEAR(soft->GetBodyB()->GetPosition().Length(), 5, 0.01f);
    // Frequency 0 turns the spring back into a rod. Without it, a ball at speed 9 would get 0.9
    // further away in the tenth of a second.
    setSpring(soft, 0, 0);
    soft->GetBodyB()->SetLinearVelocity({9, 0});
    simulate(0.1f);
    EXPECT_NEAR(soft->GetBodyB()->GetPosition().Length(), 5, 0.01f);
}

// Each of these would end the program if it reached the library.
TEST_F(PhysicsTest, ImpossibleNumbersMakeNothing) {
    b2Body* body = makeBody({0, 0});
    struct Chain {
        Points points;
        bool closed;
        int corners;  // of what is made, 0: nothing
    };
    // Points closer than Box2D's slop of 0.005 to the one before are merged, and points that
    // aren't numbers are dropped. In the first row the second zero and 1.004 go, which leaves 0, 1
    // and 2. A ring needs three different corners; an open chain needs two.
    const Chain chains[] = {
        {{{0, 0}, {0, 0}, {1, 0}, {1.004f, 0}, {2, 0}}, false, 3},
        {{{0, 0}, {1, 0}, {1, 1}, {0, 0.001f}}, true, 4},  // the first one stands at both ends
        {{{0, 0}, {NO_NUMBER, 0}, {1, 0}}, false, 2},
        {{{0, 0}, {0.004f, 0}}, false, 0},
        {{{0, 0}, {1, 0}, {0, 0}}, true, 0},
        {{}, false, 0},
        {{}, true, 0},
    };
    for (const auto& [points, closed, corners] : chains) {
        const b2Fixture* chain = addChain(body, points, closed, {});
        EXPECT_EQ(chain ? static_cast<const b2ChainShape*>(chain->GetShape())->m_count : 0, corners);
    }
    EXPECT_FALSE(addEdge(body, {1, 1}, {1, 1}, {}));
    // fresh() counts the lines since it was last asked, so this also sets the start for the five
    // refusals below.
    EXPECT_EQ(errors.fresh(), 0u);  // level files hold such points

    EXPECT_FALSE(makeBody({NO_NUMBER, 0}));
    EXPECT_FALSE(addBall(body, -1));
    // A definition without a shape; the joint after it has no bodies.
    EXPECT_FALSE(createFixture(body, {}));
    EXPECT_FALSE(createJoint(world.get(), b2RevoluteJointDef()));
    setTransform(body, {0, NO_NUMBER}, 0);
    EXPECT_EQ(errors.fresh(), 5u);
    EXPECT_EQ(body->GetPosition(), b2Vec2(0, 0));

    b2PolygonShape line;
    // A box without height has no area from which Box2D could work out a mass, yet the shape is
    // accepted.
    line.SetAsBox(1, 0);
    b2FixtureDef flat;
    flat.shape = &line;
    flat.density = 1;
    EXPECT_TRUE(createFixture(body, flat));

    struct : b2RayCastCallback {
        float ReportFixture(b2Fixture*, const b2Vec2&, const b2Vec2&, float) override { return 1; }
    } callback;
    // A ray without length has no direction and must be caught before Box2D sees it.
    rayCast(world.get(), &callback, {1, 1}, {1, 1});
    // The world must still run with what has been let in.
    simulate(0.1f);
}

TEST_F(PhysicsTest, LimitsMayComeInEitherOrder) {
    b2Body* ground = makeBody({0, 0}, b2_staticBody);
    b2Body* door = makeBody({1, 0});
    addBall(door);
    b2RevoluteJointDef hinge;
    hinge.Initialize(ground, door, {0, 0});
    hinge.enableLimit = true;
    // Lower and upper are given the wrong way round and have to be swapped before the joint is
    // made.
    hinge.lowerAngle = 0.5f;
    hinge.upperAngle = -0.5f;
    auto* joint = static_cast<b2RevoluteJoint*>(createJoint(world.get(), hinge));
    EXPECT_EQ(joint->GetLowerLimit(), -0.5f);
    door->SetLinearVelocity({0, 9});
    simulate(1);
    // The throw turns the door counterclockwise until the upper limit stops it.
    EXPECT_NEAR(joint->GetJointAngle(), 0.5f, 0.05f);
    setLimits(joint, 2, 1);
    EXPECT_EQ(joint->GetLowerLimit(), 1);
    EXPECT_EQ(joint->GetUpperLimit(), 2);
}

TEST_F(PhysicsTest, NothingIsMadeMovedOrDestroyedDuringAStep) {
    // Box2D calls this in the middle of a step, when its lists mustn't change. Five calls that
    // make something and five that destroy, move or step are each refused with an error line,
    // hence the ten below.
    struct Meddler : b2ContactListener {
        void BeginContact(b2Contact* contact) override {
            b2Body* body = contact->GetFixtureA()->GetBody();
            b2World* world = body->GetWorld();
            b2BodyDef definition;
            EXPECT_FALSE(createBody(world, definition));
            EXPECT_FALSE(createFixture(body, {}));
            EXPECT_FALSE(addChain(body, {{0, 0}, {1, 0}}, false, {}));
            EXPECT_FALSE(addEdge(body, {0, 0}, {1, 0}, {}));
            EXPECT_FALSE(createJoint(world, b2RevoluteJointDef()));
            destroyFixture(contact->GetFixtureA());
            destroyBody(body);
            setType(body, b2_staticBody);
            setTransform(body, {99, 99}, 0);
            physics::step(world, 1);
            b2Filter nothing;
            nothing.maskBits = 0;
            // With an empty mask the two balls no longer collide, so contact begins once and the
            // ten lines aren't repeated.
            setFilter(contact->GetFixtureA(), nothing);  // this is allowed
        }
    } meddler;
    world->SetContactListener(&meddler);
    b2Body* left = throwBall({-1, 0}, {2, 0});
    b2Body* right = throwBall({1, 0}, {-2, 0});
    simulate(1);
    EXPECT_EQ(errors.count(), 10u);
    EXPECT_EQ(world->GetBodyCount(), 2);
    EXPECT_EQ(left->GetType(), b2_dynamicBody);
    EXPECT_LT(left->GetPosition().x, 0);  // thrown back by the other one
    // Which ball is fixture A isn't fixed. One mask is 0 and the other still the default 0xffff,
    // so the sum is the same either way.
    EXPECT_EQ(left->GetFixtureList()->GetFilterData().maskBits + right->GetFixtureList()->GetFilterData().maskBits,
              0xffff);
}

TEST_F(PhysicsTest, TheTwoSidesOfAWallAreOneShape) {
    b2Body* body = makeBody({0, 0}, b2_staticBody);
    b2Fixture* ball = addBall(body);
    // Its two sides have equal corner lists, so comparing corners can't tell them apart.
    b2Fixture* chain = addChain(body, {{0, 3}, {1, 3}, {0, 3}}, false, {});  // reads the same in both directions
    b2Fixture* ring = addChain(body, {{5, 5}, {6, 5}, {6, 6}}, true, {});
    // Has the same corners as the ring on the same body; the sides of one must not be taken for
    // those of the other.
    b2Fixture* twin = addChain(body, {{5, 5}, {6, 5}, {6, 6}}, true, {});
    b2Fixture* edge = addEdge(body, {8, 0}, {8, 1}, {});
    // Newest first, as Box2D keeps its fixtures, with each wall listed once.
    EXPECT_EQ(shapesOf(body), (std::vector<b2Fixture*>{edge, twin, ring, chain, ball}));
    EXPECT_TRUE(isWall(ring) && isWall(edge) && !isWall(ball));

    const RefPtr<Ref> wall = RefPtr<Ref>::adopt(new Ref);
    b2Filter filter;
    filter.groupIndex = -3;
    // Set on one side only; the checks below read them from the other.
    setOwner(ring, wall);
    setFilter(ring, filter);
    setSensor(ring, true);
    b2Fixture* back = otherSideOf(ring);
    ASSERT_TRUE(back && back != twin);
    EXPECT_EQ(owner(back), wall);
    EXPECT_EQ(back->GetFilterData().groupIndex, -3);
    EXPECT_TRUE(back->IsSensor());
    EXPECT_FALSE(twin->IsSensor() || owner(twin));
    EXPECT_EQ(otherSideOf(back), ring);

    // Destroying either side takes the whole wall away; the twin stays.
    destroyFixture(back);
    EXPECT_EQ(shapesOf(body), (std::vector<b2Fixture*>{edge, twin, chain, ball}));
}
