/*
 * Records runs as replays, passes them on directly or through a test server, and checks the ghosts
 * that fly them. A signed run is uploaded; once another player's game has fetched it, the next run
 * gets a ghost session and a path with the same seed, so both fly the same course. Tests that need
 * a rival or a finished upload therefore wait for it with exchange() before they go on.
 */
#include "tests/games/kavotrine/WireGame.h"
#include "tests/wires/WithChallengeServer.h"

#include <gmock/gmock.h>

namespace kavotrine {
namespace {

using engine::Vec2;
using testing::HasSubstr;

constexpr const char* PATH = "/v1/kavotrines";

using Challenge = WithChallengeServer<WireGame>;

TEST_F(Challenge, TheGhostOfARunFollowsThePlayersTrack) {
    Track flown, replayed;
    startWith({});
    ASSERT_TRUE(pilot.enterRun());
    pilot.onFrame = [&] { flown.note(game().getPlayer()); };
    ASSERT_TRUE(pilot.flyTo(10) && pilot.crash());
    pilot.onFrame = nullptr;
    ASSERT_TRUE(tap("menuButton") && untilShown("menu"));

    // The crashed run is still pending for upload; its replay is handed straight to the download,
    // so this test needs no exchange with the server.
    challenges().getDownload().setGameData(challenges().getUpload().getPending().value().replay,
                                           wires::LevelType::SunnySky);
    ASSERT_TRUE(pilot.enterRun());
    const auto* ghost = game().getGhostSession();
    ASSERT_TRUE(ghost);
    tap(Vec2(160, 100));
    seconds(0.25f);
    EXPECT_TRUE(ghost->getSignBubble()->isFadedOut());
    for (int frame = 0; !ghost->hasEnded() && frame < 60 * 200; ++frame) {
        // Renewed each frame, this keeps the player aloft so that the run doesn't end before the
        // ghost's does.
        game().getPlayer()->pauseGravityFor(1);
        run().frame();
        replayed.note(ghost->getBird());
    }

    // Up to 150 frames may be missing, but a ghost that stopped much earlier could still lie close
    // to the track and pass the next check.
    ASSERT_GT(replayed.places.size(), flown.places.size() - 150);
    EXPECT_LT(replayed.furthestFrom(flown), 4);

    // With the player held up, the ghost has ended below the view, and its sign settles near the
    // lower edge.
    EXPECT_FALSE(ghost->getSignBubble()->isFadedOut()) << "the ghost is far below";
    seconds(0.8f);
    const Vec2 sign = centreOf(ghost->getSignBubble());
    EXPECT_NEAR(sign.y, 50, 2);
    EXPECT_NEAR(sign.x, 160, 20);

    game().spectateGhost();
    EXPECT_NEAR(centreOf(ghost->getBird()).y, 240, 60);
    flow().showPause();
    ASSERT_TRUE(tap("menuButton") && untilShown("menu"));
    EXPECT_FALSE(game().getGhostSession());
}

TEST_F(Challenge, AReaderCanStepAWorldByItself) {
    using namespace wires::ghost;
    startWith({});
    StateTimeline* run = StateTimeline::create();
    run->seed = 5;
    // After five steps, 0.1 s, this state is not yet applied. Over the next 0.1 s its speed of 3
    // carries the body from 1 to about 1.3, and without gravity y stays exactly -2.
    run->push({12, NodeState{.x = 1, .y = -2, .vx = 3}});
    game().createGhostSession(run);
    Bird* ghost = game().getGhostSession()->getBird();
    b2Body* body = ghost->getBody();
    body->SetType(b2_dynamicBody);
    body->GetWorld()->SetGravity({0, 0});
    auto* steps =
        StateReader::create({ghost, game().getGhostSession()->getPath(), run})->createCollisionWorldTimeStepSupplier();

    for (int frame = 0; frame < 5; ++frame) steps->step(0.02f, body->GetWorld());
    EXPECT_EQ(body->GetPosition().x, 0) << "not before its step";
    for (int frame = 0; frame < 5; ++frame) steps->step(0.02f, body->GetWorld());
    EXPECT_NEAR(body->GetPosition().x, 1.3f, 0.05f);
    EXPECT_EQ(body->GetPosition().y, -2);
}

TEST_F(Challenge, OnePlayerSignsARunAndAnotherBeatsItAndLosesToIt) {
    startWith({});
    ASSERT_TRUE(endARunAt(5));
    EXPECT_FALSE(find("sendChallenge"));
    ASSERT_TRUE(endARunAt(6));
    // A tap 0.2 s after the entry opens doesn't end it; one made 0.6 s after the typing does, and
    // the tap after that falls on the banner.
    const auto clickAgain = [this] {
        seconds(0.2f);
        tap(Vec2(160, 240));
    };
    ASSERT_TRUE(tap("sendChallenge") && untilShown("nameEntry"));
    clickAgain();
    // The name ends with the s, its 16th character; the exclamation mark typed last is not in the
    // rival's user below.
    for (const char* letter : {"Zoë of the wire", "s", "!"}) run().type(letter);
    seconds(0.6f);
    tap(Vec2(160, 240));
    clickAgain();
    seconds(0.4f);
    EXPECT_EQ(bannerText(), "Thank you Zoë of the wires!");
    EXPECT_EQ(flow().getState(), State::GameOver) << "those taps only closed the banner";
    exchange(*this, isUploaded);
    quit();
    ASSERT_EQ(uploadsTo(PATH).size(), 1u);
    EXPECT_THAT(uploadsTo(PATH)[0], testing::StartsWith(R"({"score":6,"type":0,"gameData":{)"));
    ASSERT_TRUE(start() && untilShown("menu"));
    EXPECT_TRUE(isUploaded()) << "leaving the screen doesn't send it again";
    quit();

    pilots::Player second("kavotrine");
    second.settings.seed = 2;
    connect(second);
    WirePilot other(second);
    ASSERT_TRUE(second.start());
    engine::KeyValueStore::get().setInt("record0", 9);
    ASSERT_TRUE(second.untilShown("menu"));
    // The rival scored 6, so an equal score already wins. Each pass waits for a rival before it
    // enters its run.
    for (const auto& [score, verdict] : {std::pair{6, "You won"}, {2, "got further"}}) {
        exchange(second, hasRival);
        ASSERT_TRUE(other.enterRun());
        ASSERT_TRUE(game().getGhostSession());
        const auto* rival = game().getGhostSession()->getStateTimeline();
        EXPECT_EQ(rival->user, "Zoë of the wires");
        EXPECT_EQ(game().getPathSession()->getStateTimeline()->seed, rival->seed);
        EXPECT_NEAR(game().getGhostSession()->getBird()->getPositionX() - game().getPlayer()->getPositionX(), 128, 5);
        ASSERT_TRUE(other.flyTo(score) && other.crash());
        EXPECT_THAT(bannerText(), HasSubstr(verdict));
    }
    second.quit();
    EXPECT_THAT(second.errors(), testing::IsEmpty());
}

TEST_F(Challenge, AnAnswerThatComesDuringAPauseDoesNotEndTheSearch) {
    const auto isAsking = [] { return challenges().getDownload().isBusy(); };
    startWith({{"record0", 9}});
    // Lets the first question be answered, so that the one held back below is a new one, asked
    // during the run.
    exchange(*this, [&] { return !server.requests().empty() && !isAsking(); });
    ASSERT_TRUE(pilot.enterRun());
    server.hold(true);
    ASSERT_TRUE(until(isAsking, 70));
    flow().showPause();
    // The answer now arrives while the game is paused; after play resumes, another question must
    // follow within 70 seconds.
    server.hold(false);
    ChallengeServer::waitUntil(run(), [&] { return !isAsking(); });
    ASSERT_TRUE(tap("pause/playButton"));
    EXPECT_TRUE(until(isAsking, 70));
}

TEST_F(Challenge, TheBackKeyEndsTheSigningLikeTheReturnKey) {
    startWith({});
    ASSERT_TRUE(endARunAt(6));
    ASSERT_TRUE(tap("sendChallenge") && untilShown("nameEntry"));
    run().type("Kim");
    seconds(0.6f);
    back();
    seconds(0.5f);
    EXPECT_FALSE(find("notification"));
    EXPECT_EQ(flow().getState(), State::GameOver);
    EXPECT_EQ(challenges().getDefaultUserName(), "Kim");
}

TEST_F(Challenge, QuittingInTheMiddleOfSigningKeepsTheRunAndTheName) {
    startWith({});
    ASSERT_TRUE(endARunAt(6));
    ASSERT_TRUE(tap("sendChallenge") && untilShown("nameEntry"));
    run().type("Kim");
    run().frame();

    // The game starts again with the entry still open, so the typed name and the run must already
    // have been stored by then.
    ASSERT_TRUE(start() && untilShown("menu"));
    EXPECT_EQ(challenges().getDefaultUserName(), "Kim");
    exchange(*this, isUploaded);
    EXPECT_THAT(uploadsTo(PATH), testing::ElementsAre(HasSubstr(R"("user":"Kim")")));
}

}  // namespace
}  // namespace kavotrine
