/*
 * Runs real Box2D bodies in the session's collision world and compares them with the entities on
 * the stage. A test places an entity, lets a builder give it a body, and then runs frames, in
 * which the world steps and the entities follow their bodies. One physics unit is 32 units of the
 * view, so most expected numbers are divided by that. The number given to setHolder is the type
 * that the other side of a contact sees, and contacts are reported only while a listener is set on
 * the world.
 */
#include "engine/physics/Physics.h"
#include "muvex/model/collision/Box2dDebugScreenObject.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/ContactListener.h"
#include "muvex/model/collision/PhysicsDebugDraw.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/utils/Config.h"
#include "muvex/view/ViewLayer.h"
#include "tests/Picture.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

#include <numbers>

using namespace muvex;
using engine::Vec2;
using testing::ElementsAre;

namespace {

// Remembers the kinds of things it has touched.
struct Thing : CollisionEntity {
    void handleCollision(CollisionEntityHolder* other, b2Body*) override { touched.push_back(other->type); }
    std::vector<int> touched;
};

class CollisionTest : public Play {
protected:
    CollisionWorld* world() { return session->getCollisionWorld(); }
    Thing* thing(const Vec2& position, const engine::Size& size = {32, 32}) {
        auto* made = autoreleased(new Thing);
        made->init();
        // The size has to be set before a body is built, because builders take it from the entity
        // unless they are told otherwise.
        made->setContentSize(size);
        made->hook().pos(position).view().updatable();
        return made;
    }
    // Counts physics steps, which aren't the same as frames, so contacts are compared with this
    // number.
    uint64_t steps() { return world()->getCollisionWorldTimeStepSupplier()->getStepCount(); }
};

b2Filter filterOf(b2Fixture* fixture) { return fixture->GetFilterData(); }

}  // namespace

TEST_F(CollisionTest, ABoxFallsAndRestsOnTheGroundWhichItTellsInEveryStep) {
    // The world keeps a plain pointer to the listener. Since it lives on the stack, the world has
    // to end within this test.
    ContactListener listener;
    world()->getWorld()->SetContactListener(&listener);
    world()->setGravity({0, -10});
    Thing* ground = thing({160, 20}, {320, 40});
    world()->createBoxBody().setDynamic(false).setHolder(1).build(ground);
    Thing* box = thing({160, 200});
    world()->createBoxBody().setHolder(2).build(box);

    run.frames(30);
    EXPECT_LT(box->getPositionY(), 190);
    EXPECT_TRUE(box->touched.empty());
    ASSERT_TRUE(run.runUntil([&] { return !box->touched.empty(); }, 120));
    run.frames(15);
    // The ground's upper edge is at 20 + 40 / 2 = 40, and the box rests with its centre half its
    // height, 16, above that.
    EXPECT_NEAR(box->getPositionY(), 40 + 16, 0.6f);
    EXPECT_NEAR(ground->getPositionY(), 20, 0.001f);

    box->touched.clear();
    ground->touched.clear();
    const auto before = steps();
    run.frames(3);
    // One entry for each step, and each the other's type: the box sees only 1, the ground only 2.
    EXPECT_EQ(box->touched, std::vector<int>(steps() - before, 1));
    EXPECT_EQ(ground->touched, std::vector<int>(steps() - before, 2));
    end();  // with the listener still there
}

TEST_F(CollisionTest, TimePassesInFixedStepsAndAHitchOnlySlowsTheGameDown) {
    auto* supplier = world()->getCollisionWorldTimeStepSupplier();
    const auto stepsIn = [&](float dt) {
        const auto before = steps();
        world()->update(dt);
        return steps() - before;
    };
    // The test steps the world by hand from here. update still works while the world isn't
    // running.
    world()->setRunning(false);
    const float time = supplier->getTime();
    // A whole second would need 120 steps. At most three are made and the rest is dropped, so the
    // time moves on by 3 / 120 = 0.025 seconds.
    EXPECT_LE(stepsIn(1), 3u);
    EXPECT_NEAR(supplier->getTime() - time, 0.025f, 1e-5f);
    supplier->setStepTimeScale(0);
    EXPECT_EQ(stepsIn(1), 0u);
    supplier->setStepTimeScale(1);
    uint64_t sum = 0;
    for (int i = 0; i < 60; ++i) sum += stepsIn(1.0f / 60);
    // Sixtieths of a second don't add up exactly in floating point, so one step more or less is
    // allowed.
    EXPECT_NEAR(sum, 120, 1);

    // Listeners may take each other out.
    std::vector<std::string> calls;
    const AtomicRef<engine::Ref*> a = autoreleased(new engine::Ref), b = autoreleased(new engine::Ref);
    supplier->addPreSolveListener(a, [&](float) {
        calls.push_back("a");
        // Both are removed while the listeners are being called. b must not be called any more in
        // this round, although it was there when the round began.
        supplier->removePreSolveListener(a);
        supplier->removePreSolveListener(b);
    });
    supplier->addPreSolveListener(b, [&](float) { calls.push_back("b"); });
    // Enough time for two steps, so a single call of a also shows that its removal holds for the
    // next step.
    stepsIn(0.02f);
    EXPECT_THAT(calls, ElementsAre("a"));
    run.frame();
    // Once the frame has run, the test's own reference is the last one, so the supplier hasn't
    // kept the removed listener's target.
    EXPECT_EQ(a->getReferenceCount(), 1u);
}

TEST_F(CollisionTest, BodiesHaveTheSizeOfTheirEntityUnlessToldOtherwise) {
    const auto radiusOf = [](CollisionEntity* entity) {
        return entity->getBody()->GetFixtureList()->GetShape()->m_radius;
    };
    Thing* ball = thing({64, 96}, {40, 40});
    // The radius is given in view units: 16 / 32 = 0.5.
    world()->createRoundBody().radius(16).build(ball);
    EXPECT_EQ(ball->getBody()->GetPosition(), b2Vec2(2, 3));
    EXPECT_FLOAT_EQ(radiusOf(ball), 0.5f);
    ball->setScale(0.5f);
    // Without a radius half of the scaled width counts: 40 * 0.5 / 2 = 10, and 10 / 32 = 0.3125. A
    // radius of 0, as below, means the same as none.
    world()->createRoundBody().build(ball);
    EXPECT_FLOAT_EQ(radiusOf(ball), 0.3125f);
    world()->createRoundBody(ball, 0);
    EXPECT_FLOAT_EQ(radiusOf(ball), 0.3125f);

    // The body takes physics units and radians. One unit becomes 32 in the view, and a quarter
    // turn becomes -90, since the body turns counterclockwise and the view counts degrees
    // clockwise.
    ball->getBody()->SetTransform({1, 1}, std::numbers::pi_v<float> / 2);
    run.frame();
    EXPECT_NEAR(ball->getPosition().distance({32, 32}), 0, 0.01f);
    EXPECT_NEAR(ball->getRotation(), -90, 0.01f);
    ball->setBodyRotation(0);
    ball->syncViewWithPhysics();
    EXPECT_NEAR(ball->getBody()->GetAngle(), std::numbers::pi_v<float> / 2, 0.001f);
    // The ball was given a body three times, and each new one has to end the one before.
    EXPECT_EQ(world()->getWorld()->GetBodyCount(), 2) << "the ground and the ball's latest";
}

TEST_F(CollisionTest, TheShapeOfAWallNamesItsHolderForAsLongAsThatLives) {
    Thing* wall = thing({0, 0});
    world()->createRectBody(wall);
    b2Body* body = wall->getBody();
    EXPECT_EQ(engine::physics::owner(body->GetFixtureList()), CollisionEntityHolder::of(body));
    // A new holder takes the place of the old one. The shape still refers to the old one and must
    // then read null instead of pointing at something that is gone.
    CollisionEntityHolder::attach(body, wall, 3);
    EXPECT_EQ(engine::physics::owner(body->GetFixtureList()), nullptr);
}

TEST_F(CollisionTest, FiltersSpreadFromTheFirstShapeToAllAndCollisionsGoOffAndOn) {
    Thing* wall = thing({0, 0});
    world()->createRectBody(wall);
    b2Body* body = wall->getBody();
    b2CircleShape circle;
    // A second shape added directly to the body has its own default filter, so the loop below can
    // tell whether the changes reach every shape.
    body->CreateFixture(&circle, 0);
    using Filters = CollisionEntityFilterManager;
    Filters::setMask(body, 0x00ff);
    // The category is added to the default bit: 0x0001 and 0x0004 make 0x0005.
    Filters::addCategory(body, 0x0004);
    for (b2Fixture* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        EXPECT_EQ(filterOf(fixture).categoryBits, 0x0005);
        EXPECT_EQ(filterOf(fixture).maskBits, 0x00ff);
    }
    // One bit in common is enough: 0x00ff and 0x0180 share 0x0080, while 0x0100 lies outside the
    // mask.
    EXPECT_TRUE(Filters::hasMask(body, 0x0180));
    EXPECT_FALSE(Filters::hasMask(body, 0x0100));

    wall->setCollisionEnabled(false);
    // With an empty mask the shape collides with nothing. The former mask has to be kept
    // somewhere, as enabling brings it back.
    EXPECT_EQ(filterOf(body->GetFixtureList()).maskBits, 0);
    run.allowError("setCollisionEnabled");
    wall->setCollisionEnabled(false);  // the second time must not lose the mask
    wall->setCollisionEnabled(true);
    EXPECT_EQ(filterOf(body->GetFixtureList()).maskBits, 0x00ff);

    std::vector<int> categories;
    // Categories are handed out from the highest of the 16 bits down to the lowest. After that
    // none is left, and a further request is an error.
    for (int i = 0; i < 16; ++i) categories.push_back(world()->popNextFilterCategory());
    EXPECT_EQ(categories.front(), 0x8000);
    EXPECT_EQ(categories.back(), 0x0001);
    run.allowError("popNextFilterCategory");
    world()->popNextFilterCategory();
}

TEST_F(CollisionTest, EntitiesMayOutliveTheirWorld) {
    const AtomicRef<Thing*> ball = thing({10, 10});
    world()->createRoundBody().setHolder(1).build(ball);
    // Out of the view, the ball is held by the test's reference alone and so survives the end of
    // the stage. Its body doesn't, and getBody must not return the old pointer.
    ball->removeFromView();
    run.frame();
    end();
    EXPECT_EQ(ball->getBody(), nullptr);
}

TEST_F(CollisionTest, AFingerDragsAnEntityUntilItIsLetGoOrItsBodyEnds) {
    Thing* ball = thing({100, 100});
    world()->createRoundBody().build(ball);
    run.frame();
    world()->createMouseJoint(ball);
    world()->createMouseJoint(ball);  // changes nothing
    const auto joints = [&] { return world()->getWorld()->GetJointCount(); };

    run.press({200, 200});
    run.frame();
    EXPECT_EQ(joints(), 0) << "beside the ball";
    run.release();

    run.press({100, 100});
    run.move({180, 140}, 10);
    // The joint pulls the ball along rather than placing it under the finger, so it gets time to
    // arrive.
    run.frames(120);
    EXPECT_NEAR(ball->getPosition().distance({180, 140}), 0, 2);
    run.release();
    run.frame();
    EXPECT_EQ(joints(), 0);

    run.press({180, 140});
    run.frame();
    EXPECT_EQ(joints(), 1);
    // Box2D destroys a body's joints together with the body. The finger is still down, so the move
    // and the release that follow must not use the joint any more.
    ball->freeBody();
    run.move({10, 10}, 3);
    run.release();
    run.frame();

    ball->setPosition({180, 140});
    // The ball has a new body but no new call of createMouseJoint. The first call still holds, and
    // the press makes a joint for the new body.
    world()->createRoundBody().build(ball);
    run.press({180, 140});
    run.frame();
    EXPECT_EQ(joints(), 1);
    // Ends the joint at once, in the middle of a drag. The release afterwards finds nothing to let
    // go of.
    world()->destroyMouseJoint(ball);
    EXPECT_EQ(joints(), 0);
    run.release();
    run.frame();
}

TEST_F(CollisionTest, DevelopersSeeTheBodies) {
    PhysicsDebugDraw drawing(PHYSICS_TO_VIEW);
    drawing.SetFlags(b2Draw::e_shapeBit | b2Draw::e_centerOfMassBit | b2Draw::e_aabbBit | b2Draw::e_jointBit);
    world()->getWorld()->SetDebugDraw(&drawing);
    Thing* box = thing({100, 300}, {100, 60});
    box->setRotation(-20);
    world()->createBoxBody().build(box);
    world()->createRoundBody().radius(40).build(thing({220, 320}));
    world()->createChainBody({{20, 60}, {100, 20}, {200, 80}, {300, 40}}, false);
    // The bridge is there for its joints, which the drawing is told to show as well.
    world()->createBridgeBody().from({40, 200}).to({280, 200}).linkLength(1).lengthRatio(1).build();
    auto* overlay = autoreleased(new Box2dDebugScreenObject(world()));
    overlay->init();
    overlay->hook().view();
    const engine::Image without = run.picture();
    Config::getInstance()->setValue("b2DebugDraw", true);
    expectPicture(run.picture(), "physics");
    Config::getInstance()->setValue("b2DebugDraw", false);
    // Switched off again, the picture has to equal the first one to the pixel, so the overlay
    // leaves nothing behind.
    EXPECT_EQ(run.picture().pixels, without.pixels);
    // The world holds a plain pointer to the drawing, which ends with this function.
    world()->getWorld()->SetDebugDraw(nullptr);
}

TEST_F(CollisionTest, ABridgeHangsBetweenItsEnds) {
    const auto links = world()->createBridgeBody().from({0, 0}).to({320, 0}).linkLength(1).lengthRatio(1).build();
    // 320 units of the view are 10 in physics, so there are ten links of length 1, centred at 0.5,
    // 1.5 and so on. Nine joints lie between them and one at each end, which makes 11.
    ASSERT_EQ(links.size(), 10u);
    for (size_t i = 0; i < links.size(); ++i) {
        EXPECT_NEAR(links[i]->GetPosition().x, static_cast<float>(i) + 0.5f, 0.001f);
    }
    EXPECT_EQ(world()->getWorld()->GetJointCount(), 11);
    // No bridge comes about without a length for the links, nor when the distance, 10 / 32 =
    // 0.3125, is shorter than a single link.
    EXPECT_TRUE(world()->createBridgeBody().from({0, 0}).to({320, 0}).lengthRatio(1).build().empty());
    EXPECT_TRUE(world()->createBridgeBody().from({0, 0}).to({10, 0}).linkLength(1).lengthRatio(1).build().empty());
}

TEST_F(CollisionTest, AnEntityLearnsWhereAndFromWhichSideItWasTouched) {
    struct Ball : CollisionEntity {
        // The contact is looked at during the callback, because it is gone afterwards. The point
        // and the normal remain readable.
        void handleCollision(CollisionEntityHolder*, b2Body*) override { hadContact = listener.getContact(); }
        ContactListener listener;
        bool hadContact = false;
    };
    auto* ball = autoreleased(new Ball);
    ball->init();
    ball->hook().pos({160, 64}).view().updatable();
    world()->createRoundBody().radius(16).setHolder(2).build(ball);
    world()->createBoxBody().setDynamic(false).setHolder(1).build(thing({100, 16}, {320, 32}));
    world()->getWorld()->SetContactListener(&ball->listener);
    world()->setGravity({0, -10});

    ASSERT_TRUE(run.runUntil([&] { return ball->hadContact; }, 120));
    EXPECT_LT(ball->listener.getNormal().distance({0, 1}), 0.01f);
    // The ground's upper edge is at 16 + 16 = 32, which is 1 in physics, and the ball falls at 160
    // / 32 = 5. The normal points up, from the ground to the ball.
    EXPECT_LT(ball->listener.getPoint().distance({5, 1}), 0.05f);
    EXPECT_EQ(ball->listener.getContact(), nullptr);
    // The listener is part of the ball, so the world must forget it before the ball goes.
    world()->getWorld()->SetContactListener(nullptr);
}

TEST_F(CollisionTest, ABodyThatIsFreedInsideAContactIsGoneAfterTheStep) {
    struct Coin : CollisionEntity {
        // Box2D doesn't allow a body to be destroyed while the world is stepping, so the actual
        // end has to wait until the step is over.
        void handleCollision(CollisionEntityHolder*, b2Body*) override { freeBody(); }
    };
    ContactListener listener;
    world()->getWorld()->SetContactListener(&listener);
    world()->setGravity({0, -10});
    auto* coin = autoreleased(new Coin);
    coin->init();
    coin->setContentSize({32, 32});
    coin->hook().pos({160, 100}).view();
    world()->createBoxBody().setDynamic(false).setHolder(1).build(coin);
    Thing* ball = thing({160, 150});
    world()->createRoundBody().setHolder(2).build(ball);
    const int bodies = world()->getWorld()->GetBodyCount();

    run.frames(90);
    // The ball touched the coin in a single step. After that the coin's body no longer exists, and
    // the ball falls on past 100, where it would otherwise have come to rest.
    EXPECT_THAT(ball->touched, ElementsAre(1));
    EXPECT_EQ(world()->getWorld()->GetBodyCount(), bodies - 1);
    EXPECT_LT(ball->getPositionY(), 50);
    end();
}

TEST_F(CollisionTest, TheWorldEndsWithoutAskingOwnersThatAreGone) {
    b2Body* body = engine::physics::createBody(world()->getWorld(), b2BodyDef());
    // Nothing but the autorelease pool holds this owner, so it is gone after the next frame while
    // the body lives on. The body must then report no holder, and the end of the world must not
    // reach for the owner.
    engine::physics::setOwner(body, autoreleased(new engine::Ref));
    run.frame();
    EXPECT_EQ(CollisionEntityHolder::of(body), nullptr);
    end();
}
