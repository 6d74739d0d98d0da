/*
 * Runs the client that uploads good runs and downloads rivals against a small local server, on
 * simulated time. A test launches the client, submits runs or lets time pass, waits for the
 * answers and then looks at the requests and the key-value store. What is pending lives in the
 * store, so launching again stands for a restart of the game. The server can be told to answer
 * badly or to hold its answer, which lets a test act while a request is under way.
 */
#include "engine/files/KeyValueStore.h"
#include "tests/components/ComponentStage.h"
#include "tests/wires/ChallengeServer.h"
#include "wires/model/challenge/Manager.h"

#include <gmock/gmock.h>

namespace {

using namespace wires;
using ghost::StateTimeline;
using testing::HasSubstr;
using testing::StartsWith;

// In this raw string the \n is an escape of JSON, so the name arrives with a line break in it. The
// client drops that, which makes it Ann.
constexpr const char* GOOD_REPLAY = R"({"time":1,"score":41,"seed":5,"user":"A\nnn","data":[{"s":0}]})";

struct ChallengeClient : ComponentStage {
    ChallengeClient() { records.load(); }

    void launch() { launch(server.host() + "/v1/runs"); }
    void launch(const std::string& url) {
        // The old client has to be gone before the new one reads the store, and the frame gives it
        // time to go.
        client = nullptr;
        run.frame();
        client = challenge::Manager::create(url, records);
    }

    void submit(int score, const std::string& name = "") {
        StateTimeline* timeline = StateTimeline::create();
        timeline->score = score;
        timeline->seed = 3;
        timeline->user = name;
        timeline->push({0, ghost::HopState{}});
        client->trySubmitGameData(score, LevelType::RainyCity, timeline);
    }

    void awaitAnswers() {
        ChallengeServer::waitUntil(run,
                                   [this] { return !client->getUpload().isBusy() && !client->getDownload().isBusy(); });
    }
    void pass(float seconds) {
        // The wait brings the client to its next request, and only then is there an answer to wait
        // for. With the server on hold this would not return in good time.
        wait(seconds);
        awaitAnswers();
    }
    static int storedScore() { return engine::KeyValueStore::get().getInt("gameUploadHeuristicKey3"); }

    ChallengeServer server;
    Records records;
    engine::RefPtr<challenge::Manager> client;
};

TEST_F(ChallengeClient, UploadsOnlyTheBestGoodRunUnderTheRememberedName) {
    launch();
    pass(11);
    // This run is too poor to be kept, but its name is remembered without the spaces and used for
    // the later runs, whose names are blank.
    submit(5, " Kim  ");
    EXPECT_EQ(storedScore(), 0);
    for (const int score : {6, 30, 20}) submit(score, "  ");
    EXPECT_EQ(storedScore(), 30);
    pass(61);

    ASSERT_EQ(server.requests().size(), 1u);
    EXPECT_EQ(server.requests()[0].line, "PUT /v1/runs");
    EXPECT_THAT(server.requests()[0].body, StartsWith(R"({"score":30,"type":1,"gameData":{"time":)"));
    EXPECT_THAT(server.requests()[0].body, HasSubstr(R"("score":30,"seed":3,"user":"Kim","data":[{"s":0}]}})"));
    EXPECT_EQ(storedScore(), 0);

    client->getUpload().setGameData(9, LevelType::SunnySky, std::string(200000, ' '));
    EXPECT_FALSE(client->getUpload().getPending());
}

TEST_F(ChallengeClient, KeepsARunThatDidNotArriveUntilItHas) {
    launch("");
    submit(8);
    pass(120);
    launch("http://127.0.0.1:1/v1/runs");  // nobody listens there
    pass(11);
    // A refusal, an answer without content, one cut off after three of 99 bytes and one that is no
    // HTTP at all: none of them counts as delivered.
    for (const std::string& answer :
         {Server::page("no", "500 Broken"), Server::page("", "204 Nothing"),
          std::string("200 OK\r\nContent-Length: 99\r\n\r\ncut"), std::string("\x01\xff")}) {
        server.answerNextWith(answer);
        launch();
        pass(11);
        EXPECT_EQ(storedScore(), 8) << answer;
    }
    launch();
    pass(11);
    // Four failed tries and the one that arrived. The first two launches did not reach this
    // server.
    EXPECT_EQ(server.requests().size(), 5u);
    EXPECT_EQ(storedScore(), 0);
}

TEST_F(ChallengeClient, LosesNoRunThatEndsWhileTheServerIsSlow) {
    struct Case {
        int second;  // the first scores 20
        bool accepted;
        int left;
    };
    for (const auto& [second, accepted, left] :
         {Case{10, true, 10}, {30, true, 30}, {10, false, 20}, {30, false, 30}}) {
        engine::KeyValueStore::get().setString("gameUploadPersistenceKey3", "");
        server.hold(true);
        if (!accepted) server.answerNextWith(Server::page("", "503 Busy"));
        launch();
        submit(20);
        // Just wait and not pass, since the upload has to be still under way when the second run
        // ends.
        wait(11);
        ASSERT_TRUE(client->getUpload().isBusy());
        submit(second);
        EXPECT_EQ(storedScore(), std::max(20, second));
        server.hold(false);
        awaitAnswers();
        // An accepted upload clears only the run that was sent, so even the poorer 10 is then
        // next. If it is refused, the better of the two stays.
        EXPECT_EQ(storedScore(), left);
        EXPECT_EQ(client->getUpload().getPending().value().score, left);
    }
}

TEST_F(ChallengeClient, AsksForARivalNearTheRecordAndHandsItOutOnce) {
    launch();
    pass(4);
    EXPECT_TRUE(server.requests().empty()) << "a beginner is left alone";

    records.setRecord(LevelType::SunnySky, 40);
    records.setLevelTypeAvailable(LevelType::SunnySky, false);  // the city has no record yet
    server.answerNextWith(Server::page("{}"));
    server.answerNextWith(Server::page(GOOD_REPLAY));
    // The first answer is no replay, so the client asks again. After the good one it has a rival
    // in store and asks no more, which makes two requests in four minutes.
    for (int minute = 0; minute < 4; ++minute) pass(61);
    ASSERT_EQ(server.requests().size(), 2u);
    EXPECT_EQ(server.requests()[1].line, "POST /v1/runs");
    EXPECT_THAT(server.requests()[1].body, testing::MatchesRegex(R"(\{"score":(3[5-9]|4[0-5]),"type":0\})"));

    launch();
    // At 0 the rival is held back but not lost, as the next call shows. Once handed out, it is
    // gone.
    client->setChallengeFrequency(0);
    EXPECT_FALSE(client->popGameData());
    client->setChallengeFrequency(1);
    const StateTimeline* rival = client->popGameData();
    ASSERT_TRUE(rival);
    EXPECT_EQ(rival->score, 41);
    EXPECT_EQ(rival->user, "Ann");
    EXPECT_FALSE(client->popGameData());
    pass(70);
    EXPECT_EQ(server.requests().size(), 2u) << "a frequency of 0 holds until the next start";
}

TEST_F(ChallengeClient, DropsHostileDownloadsAndStoredNonsense) {
    run.allowError("The downloaded challenge is dropped");
    run.allowError("The stored value");
    auto& store = engine::KeyValueStore::get();
    store.setString("gameUploadPersistenceKey3", R"(1,"admin":true)");
    store.setString("gameDownloadPersistenceKey", GOOD_REPLAY);
    store.setInt("gameTypeDownloadPersistenceKey", 3);
    store.setFloat("challengeFrequencyPersistenceKey", -7);
    // Without a record no rival would be asked for, and the bodies below would not be fetched.
    records.setRecord(LevelType::SunnySky, 9);
    launch();
    EXPECT_FALSE(client->getUpload().getPending());
    EXPECT_FALSE(client->popGameData());
    EXPECT_EQ(client->getChallengeFrequency(), 1);
    store.setString("challengeFrequencyPersistenceKey", "often");
    launch();
    EXPECT_EQ(client->getChallengeFrequency(), 1) << "and not 0, which would end the challenges";

    for (const char* body : {"<html>linseed</html>", R"({"seed":1})",
                             R"({"time":1,"score":9,"seed":1,"data":[{"x":0,"y":0,"vx":0,"vy":0,"p":2147483647}]})"}) {
        server.answerNextWith(Server::page(body));
        launch();
        pass(4);
        // Shows that the body did arrive, so the missing rival below comes from its being turned
        // down and not from a download that did not happen.
        ASSERT_EQ(client->getDownload().getGameData(), body);
        EXPECT_FALSE(client->popGameData());
        EXPECT_EQ(store.getString("gameDownloadPersistenceKey"), "");
    }
}

}  // namespace
