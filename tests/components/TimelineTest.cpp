/*
 * Plays timelines forward, backward and in jumps, and checks that functions, nodes and actions end
 * up as they should for the time reached. Entries are added first, then setup() prepares them, and
 * after that setCurrentTime() or advance() moves the playhead. A log shared by the marks shows
 * what was passed or undone, and in which order. Many tests add a mark called end, which gives the
 * timeline its length. Entries added during play need resortEntries() before the next move.
 */
#include "action/Timeline.h"
#include "engine/actions/GroupActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/scene/Sprite.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace action;
using engine::Node;
using engine::Vec2;
using muvex::AtomicRef;
using muvex::autoreleased;
using testing::ElementsAre;

namespace {

using Names = std::vector<std::string>;

// Adds up the time that passes for it.
struct Clock : Node {
    // Negative steps are added as well, so going back lowers the sum.
    void update(float dt) override { time += dt; }
    float time = 0;
};

struct TimelineTest : Stage {
    TimelineTest() {
        root->init();
        // The node is in the scene for its children to be seen, and given to the timeline for its
        // time to pass with the playhead.
        scene->addChild(root);
        timeline->addNode(root);
    }

    void add(TimelineEntry* entry) { timeline->addEntry(entry); }
    // Writes down its name when it is passed, and with a minus when it is undone.
    void mark(const std::string& name, float time) {
        add(Timeline::createFunctionEntry([this, name](bool forward) { log.push_back((forward ? "" : "-") + name); },
                                          TimelineTimeUnit(time)));
    }
    Names goTo(float time) {
        // Cleared first, so the result holds just what this one move caused.
        log.clear();
        timeline->setCurrentTime(time);
        return log;
    }

    AtomicRef<Clock*> root = autoreleased(new Clock);
    AtomicRef<Timeline*> timeline = autoreleased(new Timeline);
    Names log;
};

}  // namespace

TEST_F(TimelineTest, ACursorRemembersItsLastMove) {
    // Starts at 1 and moves by 2, which gives 3.
    TimelineTimeUnit at(1, 2);
    EXPECT_EQ(at.getCurrentValue(), 3);
    at += 0.5f;
    EXPECT_EQ(at.getDelta(), 0.5f);
    // Subtracting gives a new cursor at 2.5 that came from 3.5; the original stays at 3.5, and
    // undo() takes back its last move of 0.5.
    EXPECT_EQ((at - 1).getPreviousValue(), 3.5f);
    at.undo();
    EXPECT_EQ(at.getCurrentValue(), 3);
}

TEST_F(TimelineTest, WhatHappensOnTheWayIsUndoneOnTheWayBack) {
    mark("a", 1);
    mark("b", 2);
    mark("end", 10);
    timeline->setup();
    EXPECT_THAT(goTo(1), ElementsAre("a")) << "standing on it counts as passed";
    EXPECT_THAT(goTo(9), ElementsAre("b"));
    EXPECT_THAT(goTo(1.5f), ElementsAre("-b"));
    EXPECT_THAT(goTo(0), ElementsAre("-a"));
    timeline->advance(100);
    EXPECT_EQ(timeline->getCurrentTime(), 10);
    EXPECT_EQ(timeline->getProgress(), 1);
    // The moves add up to 1 + 8 - 7.5 - 1.5 + 10 = 10: the advance by 100 was cut to the 10 that
    // were left, and the ways back counted as negative time.
    EXPECT_NEAR(root->time, 10, 0.001f) << "its own time never runs past the end";
    EXPECT_TRUE(timeline->getLastEntry());
}

TEST_F(TimelineTest, NodesLeaveBeforeOthersComeAtTheSameMoment) {
    const auto child = [&](const char* name, bool there) {
        // The reference keeps a node alive while it is outside the tree, before it comes or after
        // it has left.
        const AtomicRef<Node*> node = Node::create();
        node->setName(name);
        if (there) root->addChild(node);
        return node;
    };
    const auto leaving = child("leaving", true), first = child("first", false), second = child("second", false);
    const TimelineTimeUnit at(1);
    add(Timeline::createNodeExistenceEntry(first, true, at, root));
    add(Timeline::createNodeExistenceEntry(second, true, at, root));
    add(Timeline::createNodeExistenceEntry(leaving, false, at, root));
    // Added after the three nodes but run before them: it still sees the leaving node at the
    // front. Nodes that come at the same moment keep the order in which they were added.
    add(Timeline::createFunctionEntry([&](bool) { log.push_back(root->getChildren().front()->getName()); }, at));
    mark("end", 2);
    timeline->setup();

    const auto names = [&] {
        Names all;
        for (Node* node : root->getChildren()) all.push_back(node->getName());
        return all;
    };
    EXPECT_THAT(goTo(1.5f), ElementsAre("leaving")) << "functions come first";
    EXPECT_THAT(names(), ElementsAre("first", "second"));
    goTo(0.5f);
    EXPECT_THAT(names(), ElementsAre("leaving"));
}

TEST_F(TimelineTest, ActionsCanBeScrubbed) {
    const AtomicRef<Node*> ball = Node::create();
    root->addChild(ball);
    TimelineTimeUnit at(1);
    // The last argument moves the cursor to the end of the action, from 1 to 3, so the sequence
    // below begins where this move stops and lasts until 5.
    add(Timeline::createActionEntry(ball, engine::MoveBy::create(2, Vec2(100, 0)), at, true));
    EXPECT_EQ(at.getCurrentValue(), 3);
    add(Timeline::createActionEntry(
        ball,
        engine::Sequence::create({engine::MoveBy::create(1, Vec2(0, 50)), engine::MoveBy::create(1, Vec2(0, 50))}), at,
        true));
    // The ball is out of the tree from 2.5 to 3.5, across the end of one action and the beginning
    // of the next. Both must go on meanwhile: at 2.75 the first has run 1.75 of its 2 s, which
    // makes x 87.5.
    add(Timeline::createNodeExistenceEntry(ball, false, TimelineTimeUnit(2.5f), root));
    add(Timeline::createNodeExistenceEntry(ball, true, TimelineTimeUnit(3.5f), root));
    mark("end", 6);
    timeline->setup();

    // In jumps, in small steps, back and forth, and while the ball is out of sight.
    struct Stop {
        float time, x, y;
    };
    for (const Stop& stop : {Stop{2, 50, 0},
                             {1.5f, 25, 0},
                             {0.2f, 0, 0},
                             {2.75f, 87.5f, 0},
                             {2, 50, 0},
                             {4, 100, 50},
                             {6, 100, 100},
                             {4.5f, 100, 75},
                             {3.25f, 100, 12.5f},
                             {0, 0, 0},
                             {6, 100, 100}}) {
        timeline->setCurrentTime(stop.time);
        EXPECT_LT(ball->getPosition().distance({stop.x, stop.y}), 0.05f)
            << "at " << stop.time << ": " << ball->getPosition().x << ", " << ball->getPosition().y;
        EXPECT_EQ(ball->getParent() != nullptr, stop.time < 2.5f || stop.time >= 3.5f);
    }
    // Sixty steps of -0.05 lead from 6 back to 3, where the first move is complete and the second
    // has not begun.
    for (int i = 0; i < 60; ++i) timeline->advance(-0.05f);
    EXPECT_LT(ball->getPosition().distance({100, 0}), 0.05f);
    // Frames pass without the timeline being moved, so an action that also ran on the node itself
    // would show here.
    run.frames(30);
    EXPECT_LT(ball->getPosition().distance({100, 0}), 0.05f) << "only the timeline moves it";
}

TEST_F(TimelineTest, AnActionThatWasLeftAtItsVeryEdgeGoesOnFromThere) {
    const AtomicRef<Node*> ball = Node::create();
    root->addChild(ball);
    add(Timeline::createActionEntry(ball, engine::MoveBy::create(0.75f, Vec2(100, 0)), TimelineTimeUnit(0)));
    add(Timeline::createActionEntry(ball, engine::MoveBy::create(0.75f, Vec2(0, 100)), TimelineTimeUnit(9.25f)));
    timeline->setup();
    // Jumps from the edge of one action over the other and back. The times are exact binary
    // fractions, so the edges at 0 and 10 are hit exactly.
    for (const auto& [time, place] : {std::pair(0.375f, Vec2(50, 0)),
                                      {0, Vec2(0, 0)},
                                      {10, Vec2(100, 100)},
                                      {9.625f, Vec2(100, 50)},
                                      {10, Vec2(100, 100)},
                                      {0, Vec2(0, 0)}}) {
        timeline->setCurrentTime(time);
        EXPECT_LT(ball->getPosition().distance(place), 0.05f)
            << "at " << time << ": " << ball->getPosition().x << ", " << ball->getPosition().y;
    }
}

TEST_F(TimelineTest, AConditionHoldsThePlayhead) {
    bool open = false;
    int asked = 0;
    add(Timeline::createBlockingFunctionEntry(
        [&](bool forward) {
            // Counts just the questions asked on the way forward.
            asked += forward;
            return open;
        },
        TimelineTimeUnit(1)));
    mark("after", 1);
    mark("end", 5);
    timeline->setup();
    timeline->setCurrentTime(4);
    // A move to 4 stops at the condition's time, and the mark at the same time, added behind the
    // condition, is held back too.
    EXPECT_EQ(timeline->getCurrentTime(), 1);
    EXPECT_THAT(log, ElementsAre());
    // How often the first move asked is left open; what counts is that one further advance asks
    // once more.
    const int before = asked;
    timeline->advance(0.1f);
    EXPECT_EQ(asked, before + 1);
    open = true;
    EXPECT_THAT(goTo(4), ElementsAre("after"));
}

TEST_F(TimelineTest, AScriptCanGoOnWhileItPlays) {
    mark("a", 1);
    timeline->setup();
    timeline->advance(2);
    // The last entry is at 1, so that is where the advance by 2 ends.
    EXPECT_EQ(timeline->getCurrentTime(), 1);
    // This mark lies exactly at the playhead. It was not there when that moment was reached, so it
    // must still be run by the next advance, after the entries have been sorted anew.
    mark("now", 1);
    mark("later", 3);
    timeline->resortEntries();
    timeline->advance(0.5f);
    EXPECT_THAT(log, ElementsAre("a", "now"));
    timeline->advance(5);
    EXPECT_THAT(log, ElementsAre("a", "now", "later"));
}

TEST_F(TimelineTest, ARemovedActionStopsWhereItIs) {
    const AtomicRef<Node*> ball = Node::create();
    root->addChild(ball);
    mark("a", 1);
    AtomicRef<TimelineEntry*> move =
        Timeline::createActionEntry(ball, engine::MoveBy::create(2, Vec2(100, 0)), TimelineTimeUnit(1));
    add(move);
    timeline->setup();
    timeline->advance(1);
    timeline->removeEntry(move);
    // The move would have lasted until 3; without it the mark at 1 is the end again, and the next
    // advance has nowhere to go.
    EXPECT_EQ(timeline->getEndTime(), 1);
    timeline->advance(1);
    EXPECT_EQ(ball->getPositionX(), 0);
}
