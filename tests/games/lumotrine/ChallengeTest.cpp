/*
 * Checks that a run can be rebuilt from what is kept of it: the hoops from a seed, the ghost's
 * flight from a replay, and the contest with a rival from an uploaded score. The challenge fixture
 * puts a server beside BallGame; a lost run waits as a pending upload, is sent, and comes back as
 * the ghost that the next run meets.
 */
#include "tests/games/lumotrine/BallGame.h"
#include "tests/wires/WithChallengeServer.h"

#include <gmock/gmock.h>

namespace lumotrine {

namespace {

using testing::HasSubstr;

constexpr const char* PATH = "/v1/lumotrines";

// Only a lost run is offered.
bool loseAfter(int dunks, BallPilot& pilot, pilots::Player& player) {
    if (!pilot.dunk(dunks)) return false;
    flow().showGameOver();
    player.seconds(0.5f);
    return player.tap("homeButton") && player.untilShown("menu");
}

// Of the hoops in sight, each by the first link of its gap.
std::vector<std::ptrdiff_t> gaps() {
    // The map puts the wires in order of their sequence, so that corridors can be compared
    // whatever order the model lists them in. A gap begins at the first link of zero opacity: if
    // links 0 to 5 are visible and 6 is not, 6 is noted.
    std::map<int, std::ptrdiff_t> byWire;
    for (const auto& wire : running::model().getAllWires()) {
        const auto& links = wire->getLinks();
        const auto gap = std::ranges::find_if(links, [](const auto& link) { return link->getOpacity() == 0; });
        if (gap != links.end()) byWire[wire->getSequence()] = gap - links.begin();
    }
    std::vector<std::ptrdiff_t> inOrder;
    for (const auto& [sequence, gap] : byWire) inOrder.push_back(gap);
    return inOrder;
}

using Challenge = WithChallengeServer<BallGame>;

TEST_F(Challenge, OneSeedGivesTheSameHoopsWhateverTheBombs) {
    startWith({{LEVEL_KEY, 30}});
    ASSERT_TRUE(pilot.enterRun());
    const auto corridor = [](int seed) {
        running::model().removeWires();
        running::model().createPathSession(wires::LevelType::NightOwls, seed);
        running::model().advanceBy(600);
        return gaps();
    };
    // This corridor is thrown away, so that the first one compared also follows another, like the
    // later ones.
    corridor(1);
    const auto first = corridor(5);
    ASSERT_GE(first.size(), 3u);
    EXPECT_NE(corridor(6), first);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(corridor(5), first);
}

TEST_F(Challenge, TheGhostFollowsTheBallThroughItsHoops) {
    Track flown, replayed;
    startWith({});
    ASSERT_TRUE(call("challenges") && pilot.enterRun());
    pilot.onFrame = [&] { flown.note(&ball()); };
    flow().incrementScore(6);
    ASSERT_TRUE(loseAfter(4, pilot, *this));
    challenges().getDownload().setGameData(challenges().getUpload().getPending().value().replay,
                                           wires::LevelType::SunnySky);

    ASSERT_TRUE(pilot.enterRun());
    const auto* ghost = running::model().getGhostSession();
    ASSERT_TRUE(ghost);
    tap(OPEN_SKY);
    ASSERT_TRUE(until(
        [&] {
            // One second of hold, renewed at each check, keeps the ball up until the ghost has
            // flown to its end.
            ball().pauseGravityFor(1);
            replayed.note(ghost->getBird());
            return ghost->hasEnded();
        },
        60));
    ASSERT_GT(replayed.places.size(), flown.places.size() - 30);
    EXPECT_LT(replayed.furthestFrom(flown), 8);
}

TEST_F(Challenge, ARunOutlastsARefusalAndAnotherPlayerBeatsItAndLosesToIt) {
    startWith({});
    engine::KeyValueStore::get().setString("userNamePersistenceKey", "Kim");
    ASSERT_TRUE(call("challenges") && pilot.enterRun());
    flow().incrementScore(5);
    ASSERT_TRUE(loseAfter(1, pilot, *this));
    challenges().getDownload().setAllowRemoteConnection(false);
    // The refusal must leave the run pending: after a restart it is sent again, which makes the
    // second upload, with 5 given points and 1 for the dunk.
    server.answerNextWith("503 Later\r\nContent-Length: 0\r\n\r\n");
    exchange(*this, [this] { return uploadsTo(PATH).size() == 1 && !challenges().getUpload().isBusy(); });

    startWith({});
    ASSERT_TRUE(call("challenges"));
    challenges().getDownload().setAllowRemoteConnection(false);
    exchange(*this, isUploaded);
    quit();
    ASSERT_EQ(uploadsTo(PATH).size(), 2u);
    EXPECT_THAT(uploadsTo(PATH)[1], testing::StartsWith(R"({"score":6,"type":0,"gameData":{)"));

    pilots::Player second("lumotrine");
    second.settings.seed = 2;
    connect(second);
    BallPilot other(second);
    ASSERT_TRUE(second.start());
    engine::KeyValueStore::get().setInt("record0", 9);
    ASSERT_TRUE(second.untilShown("menu") && call("challenges"));
    challenges().getUpload().setAllowRemoteConnection(false);  // the server keeps only the last run
    // The rival has 6 points. 5 + 1 equals that and already wins, 4 + 1 falls one short and loses.
    for (const auto& [points, verdict] : {std::pair{5, "You won"}, {4, "scored more"}}) {
        exchange(second, hasRival);
        ASSERT_TRUE(other.enterRun());
        ASSERT_TRUE(running::model().getGhostSession());
        EXPECT_EQ(running::model().getGhostSession()->getStateTimeline()->user, "Kim");
        flow().incrementScore(points);
        ASSERT_TRUE(loseAfter(1, other, second));
        EXPECT_THAT(bannerText(), HasSubstr(verdict));
    }
    second.quit();
    EXPECT_THAT(second.errors(), testing::IsEmpty());
}

}  // namespace

}  // namespace lumotrine
