/*
 * Checks four things apart from each other: how a recorded run becomes JSON and comes back, which
 * runs count as impossible, how records open worlds, and how a pause stops movement, with the
 * names of the slider's bands at the end. Runs are built by hand or from text through withData()
 * and then compared as text, as states or by the fault they report. The tests of the worlds work
 * through the shared KeyValueStore: what one Records object sets, another must find after load(),
 * and values put there directly must be there before load() is called.
 */
#include "engine/base/Clock.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/render/ActionUtils.h"
#include "tests/components/ComponentStage.h"
#include "wires/controller/FrozenPause.h"
#include "wires/model/Records.h"
#include "wires/model/ghost/StateTimeline.h"
#include "wires/view/screens/SettingsPage.h"

#include <gmock/gmock.h>

namespace {

using namespace wires;
using namespace wires::ghost;
using testing::ElementsAre;

using ReplayText = Stage;

// Time and score stay fixed and acceptable, so a fault can only come from the states or the seed
// given here. `data` is the inside of the list, and "" makes an empty one. The callers use the
// result at once, so the text must be one that fromJson() accepts, however odd its numbers are.
StateTimeline* withData(const std::string& data, const std::string& seed = "7") {
    return StateTimeline::fromJson(R"({"time":1,"score":9,"seed":)" + seed + R"(,"data":[)" + data + "]}");
}

TEST_F(ReplayText, IsWhatOtherPlayersRead) {
    // Makes the time in the text predictable: 1234000 on the clock is written as 1234.
    engine::Clock::script(1234000);
    StateTimeline* run = StateTimeline::create();
    run->score = 12;
    run->seed = 77;
    run->user = "Zoë \"Z\"";
    run->push({40, HopState{}});
    // The decimals are chosen to show that the text cuts and doesn't round: 2.999 is written as
    // 2.99, -3.459 as -3.45 and 0.004 as 0.0. The last value appears as "d" for -1 in the next
    // state, but is left out here, where it is 1.
    run->push({41, NodeState{2.999f, 7, -3.459f, 0.004f, 5, 1}});
    run->push({90, NodeState{0.1f, 0, 0, 0, 6, -1}});
    // Counts the steps from the first state on: 40, 41 and 90 become 0, 1 and 50.
    run->trim();

    EXPECT_EQ(
        StateTimeline::toJson(run, true, false),
        R"({"time":1234,"score":12,"seed":77,"user":"Zoë \"Z\"","data":[{"s":0},)"
        R"({"s":1,"x":2.99,"y":7.0,"vx":-3.45,"vy":0.0,"p":5},{"s":50,"x":0.1,"y":0.0,"vx":0.0,"vy":0.0,"p":6,"d":-1}]})");

    const StateTimeline* read = StateTimeline::fromJson(StateTimeline::toJson(run, false, true));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->states, run->states);
    EXPECT_EQ(std::tie(read->score, read->seed, read->user), std::tie(run->score, run->seed, run->user));
}

TEST_F(ReplayText, ForgivesSomeGapsAndNotOthers) {
    // No list has this size, so a null result can't be mixed up with a run without states.
    constexpr int REFUSED = -1;
    // The number is how many states must come back. A time or user of the wrong kind and an
    // unknown field are forgiven; a missing time, a broken score, a seed of 2^32 or half a state
    // refuse the whole run. Text that breaks off gives a run without states, not null, and half a
    // million open brackets must not exhaust the stack.
    const std::pair<std::string, int> CASES[] = {
        {R"({"time":"x","score":-3,"seed":1,"user":5,"more":1,"data":[{},{"s":12}]})", 2},
        {R"({"score":3,"seed":1,"data":[]})", REFUSED},
        {R"({"time":1,"score":5.5,"seed":1,"data":[]})", REFUSED},
        {R"({"time":1,"score":5,"seed":4294967296,"data":[]})", REFUSED},
        {R"({"time":1,"score":5,"seed":1,"data":{}})", REFUSED},
        {R"({"time":1,"score":5,"seed":1,"data":[{"x":1}]})", REFUSED},
        {R"({"time":1,"score":5,"seed":1,"data":[7]})", REFUSED},
        {R"({"time":1,"score":5,"seed":1,"data":[{"s":1})", 0},
        {"seed", 0},
        {"{\"time\":1,\"user\":\"Zo\xF1", 0},  // cut after the first of a letter's four bytes
        {std::string(500000, '['), 0},
    };
    for (const auto& [text, states] : CASES) {
        const StateTimeline* read = StateTimeline::fromJson(text);
        EXPECT_EQ(read ? static_cast<int>(read->states.size()) : REFUSED, states) << text.substr(0, 80);
    }
}

TEST_F(ReplayText, ThatNobodyCanHaveFlownIsFoundOut) {
    EXPECT_EQ(withData(R"({"s":0},{"s":900,"x":3.2,"y":-90,"vx":3,"vy":-14,"p":9,"d":-1})")->findFault(), "");
    EXPECT_NE(withData(R"({"s":0})", "0")->findFault(), "");
    // Here the numbers are wrong but the JSON is not, so parsing must let them through and
    // findFault() must speak up: no states, a step below zero, steps that go back from 9 to 8, and
    // values far out of range.
    for (const char* data : {
             "",
             R"({"s":-5})",
             R"({"s":9},{"s":8})",
             R"({"s":9,"x":0,"y":0,"vx":0,"vy":0,"p":2147483647})",
             R"({"s":9,"x":0,"y":0,"vx":0,"vy":0,"p":1e300})",
             R"({"s":9,"x":1e300,"y":0,"vx":0,"vy":0,"p":3})",
             R"({"s":9,"x":0,"y":-1e9,"vx":0,"vy":0,"p":3})",
             R"({"s":9,"x":0,"y":0,"vx":0,"vy":-1e9,"p":3})",
             R"({"s":9,"x":0,"y":0,"vx":0,"vy":0,"p":3,"d":2000000000})",
         }) {
        EXPECT_NE(withData(data)->findFault(), "") << data;
    }
}

using Worlds = Stage;

TEST_F(Worlds, OpenOneByOneWithTheRecordAndStayOpen) {
    using enum LevelType;
    Records records;
    records.load();
    records.setRecord(SunnySky, 12);
    EXPECT_THAT(records.getAvailableLevelTypes(), ElementsAre(SunnySky));
    records.setRecord(SunnySky, 13);
    // 13 has opened the second world, and 22 must not open the third yet.
    records.setRecord(SunnySky, 22);
    EXPECT_THAT(records.getAvailableLevelTypes(), ElementsAre(SunnySky, RainyCity));
    records.setRecord(SunnySky, 23);
    records.setRecord(RainyCity, 14);
    EXPECT_THAT(records.getAvailableLevelTypes(), ElementsAre(SunnySky, RainyCity, NightOwls));
    EXPECT_TRUE(records.markPlayed(RainyCity));

    // A second object sees only what has reached the store, so this shows that records, open
    // worlds and the played mark are kept without a call to save them.
    Records later;
    later.load();
    EXPECT_EQ(later.getAvailableLevelTypes(), records.getAvailableLevelTypes());
    EXPECT_EQ(later.getRecord(RainyCity), 14);
    EXPECT_FALSE(later.markPlayed(RainyCity));
}

TEST_F(Worlds, AreOpenedByAJumpOneForEachMarkOrOneInAll) {
    for (const int mostWorlds : {1, 2}) {
        // Both values are set back before load(), or the second round would start with the record
        // and the worlds of the first.
        engine::KeyValueStore::get().setInt("record0", 5);
        engine::KeyValueStore::get().setInt("highestUnlockedLevelType", 0);
        Records records;
        records.load();
        // The jump from 5 to 30 is worth two worlds. With a limit of 1 it opens one, with 2 both,
        // on top of the one that is open from the start.
        records.setRecord(LevelType::SunnySky, 30, mostWorlds);
        EXPECT_EQ(records.getAvailableLevelTypes().size(), 1u + static_cast<unsigned>(mostWorlds));
    }
}

TEST_F(Worlds, SurviveStoredNonsenseAndLeaveItAlone) {
    run.allowError("The stored value");
    auto& store = engine::KeyValueStore::get();
    store.setInt("record0", -4);
    store.setInt("record1", 2147483647);
    store.setInt("record2", 8);
    store.setString("highestUnlockedLevelType", "2 worlds");
    Records records;
    records.load();
    EXPECT_EQ(records.getRecord(LevelType::SunnySky), 0);
    EXPECT_EQ(records.getRecord(LevelType::RainyCity), 0);
    EXPECT_EQ(records.getRecord(LevelType::NightOwls), 8);
    EXPECT_THAT(records.getAvailableLevelTypes(), ElementsAre(LevelType::SunnySky));
    // Loading reads the bad record as 0 but must not write that 0 back.
    EXPECT_EQ(store.getInt("record0"), -4);
}

using Pause = ComponentStage;

TEST_F(Pause, StopsWhatMovesButNotWhatComesAfterIt) {
    const auto addWalker = [this] {
        engine::Node* walker = muvex::nodehelper::set(engine::Node::create())->add(scene)->get();
        // 600 in 10 seconds is 60 a second, so about 1 in a frame. The checks below count on this
        // speed.
        muvex::actionhelper::newaction()->moveby(10, engine::Vec2(600, 0))->run(walker);
        return walker;
    };
    engine::Node* game = addWalker();
    FrozenPause pause;
    // The second round shows that the same pause can freeze again after a thaw.
    for (int round = 0; round < 2; ++round) {
        wait(1);
        const float before = game->getPositionX();
        pause.freeze();
        // Added after the freeze, as a pause screen would be, so it has to keep moving.
        engine::Node* screen = addWalker();
        wait(1);
        EXPECT_EQ(game->getPositionX(), before);
        EXPECT_GT(screen->getPositionX(), 50);
        pause.thaw();
        run.frame();
        // One frame's way and no more: the second spent frozen must not be made up for.
        EXPECT_NEAR(game->getPositionX(), before + 1, 0.01f);
    }
}

TEST(ChallengeSlider, NamesItsFiveBands) {
    // 81 and 80, and 21 and 20, lie on the two sides of a band's edge, which belongs to the lower
    // band.
    const std::pair<int, const char*> BANDS[] = {{100, "more-often"}, {81, "more-often"}, {80, "often"},
                                                 {60, "sometimes"},   {21, "rarely"},     {20, "never"},
                                                 {0, "never"}};
    for (const auto& [percent, band] : BANDS) EXPECT_EQ(SettingsPage::bandOf(percent), band) << percent;
}

}  // namespace
