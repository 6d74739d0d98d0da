/*
 * Chains of actions are built with actionhelper and scripted steps are handed to the action
 * manager, then frames are run and the nodes and a list of calls are checked. Most values are read
 * halfway through a movement, where a wrong order, target or ease shows at once. Every chain goes
 * through one shared builder, so a group must be closed before the chain is run. Scripted steps
 * run one after another until one has to wait for time, a tap, an event or another step.
 */
#include "engine/actions/MoveActions.h"
#include "engine/scene/Layer.h"
#include "muvex/model/actions/ActionSteps.h"
#include "muvex/model/actions/NodeActions.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::Node;
using engine::Vec2;
using testing::ElementsAre;

namespace {

// The scene holds the node from the start of each test, and calls records in which order the
// callbacks have run.
class ActionBuilderTest : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        node = Node::create();
        scene->addChild(node);
    }
    // Actions begin with the frame after the one that starts them.
    void seconds(float time) { run.frames(static_cast<int>(std::lround(time * 60)) + 1); }
    std::function<void()> call(const std::string& name) {
        // The name is copied but the test is held by pointer, so the callback must not outlive it.
        return [this, name] { calls.push_back(name); };
    }

    Node* node = nullptr;
    std::vector<std::string> calls;
};

using ScriptedActionsTest = ActionBuilderTest;

}  // namespace

TEST_F(ActionBuilderTest, StepsOfASequenceFollowOneAnotherAndThoseOfASpawnRunTogether) {
    Node* other = Node::create();
    scene->addChild(other);
    // The four ends close, in this order, the targeted group, the spawn, the repeat and the
    // sequence.
    actionhelper::newaction()
        ->sequence()
        ->moveto(1, {100, 0})
        ->spawn()
        ->moveby(1, Vec2(0, 50))
        ->scaleto(0.5f, 2)
        ->targeted(other)
        ->rotateto(1, 90)
        ->end()
        ->end()
        ->func(call("done"))
        ->repeat(3)
        ->func(call("again"))
        ->end()
        ->end()
        ->run(node);
    seconds(0.5f);
    EXPECT_NEAR(node->getPositionX(), 50, 0.1f);
    seconds(1);
    // 1.5 seconds in, the move is over and the spawn half done: y is at half of 50 and the other
    // node at half of 90 degrees, while the scaling took just 0.5 seconds and is finished.
    EXPECT_NEAR(node->getPositionY(), 25, 1);
    EXPECT_FLOAT_EQ(node->getScale(), 2);
    EXPECT_NEAR(other->getRotation(), 45, 2);
    // The rotation belongs to the targeted node alone.
    EXPECT_EQ(node->getRotation(), 0);
    seconds(0.5f);
    EXPECT_THAT(calls, ElementsAre("done", "again", "again", "again"));
}

TEST_F(ActionBuilderTest, AnEaseChangesTheLastStepAndStaysInItsGroup) {
    const auto xAt = [&](const std::function<void(actionhelper*)>& change) {
        node->setPosition(Vec2());
        auto* chain = actionhelper::newaction()->sequence()->moveto(1, {100, 0});
        // Changed before the sequence is closed, so the ease applies to the move and not to the
        // group around it.
        change(chain);
        chain->end()->run(node);
        seconds(0.5f);
        // The second half of the move would otherwise disturb the next measurement.
        node->stopAllActions();
        return node->getPositionX();
    };
    EXPECT_NEAR(xAt([](actionhelper*) {}), 50, 0.1f);
    EXPECT_NEAR(xAt([](actionhelper* chain) { chain->ease(11); }), 93.75f, 0.1f);  // 1 − 0.5⁴
    // Halfway through, a cubic start has covered 0.5 * 0.5 * 0.5 = 0.125 of the 100.
    EXPECT_NEAR(xAt([](actionhelper* chain) { chain->easecubicin(); }), 12.5f, 0.1f);
    // Neither of these numbers may change the even movement.
    EXPECT_NEAR(xAt([](actionhelper* chain) { chain->ease(0)->ease(31); }), 50, 0.1f);
}

TEST_F(ActionBuilderTest, WrongChainsAreLoggedAndDontSpoilTheNextOne) {
    for (const char* line : {"ActionUtils", "createAction"}) run.allowError(line);
    actionhelper::newaction()->sequence()->moveto(1, {100, 0})->run(node);  // never closed
    actionhelper::newaction()->end();
    actionhelper::newaction()->forever()->end()->run(node);
    // A call takes no time and can't be eased, yet it must still be made.
    actionhelper::newaction()->func(call("no ease"))->easesinein()->run(node);
    actionhelper::newaction()->moveto(1, {5, 5})->reverse()->getaction();
    // This chain is correct. That both calls arrive shows that nothing of the broken chains is
    // left in the builder.
    actionhelper::newaction()->sequence()->func(call("a"))->func(call("b"))->end()->run(node);
    run.frames(2);
    EXPECT_THAT(calls, ElementsAre("no ease", "a", "b"));
}

TEST_F(ActionBuilderTest, OneBuildRunsOnManyNodes) {
    Node* nodes[] = {Node::create(), Node::create(), Node::create()};
    actionhelper::newaction()->moveto(1, {100, 0})->tag(7);
    for (Node* each : nodes) {
        scene->addChild(each);
        // Runs a copy and keeps the build for the next node, until endclone.
        actionhelper::helper()->runclone(each);
    }
    actionhelper::helper()->endclone();
    seconds(0.5f);
    for (Node* each : nodes) {
        EXPECT_NEAR(each->getPositionX(), 50, 0.1f);
        EXPECT_TRUE(each->getActionByTag(7));
    }
}

TEST_F(ActionBuilderTest, AGradientTurnsIntoAnotherOne) {
    auto* sky = engine::GradientLayer::create({0, 0, 0, 255}, {0, 0, 0, 255});
    scene->addChild(sky);
    actionhelper::newaction()->gradientto(1, sky, {200, 0, 0, 255}, {0, 100, 0, 55})->run(sky);
    seconds(0.5f);
    EXPECT_NEAR(sky->getStartColor().r, 100, 2);
    EXPECT_NEAR(sky->getEndColor().g, 50, 2);
    // The opacity goes from 255 to 55 and is at 155 halfway.
    EXPECT_NEAR(sky->getEndOpacity(), 155, 2);
}

TEST_F(ActionBuilderTest, NodesFollowResizeAndLeaveTheView) {
    Node* leader = Node::create();
    scene->addChild(leader);
    leader->setPosition(100, 0);
    node->runAction(FollowNode::create(leader, {0, 10}, 0.1f));
    run.frames(2);
    // Each frame covers a tenth of what is left to (100, 10): x goes from 0 to 10 to 19, y from 0
    // to 1 to 1.9.
    EXPECT_NEAR(node->getPosition().distance({19, 1.9f}), 0, 0.1f);
    const auto hitch = FollowNode::create(leader, {0, 10}, 0.1f);
    hitch->startWithTarget(node);
    // Stepped by hand and not run on the node, so it isn't among the running actions counted
    // below.
    hitch->step(1);  // a long frame ends at the leader, not beyond
    EXPECT_EQ(node->getPosition(), Vec2(100, 10));
    leader->removeFromParent();
    run.frame();
    // With its leader gone from the scene, the action must end by itself.
    EXPECT_EQ(node->getNumberOfRunningActions(), 0u);

    node->setContentSize({50, 50});
    actionhelper::newaction()->resizeto(2, 100, 50)->run(node);
    seconds(1);
    EXPECT_NEAR(node->getContentSize().width, 75, 1);

    auto* entity = CollisionEntity::create();
    entity->hook().view();
    session->getCollisionWorld()->createRoundBody().radius(5).build(entity);
    actionhelper::newaction()->sequence()->zorder(5)->freebody()->removefromview()->end()->run(entity);
    // Keeps the entity alive after it has left the view, so that it can still be checked.
    const AtomicRef<CollisionEntity*> alive = entity;
    run.frames(2);
    EXPECT_EQ(entity->getLocalZOrder(), 5);
    EXPECT_FALSE(entity->getBody());
    EXPECT_FALSE(entity->hasParent());
}

TEST_F(ActionBuilderTest, ATimelineDrivesActionsBothWays) {
    const auto drive = [&](engine::IntervalAction* action, std::vector<float> steps) {
        std::vector<float> places;
        action->startWithTarget(node);
        for (const float dt : steps) {
            action->step(dt);
            places.push_back(node->getPositionX());
        }
        // Only the drive with three steps runs past an end: 0.5 - 0.75 lies before the start, so
        // it stops at 0 and is done. The drive with two steps is still under way.
        EXPECT_EQ(action->isDone(), steps.size() == 3);
        action->stop();
        node->setPosition(Vec2());
        return places;
    };
    auto* move = engine::MoveTo::create(1, {100, 0});
    EXPECT_THAT(drive(BoundAwareIntervalAction::create(move), {0, 0.5f, -0.75f}), ElementsAre(0, 50, 0));
    // The sign of the time is turned round, so -0.25 moves a quarter of the way forward.
    EXPECT_THAT(drive(NegateTime::create(move), {0, -0.25f}), ElementsAre(0, 25));

    std::vector<bool> backwards;
    const auto* call = ReversibleCallFunc::create([&](bool reversed) { backwards.push_back(reversed); }, false);
    // The copy keeps the direction given at creation and the reverse turns it, and the callback is
    // told which one it is.
    call->clone()->update(1);
    call->reverse()->update(1);
    EXPECT_THAT(backwards, ElementsAre(false, true));
}

// --- Scripted steps: tutorials and staged scenes ---

TEST_F(ScriptedActionsTest, StepsWithoutATimeRunInOneGoUntilOneWaits) {
    auto* sprite = engine::Sprite::create();
    Action* steps[] = {AddSpriteAction::create()->sprite(sprite)->zOrder(3), CallFuncAction::create()->func(call("a")),
                       DelayAction::create()->by(0.5f), CallFuncAction::create()->func(call("b"))};
    // No frame has run when the first checks come: the sprite is added and the first call made
    // within runActions, which gets as far as the delay.
    session->getActionManager()->runActions(steps, 4);
    EXPECT_EQ(sprite->getParent(), session->getScene());
    EXPECT_THAT(calls, ElementsAre("a"));
    seconds(0.4f);
    EXPECT_THAT(calls, ElementsAre("a"));
    seconds(0.2f);
    EXPECT_THAT(calls, ElementsAre("a", "b"));
}

TEST_F(ScriptedActionsTest, ATapEndsAWaitOnlyWhereItIsAccepted) {
    bool accepts = false;
    // The waits are far longer than the test, so only taps can bring the calls about.
    Action* steps[] = {DelayAction::create()->by(100)->tapFunction([&] { return accepts; }),
                       CallFuncAction::create()->func(call("accepted")), DelayAction::create()->by(100)->advanceByTap(),
                       CallFuncAction::create()->func(call("any"))};
    session->getActionManager()->runActions(steps, 4);
    const auto tap = [] { EventDispatcher::dispatchEvent(Event::ON_INPUT_TAP); };
    tap();
    EXPECT_TRUE(calls.empty());
    accepts = true;
    // The first tap was refused and left the wait standing. This one ends it, and the next call
    // follows within the same dispatch.
    tap();
    EXPECT_THAT(calls, ElementsAre("accepted"));
    run.frame();
    tap();
    EXPECT_THAT(calls, ElementsAre("accepted", "any"));
}

TEST_F(ScriptedActionsTest, StepsAreFinishedByOthersAndAllOfThemCanBeDropped) {
    auto* manager = session->getActionManager();
    const int id = EventDispatcher::registerEventName();
    run.allowError("registerEventName");
    // A block doesn't end by itself. The reference keeps the step for the checks made after it has
    // ended.
    AtomicRef<Action*> hint = BlockAction::create()->tag(5);
    hint->setNext(CallFuncAction::create()->func(call("after the hint")));
    Action* steps[] = {
        SpawnAction::create()->action(hint),
        EventAction::create()->id(id)->func([&](Event*) { manager->finishActionByTag(9, false); })->tag(9),
        EndAction::create()->byTag(5), BlockAction::create(), CallFuncAction::create()->func(call("never"))};
    manager->runActions(steps, 5);
    EXPECT_TRUE(hint->isRunning());
    EventDispatcher::dispatchEvent(id);
    EXPECT_FALSE(hint->isRunning());
    EXPECT_THAT(calls, ElementsAre("after the hint"));
    hint->finish();  // a second time: nothing

    // Dropping the blocked list must not run the steps behind the block.
    manager->dropAllActions();
    EXPECT_THAT(calls, ElementsAre("after the hint"));
}

TEST_F(ScriptedActionsTest, AnEngineActionIsAwaitedAndStopsWithItsStep) {
    auto* sprite = engine::Sprite::create();
    session->getScene()->addChild(sprite);
    const auto move = [&] {
        // Builds a new step on each call, since it is needed twice.
        return CallActionSpriteAction::create()->sprite(sprite)->action(engine::MoveBy::create(1, Vec2(60, 0)));
    };
    Action* steps[] = {move()->wait(), CallFuncAction::create()->func(call("arrived"))};
    session->getActionManager()->runActions(steps, 2);
    seconds(0.5f);
    EXPECT_TRUE(calls.empty());
    seconds(0.6f);
    EXPECT_THAT(calls, ElementsAre("arrived"));

    move()->wait()->runAction();
    seconds(0.5f);
    session->getActionManager()->dropAllActions();
    const float x = sprite->getPositionX();
    seconds(0.5f);
    // The sprite moves 60 units in a second, one in each frame. 1.1 allows for one last frame,
    // while a movement still running would add nearly 30.
    EXPECT_NEAR(sprite->getPositionX(), x, 1.1f);
}

TEST_F(ActionBuilderTest, ATargetedGroupRunsItsFirstStepAndDropsTheRestQuietly) {
    auto* other = Node::create();
    scene->addChild(other);
    // The group holds no sequence or spawn that could join two steps, so only the rotation runs
    // and the scale stays at 1. Unlike for the wrong chains above, no error is allowed for here.
    actionhelper::newaction()->targeted(other)->rotateto(0.1f, 90)->scaleto(0.1f, 2)->end()->run(node);
    seconds(0.5f);
    EXPECT_EQ(other->getRotation(), 90);
    EXPECT_EQ(other->getScale(), 1);
}
