/*
 * Runs every kind of action on nodes without a window and compares positions, looks and call
 * orders with values worked out by hand. Most tests start actions on a node and let a manager of
 * their own pass frames of 1/60 s; the scrubbing test calls update() on a sequence directly. As an
 * action's first frame shows its beginning, an action of one second needs 61 frames. The tests
 * rely on actions being released through the pool: the pointers they keep stay usable until it is
 * drained.
 */
#include "engine/actions/EaseAction.h"
#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/actions/StepActions.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/frame/ActionManager.h"
#include "engine/scene/Node.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// A node on a stage of its own, whose time passes by the frame. The first frame of an action shows its beginning.
class ActionsTest : public testing::Test {
protected:
    ActionsTest() { putOnStage(node); }
    ~ActionsTest() override {
        // The node gives up its hold on its actions first, so that draining the pool can free what
        // is left while the manager still exists.
        node.reset();
        AutoreleasePool::drain();
    }

    void putOnStage(Node* one) {
        // The node has no scene to give it a manager or to let it enter, so both are done by hand.
        one->setActionManager(manager);
        one->onEnter();
    }
    void frames(int count) {
        for (int i = 0; i < count; ++i) manager->update(1.0f / 60);
    }

    RefPtr<ActionManager> manager = ActionManager::create();
    RefPtr<Node> node = Node::create();
};

TEST_F(ActionsTest, EachKindIsWhereItShouldBeAfterOneTwoAndSixtyOneFrames) {
    struct Case {
        const char* name;
        FiniteAction* action;
        float (*value)(Node& node);
        float first, second, last;
    };
    const auto x = [](Node& n) { return n.getPositionX(); };
    const auto turned = [](Node& n) { return n.getRotation(); };
    const auto scaled = [](Node& n) { return n.getScaleY(); };
    const auto skewed = [](Node& n) { return n.getSkewX(); };
    const auto opacity = [](Node& n) { return float(n.getOpacity()); };
    const auto red = [](Node& n) { return float(n.getColor().r); };
    const auto visible = [](Node& n) { return float(n.isVisible()); };
    // The values follow from the state set before each run. Moving from 10 to 70 takes 60 steps of
    // 1. Turning from 270 to 0 goes on to 360, 90 degrees away instead of 270, by 1.5 a frame.
    // Fading in adds 135 / 60 = 2.25, and 122.25 is stored as 122. The eased move has covered 3600
    // x (1/60)² = 1 after one step.
    const Case cases[] = {
        {"move to", MoveTo::create(1, Vec2(70, 0)), x, 10, 11, 70},
        {"move by", MoveBy::create(1, Vec2(60, 0)), x, 10, 11, 70},
        {"scale to", ScaleTo::create(1, 8), scaled, 2, 2.1f, 8},
        {"scale by", ScaleBy::create(1, 1, 4), scaled, 2, 2.1f, 8},
        {"turn to, the short way", RotateTo::create(1, 0), turned, 270, 271.5f, 360},
        {"turn by", RotateBy::create(1, -600), turned, 270, 260, -330},
        {"skew to", SkewTo::create(1, 60, 0), skewed, 0, 1, 60},
        {"skew by", SkewBy::create(1, -60, 0), skewed, 0, -1, -60},
        {"fade out", FadeOut::create(1), opacity, 120, 118, 0},
        {"fade in", FadeIn::create(1), opacity, 120, 122, 255},
        {"tint", TintTo::create(1, ColorRgb(0, 0, 0)), red, 240, 236, 0},
        {"blink", Blink::create(1, 2), visible, 0, 0, 1},
        {"no time at all", MoveTo::create(0, Vec2(70, 0)), x, 70, 70, 70},
        {"eased", EaseAction::createIn(2, MoveBy::create(1, Vec2(3600, 0))), x, 10, 11, 3610},
    };
    for (const Case& one : cases) {
        node->setPosition(10, 0);
        node->setScale(2);
        node->setRotation(270);
        node->setSkewX(0);
        node->setOpacity(120);
        node->setColor({240, 240, 240});
        node->setVisible(true);
        node->runAction(one.action);
        // The frames add up: 1, then 1 more, then 59 make 61, after which the manager must have
        // let the action go.
        for (auto [count, expected] : {std::pair{1, one.first}, {1, one.second}, {59, one.last}}) {
            frames(count);
            EXPECT_NEAR(one.value(*node), expected, 1e-3) << one.name;
        }
        EXPECT_FALSE(manager->holds(one.action)) << one.name;
    }
}

TEST_F(ActionsTest, MovesTurnsAndSkewsAddUp) {
    node->runAction(MoveTo::create(1, Vec2(100, 0)));
    node->runAction(MoveBy::create(1, Vec2(0, 50)));
    for (int i = 0; i < 2; ++i) {
        node->runAction(RotateBy::create(1, 90));
        node->runAction(SkewBy::create(1, 5, 0));
    }
    // Stops halfway to shift the node from outside. The moves have to keep those 1000, so x ends
    // at 100 + 1000 and y at 50. The two turns of 90 and the two skews of 5 add up likewise.
    frames(30);
    node->setPosition(node->getPosition() + Vec2(1000, 0));  // carried by somebody else
    frames(31);
    EXPECT_EQ(node->getPosition(), Vec2(1100, 50));
    EXPECT_FLOAT_EQ(node->getRotation(), 180);
    EXPECT_NEAR(node->getSkewX(), 10, 1e-3);
}

TEST_F(ActionsTest, TheLastOfTwoFadesWins) {
    // Both run at once on the same value; the one started later writes last in each frame, so it
    // decides.
    node->runAction(FadeTo::create(1, 0));
    node->runAction(FadeTo::create(1, 100));
    frames(61);
    EXPECT_EQ(node->getOpacity(), 100);
}

// Each line tells the frame in which something happened; the first one is 0.
TEST_F(ActionsTest, StepsFollowOneAnotherWithoutLosingTime) {
    std::vector<std::string> log;
    int frame = 0;
    const auto note = [&](const char* what) {
        return Call::create([&, what] { log.push_back(what + std::to_string(frame)); });
    };
    // Three steps of a frame and a half: the second one's rest is handed on.
    auto half = [] { return Delay::create(1.5f / 60); };
    // In frames, b and c are due at 1.5 and seen in frame 2, d is due at exactly 3 and e at 4.5,
    // seen in 5. Were the rest of a step lost, d would come in frame 4.
    node->runAction(Sequence::create({note("a"), half(), note("b"), note("c"), half(), note("d"), half(), note("e")}));
    // Due at 0.5, 1, 1.5 and 2 frames, so two rounds fall into frame 1 and two into frame 2.
    // Within a frame this action comes after the one started before it.
    node->runAction(Repeat::create(Sequence::create({Delay::create(0.5f / 60), note("r")}), 4));
    for (; frame < 10; ++frame) frames(1);
    EXPECT_THAT(log, ElementsAre("a0", "r1", "r1", "b2", "c2", "r2", "r2", "d3", "e5"));
}

TEST_F(ActionsTest, LoopsWithoutLengthRunOnceATick) {
    int calls = 0, mixed = 0;
    node->runAction(RepeatForever::create(Call::create([&] { ++calls; })));
    node->runAction(RepeatForever::create(Sequence::create({Call::create([&] { ++mixed; }), Delay::create(0.1f)})));
    // Zero repeats must not call at all, or the 60 calls expected from the first loop would be
    // exceeded.
    node->runAction(Repeat::create(Call::create([&] { ++calls; }), 0));
    frames(60);
    EXPECT_EQ(calls, 60);
    // The delay of 0.1 s is 6 frames, so the calls fall on frames 0, 6 and so on up to 54, which
    // makes 10.
    EXPECT_EQ(mixed, 10);
}

TEST_F(ActionsTest, GroupsReadTheirTargetsWhenAStepBegins) {
    Node* other = Node::create();
    putOnStage(other);
    node->runAction(Sequence::create({Delay::create(0.5f), MoveBy::create(0.5f, Vec2(10, 0)), FadeOut::create(0.5f),
                                      Targeted::create(other, MoveTo::create(0.5f, Vec2(7, 7)))}));
    frames(15);
    // The delay is still running, so the move must start from 500 and the fade from 10, not from
    // what the node had when the sequence was started.
    node->setPosition(500, 0);
    node->setOpacity(10);
    frames(60);
    EXPECT_NEAR(node->getPositionX(), 510, 1e-3);
    EXPECT_LE(node->getOpacity(), 10);
    // Takes the time past the sequence's 2 s. The last step moves the other node and must leave
    // this one at 510.
    frames(60);
    EXPECT_EQ(other->getPosition(), Vec2(7, 7));
    EXPECT_EQ(node->getPosition(), Vec2(510, 0));
}

// As a timeline drives it: forward, in jumps and back again, and then the reversed action.
TEST_F(ActionsTest, AScrubbedSequenceEndsWhereItBegan) {
    Node* other = Node::create();
    const auto state = [&] {
        // Rounded, so that small remainders from many steps back and forth do not matter.
        return std::tuple(std::round(node->getPositionX()), std::round(node->getPositionY()),
                          std::round(node->getRotation()), std::round(node->getScale() * 100), node->getOpacity(),
                          node->isVisible(), std::round(other->getPositionX()));
    };
    const auto make = [&] {
        // The steps last 1 + 0 + 0 + 1 + 0 + 1 + 1 + 0.5 = 4.5 s; the group of two counts with its
        // longer part. Steps without length must be done and undone as well when a jump passes
        // them.
        return Sequence::create({MoveBy::create(1, Vec2(100, 0)), Hide::create(), RotateBy::create(0, 30),
                                 Spawn::create({ScaleBy::create(0.5f, 3),
                                                EaseAction::create(EaseType::BackOut, MoveBy::create(1, Vec2(0, 40)))}),
                                 Show::create(), Repeat::create(MoveBy::create(0.25f, Vec2(-5, 3)), 4),
                                 Targeted::create(other, MoveBy::create(1, Vec2(9, 0))), Delay::create(0.5f)});
    };
    node->setOpacity(200);
    const auto start = state();
    const RefPtr<Sequence> sequence = make();
    // No manager takes part here: the sequence is started by hand and then told its progress.
    sequence->startWithTarget(node);
    for (float progress : {0.0f, 0.1f, 0.3f, 0.31f, 0.7f, 0.2f, 0.9f, 1.0f, 0.55f, 0.3f, 1.0f})
        sequence->update(progress);
    const auto end = state();
    // x is 100 - 4 x 5 = 80 and y is 40 + 4 x 3 = 52; the scale of 3 is kept as 300.
    EXPECT_EQ(end, std::tuple(80, 52, 30, 300, 200, true, 9));
    for (float progress : {0.95f, 0.6f, 0.5f, 0.3f, 0.05f, 0.0f}) sequence->update(progress);
    EXPECT_EQ(state(), start);
    sequence->update(1);
    // Stopping at the end must not undo anything.
    sequence->stop();
    EXPECT_EQ(state(), end);

    node->runAction(sequence->reverse());
    // The reversed sequence needs 4.5 s, about 270 frames, so 400 leave room to spare.
    frames(400);
    EXPECT_EQ(state(), start);
}

TEST_F(ActionsTest, ClonesRunOnOtherNodes) {
    const RefPtr<FiniteAction> original = Sequence::create({MoveBy::create(0.5f, Vec2(10, 0)), FadeOut::create(0.5f)});
    original->setTag(5);
    node->runAction(original);
    frames(10);
    Node* other = Node::create();
    putOnStage(other);
    // Copied while the original is under way. The copy has neither its target nor its tag, and
    // begins anew: 70 frames are enough for its whole second.
    FiniteAction* copy = original->clone();
    EXPECT_EQ(copy->getTarget(), nullptr);
    EXPECT_EQ(copy->getTag(), Action::NO_TAG);
    other->runAction(copy);
    frames(70);
    EXPECT_NEAR(node->getPositionX(), 10, 1e-3);
    EXPECT_NEAR(other->getPositionX(), 10, 1e-3);
    EXPECT_EQ(other->getOpacity(), 0);
}

TEST_F(ActionsTest, AreFoundAndStoppedByTag) {
    for (int tag : {1, 2, 2}) node->runAction(Delay::create(5))->setTag(tag);
    Action* first = node->getActionByTag(2);
    // Two actions carry this tag, and one call stops just the first of them.
    node->stopActionByTag(2);
    EXPECT_FALSE(manager->holds(first));
    EXPECT_EQ(node->getNumberOfRunningActions(), 2u);
    EXPECT_NE(node->getActionByTag(2), nullptr);
    node->stopAllActions();
    EXPECT_EQ(node->getNumberOfRunningActions(), 0u);
    EXPECT_EQ(node->getActionByTag(1), nullptr);
}

// From inside their own steps, actions end others, begin anew, and destroy their node.
TEST_F(ActionsTest, TolerateAnyChangeFromWithin) {
    int later = 0;
    const RefPtr<Node> parent = Node::create();
    putOnStage(parent);
    for (int i = 0; i < 5; ++i) {
        Node* child = Node::create();
        child->setActionManager(manager);
        parent->addChild(child);
        // The children remove themselves after 0, 0.1, 0.2, 0.3 and 0.4 s. The call that follows
        // must still run, though its node has just left the tree.
        child->runAction(
            Sequence::create({Delay::create(0.1f * float(i)), RemoveSelf::create(), Call::create([&] { ++later; })}));
    }
    Action* loop = nullptr;
    loop = node->runAction(RepeatForever::create(Call::create([&] {
        // Ends the very loop whose call is being run, then starts a new action on the same node
        // from within it.
        node->stopAllActions();
        node->runAction(Sequence::create({Delay::create(0.1f), Call::create([&] { parent->removeAllChildren(); })}));
    })));
    // Drops the pool's references, so that removing a child can really destroy it. The loop's
    // pointer is merely compared after this, not followed.
    AutoreleasePool::drain();
    frames(30);
    EXPECT_FALSE(manager->holds(loop));
    EXPECT_EQ(parent->getChildrenCount(), 0u);
    // The children due at 0 and 0.1 s got as far as their calls; the other three went with
    // removeAllChildren() before their turn.
    EXPECT_EQ(later, 2);
}

}  // namespace
