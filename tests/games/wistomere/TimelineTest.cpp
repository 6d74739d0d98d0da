/*
 * Checks the clockwork under the stories: a timeline that can be set to any moment, and the
 * parsers and rules that feed it. The fixture gives a test its own timeline, a bare node to move
 * and a list in which callbacks leave their names. Entries are added first, endAt() then fixes the
 * length and sets the timeline up, and only after that is time moved. The narration and crossing
 * tests at the end need no game and work on plain values.
 */
#include "engine/files/Files.h"
#include "tests/Game.h"
#include "wistomere/controller/Running.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/puzzles/Crossing.h"
#include "wistomere/model/puzzles/Narration.h"
#include "wistomere/model/scenes/SceneFiles.h"

#include <map>
#include <vector>

namespace wistomere {
namespace {

using Unit = TimelineTimeUnit;
using Calls = std::vector<std::string>;

// A timeline of its own on the game's stage.
struct StoryClock : GameTest {
    StoryClock() : GameTest("wistomere") {}

    // The game has to run first, since the timeline is built on its stage. If it fails to start,
    // the test body is skipped and TearDown still finds empty pointers that it can reset.
    void SetUp() override {
        ASSERT_TRUE(start());
        timeline = Timeline::create(stage());
        node = Node::create();
    }
    void TearDown() override {
        // Both are let go before the game is taken down, so neither outlives the stage it was made
        // for.
        timeline.reset();
        node.reset();
        GameTest::TearDown();
    }
    // Call it after adding the entries. One added later needs resortEntries() to be taken in.
    void endAt(float time) {
        timeline->setEndTime(time);
        timeline->setup();
    }
    // The move is relative, so several can overlap on the one node and their distances add up.
    TimelineEntry* move(float start, float seconds, float x) {
        return timeline->addActionEntry(node, actionhelper::newaction()->moveby(seconds, Vec2(x, 0))->getaction(),
                                        Unit(start));
    }
    // Writes "+name" when time passes the moment forwards and "-name" when it is passed backwards.
    TimelineEntry* note(float time, const std::string& name) {
        return timeline->addFunctionEntry([this, name](bool reverse) { calls.push_back((reverse ? "-" : "+") + name); },
                                          Unit(time));
    }

    RefPtr<Timeline> timeline;
    RefPtr<Node> node;
    Calls calls;
};

TEST_F(StoryClock, MovesAddUpAndAreTheSameFromEveryDirection) {
    move(1, 2, 100);
    move(2, 2, 10);
    endAt(5);
    // The first move covers 50 points a second from 1 to 3, the second 5 a second from 2 to 4. At
    // 2.5 that makes 75 + 2.5 = 77.5, at 3 it is 100 + 5. Some moments are visited twice, from
    // before and from after.
    const std::pair<float, float> visits[] = {{2, 50},  {3, 105}, {1, 0},     {5, 110},      {4, 110}, {3.5f, 107.5f},
                                              {3, 105}, {0, 0},   {1.5f, 25}, {2.5f, 77.5f}, {2, 50}};
    for (const auto& [time, x] : visits) {
        timeline->setCurrentTime(time);
        EXPECT_NEAR(node->getPositionX(), x, 0.001f) << "at " << time;
    }
}

TEST_F(StoryClock, MomentsHappenOnceEachWayInTheirOrder) {
    // Added in the wrong order on purpose: time decides, not the order of adding.
    note(3, "late");
    note(2, "early");
    endAt(5);
    // Standing at 2.5 repeats nothing. On the way back to 1 the later moment is undone first, and
    // the last visit shows that arriving exactly at 2 is enough to trigger.
    for (const float time : {2.0f, 2.5f, 4.0f, 3.0f, 1.0f, 2.0f}) timeline->setCurrentTime(time);
    EXPECT_EQ(calls, (Calls{"+early", "+late", "-late", "-early", "+early"}));
}

TEST_F(StoryClock, NodesOfOneMomentAreStackedAsTheyWereMadeAlsoOnTheWayBack) {
    const std::vector<Node*> children = {Node::create(), Node::create(), Node::create()};
    for (Node* child : children) {
        timeline->addNodeExistenceEntry(child, true, Unit(1), node);
        timeline->addNodeExistenceEntry(child, false, Unit(3), node);
    }
    endAt(5);
    // Coming back from 4 to 2 undoes three removals. Plainly done in reverse, that would add the
    // third child first, so the stacking has to be restored separately.
    for (const float time : {2.0f, 4.0f, 2.0f, 0.5f}) {
        timeline->setCurrentTime(time);
        const std::vector<Node*> shown(node->getChildren().begin(), node->getChildren().end());
        EXPECT_EQ(shown, time == 2 ? children : std::vector<Node*>{}) << "at " << time;
    }
}

TEST_F(StoryClock, TellsOnceOfLeavingABoundAndOnceOfBeingPushedAgainstTheEnd) {
    timeline->onEntered = [this](bool atStart) { calls.push_back(atStart ? "left start" : "left end"); };
    timeline->onExit = [this](bool) { calls.push_back("exit"); };
    endAt(1);
    // With the end at 1, the first step is stopped at 0 and reports nothing, and 1e-9 is too small
    // to change a float of 0.7. The next three steps reach or press against the end and give one
    // "exit" together; -0.5 leaves it, and arriving at the start is silent.
    for (const float step : {-0.5f, 0.7f, 1e-9f, 0.7f, 0.1f, 0.1f, -0.5f, -2.0f, -1.0f}) timeline->advance(step);
    EXPECT_EQ(calls, (Calls{"left start", "exit", "left end"}));
    EXPECT_EQ(timeline->getCurrentTime(), 0);
}

TEST_F(StoryClock, GrowsByLateEntriesAndShrinksWhenTheyAreRemoved) {
    endAt(1);
    timeline->advance(2);
    // Both entries are added while the clock already stands at the end. The step is due at once,
    // and the trip extends the timeline to 2.
    TimelineEntry* step = note(1, "step");
    TimelineEntry* trip = move(1, 1, 100);
    timeline->resortEntries();
    EXPECT_EQ(calls, Calls{"+step"});
    // Null although the step is done, because the trip has still to run.
    EXPECT_EQ(timeline->getLastEntry(), nullptr);
    timeline->advance(2);
    EXPECT_EQ(node->getPositionX(), 100);
    ASSERT_EQ(timeline->getLastEntry(), trip);

    timeline->setCurrentTime(1);
    // Removing an entry also takes back its effect: the node returns to 0 here, and the step is
    // called in reverse below.
    timeline->removeEntry(trip);
    EXPECT_EQ(node->getPositionX(), 0);
    ASSERT_EQ(timeline->getLastEntry(), step);
    timeline->removeEntry(step);
    EXPECT_EQ(calls, (Calls{"+step", "-step"}));
}

TEST_F(StoryClock, SceneFilesPlaceNodesAndSkipWhatMakesNoSense) {
    // The drawing is 1080 high and the stage 320, so lengths shrink by 320/1080: 270 becomes 80
    // and 540 becomes 160. As the drawing counts downwards from its top, the face's lower edge
    // lies at 320 - 160 = 160.
    engine::Files::get().writeText("drawing.txt",
                                   "artboard -bounds 2 0 0 1920 -1080\n"
                                   "layer -name face -path clock -bounds 2 270 0 810 -540\n"
                                   "layer -name circle -bounds 2 0 0 100 -100\n"
                                   "layer -name mark -bounds 2 0 0 100 -100\n");
    engine::Files::get().writeText(
        "nodes.txt",
        "node -name mark -ignore\n"
        "node -name face -fromIllustrator -var 2 mood glad -rot 3 -colorRgb 2 1 1 -animation walk\n"
        "node -name dot -newSprite -path square.png -setParent face -center -sthrparent 0.5\n");
    const std::string folder = engine::Files::get().getWritablePath() + "/";
    SceneLoadContext* scene = timeline->createScene(false, false);
    ASSERT_TRUE(readIllustratorFile(folder + "drawing.txt", scene, "", {0, 0, 480, 320}));
    ASSERT_TRUE(readNodeFile(folder + "nodes.txt", scene, timeline, Unit()));
    // What the face cannot take costs one line, yet the node is still made, with its place and its
    // variable intact.
    EXPECT_EQ(errors().size(), 1u);
    forgive("face can't take");
    endAt(2);
    timeline->advance(1);

    const Node* face = find("face");
    ASSERT_TRUE(face);
    EXPECT_LT(face->getPosition().distance({80, 160}), 0.01f);
    EXPECT_NEAR(face->getBoundingBox().size.height, 160, 0.01f);
    // Half the parent's height is asked for, whatever size the picture itself has.
    EXPECT_NEAR(find("face/dot")->getBoundingBox().size.height, face->getContentSize().height / 2, 0.01f);
    EXPECT_EQ(scene->getDefinition("face")->file.variables["mood"], "glad");
    EXPECT_TRUE(find("circle")) << "a layer that no node mentions is shown too";
    EXPECT_FALSE(find("mark"));
}

TEST(Narration, CluesAreCountedInCharacters) {
    const Narration line = Narration::parse("Żółw <hint>śpi</hint>!");
    EXPECT_EQ(line.text, "Żółw śpi!");
    // Five characters precede the clue and the end is exclusive, hence 5 and 8. Counted in UTF-8
    // bytes it would be 8 and 12.
    EXPECT_EQ(std::pair(line.clueBegin, line.clueEnd), std::pair(5, 8));
    // Tags that are unclosed or in the wrong order are left in the text as they stand.
    for (const char* broken : {"a <hint>b", "a </hint>b<hint>"}) EXPECT_EQ(Narration::parse(broken).text, broken);
}

// Three rescuers, the man, two women.
Crossing atTheEdge() { return {.people = {{{true, true}, {true, true}, {true, true}, {false, true}, {}, {}}}}; }

TEST(Crossing, RefusesEachMoveForItsOwnReason) {
    using enum Crossing::Verdict;
    constexpr int BASKET = Crossing::BASKET;
    // Numbers are indices into people: 0 to 2 the rescuers, 3 the man, 4 and 5 the women; BASKET
    // sends the basket across. The moves in before are made first, then the tap is judged.
    const struct {
        std::vector<int> before;
        int tap;
        Crossing::Verdict verdict;
    } cases[] = {
        {{}, BASKET, BasketEmpty},
        {{4}, BASKET, NoManToMove},
        {{4}, 5, NoManInBasket},
        {{}, 0, LeavesRescuersOutnumbered},
        {{3, 4}, 5, Impossible},
        {{3, BASKET}, 4, Impossible},
        {{3, 4, BASKET, 4, BASKET, 0}, 3, Allowed},
        {{3, 4, BASKET, 4, BASKET, 0, BASKET, 0}, 3, TouristOverwhelms},
        {{3, 4, BASKET, 4, BASKET, 0, BASKET, 3}, 0, RescuerOverwhelmed},
    };
    // In the last two rows the man and a rescuer arrive where one woman waits. If the rescuer is
    // out first, the man would make it two against one; if the man is out first, the rescuer would
    // step into that minority himself.
    for (const auto& row : cases) {
        Crossing crossing = atTheEdge();
        for (const int tap : row.before) crossing.move(tap);
        EXPECT_EQ(crossing.canMove(row.tap), row.verdict) << "row " << &row - cases;
    }
}

}  // namespace
}  // namespace wistomere
