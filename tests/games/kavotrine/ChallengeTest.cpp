#include "muvex/model/collision/PhysicsUnits.h"
#include "tests/games/kavotrine/WireGame.h"
#include "tests/wires/ChallengeServer.h"

#include <box2d/box2d.h>
#include <gmock/gmock.h>

#include <fstream>

namespace kavotrine {
namespace {

using engine::Vec2;
using testing::HasSubstr;

wires::challenge::Manager& challenges() { return *game().getChallengeManager(); }

struct Challenge : WireGame {
    Challenge() { connect(*this); }

    void connect(pilots::Player& player) {
        std::ofstream(player.settings.store + "/services.txt") << "services\n-ChallengeHost " << server.host() << "\n";
    }

    // Behind a game over, until the client's next time has come and it has its answer.
    static void exchange(pilots::Player& player, const std::function<bool()>& done) {
        player.until([&] { return done() || challenges().getUpload().isBusy() || challenges().getDownload().isBusy(); },
                     70);
        ChallengeServer::waitUntil(player.run(), done);
    }
    static bool isUploaded() { return !challenges().getUpload().getPending() && !challenges().getUpload().isBusy(); }
    static bool hasRival() { return !challenges().getDownload().getGameData().empty(); }

    std::vector<std::string> uploads() {
        std::vector<std::string> bodies;
        for (const auto& request : server.requests()) {
            if (request.line == "PUT /v1/kavotrines") bodies.push_back(request.body);
        }
        return bodies;
    }

    ChallengeServer server;
};

TEST_F(Challenge, TheGhostOfARunFollowsThePlayersTrack) {
    using Track = std::vector<Vec2>;
    const auto trace = [](wires::Hopper* bird, Track& track) {
        return [bird, &track] {
            if (bird->getBody() && bird->isSyncNodeWithPhysics())
                track.push_back(muvex::toView(bird->getBody()->GetPosition()));
        };
    };
    Track flown, replayed;
    startWith({});
    ASSERT_TRUE(pilot.enterRun());
    pilot.onFrame = trace(game().getPlayer(), flown);
    ASSERT_TRUE(pilot.flyTo(10) && pilot.crash());
    pilot.onFrame = nullptr;
    ASSERT_TRUE(tap("menuButton") && untilShown("menu"));

    challenges().getDownload().setGameData(challenges().getUpload().getPending().value().replay,
                                           wires::LevelType::SunnySky);
    ASSERT_TRUE(pilot.enterRun());
    const auto* ghost = game().getGhostSession();
    ASSERT_TRUE(ghost);
    tap(Vec2(160, 100));
    seconds(0.25f);
    EXPECT_TRUE(ghost->getSignBubble()->isFadedOut());
    const auto watch = trace(ghost->getBird(), replayed);
    for (int frame = 0; !ghost->hasEnded() && frame < 60 * 200; ++frame) {
        game().getPlayer()->pauseGravityFor(1);
        run().frame();
        watch();
    }

    // The two are looked at once a frame, but not at the same physics steps: the ghost is held against the line
    // between the player's places of that time.
    ASSERT_GT(replayed.size(), flown.size() - 150);
    float furthest = 0;
    for (std::size_t i = 3; i < std::min(replayed.size(), flown.size() - 3); ++i) {
        float nearest = 1000;
        for (std::size_t k = i - 3; k < i + 3; ++k) {
            for (int part = 0; part < 4; ++part) {
                nearest = std::min(nearest, replayed[i].distance(flown[k].lerp(flown[k + 1], float(part) / 4)));
            }
        }
        furthest = std::max(furthest, nearest);
    }
    EXPECT_LT(furthest, 4);

    EXPECT_FALSE(ghost->getSignBubble()->isFadedOut()) << "the ghost is far below";
    seconds(0.8f);
    const Vec2 sign = centreOf(ghost->getSignBubble());
    EXPECT_NEAR(sign.y, 50, 2);
    EXPECT_NEAR(sign.x, 160, 20);
}

TEST_F(Challenge, OnePlayerSignsARunAndAnotherBeatsItAndLosesToIt) {
    startWith({});
    ASSERT_TRUE(endARunAt(5));
    EXPECT_FALSE(find("sendChallenge"));
    ASSERT_TRUE(endARunAt(6));
    ASSERT_TRUE(tap("sendChallenge") && untilShown("nameEntry"));
    for (const char* letter : {"Zoë of the wire", "s", "!"}) run().type(letter);
    seconds(0.6f);
    tap(Vec2(160, 240));
    seconds(0.6f);
    EXPECT_EQ(bannerText(), "Thank you Zoë of the wires!");
    EXPECT_EQ(flow().getState(), State::GameOver) << "that tap only closed the banner";
    exchange(*this, isUploaded);
    quit();
    ASSERT_EQ(uploads().size(), 1u);
    EXPECT_THAT(uploads()[0], testing::StartsWith(R"({"score":6,"type":0,"gameData":{)"));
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

TEST_F(Challenge, QuittingInTheMiddleOfSigningKeepsTheRunAndTheName) {
    startWith({});
    ASSERT_TRUE(endARunAt(6));
    ASSERT_TRUE(tap("sendChallenge") && untilShown("nameEntry"));
    run().type("Kim");
    run().frame();

    ASSERT_TRUE(start() && untilShown("menu"));
    EXPECT_EQ(challenges().getDefaultUserName(), "Kim");
    exchange(*this, isUploaded);
    EXPECT_THAT(uploads(), testing::ElementsAre(HasSubstr(R"("user":"Kim")")));
}

}  // namespace
}  // namespace kavotrine
