/*
 * Drives the two account listeners by hand through saved games, connection changes and sign-ins.
 * Callbacks are registered first, then answers are fed in or time is let pass, and what the
 * callbacks collected is compared.
 */
#include "quorvel/controller/accounts/PluginFbListener.h"
#include "quorvel/controller/accounts/PluginPlayListener.h"
#include "tests/games/quorvel/model/progress/Progress.h"

#include <gmock/gmock.h>

using namespace quorvel;
using testing::ElementsAre;

namespace {

struct ServicesTest : Progress {
    void SetUp() override {
        Progress::SetUp();
        // The instance outlives a test, so it is dropped first and no callback of an earlier test
        // is still waiting.
        PluginPlayListener::instance.reset();
        PluginPlayListener::createInstance();
        PluginFbListener::createInstance();
    }
};

}  // namespace

TEST_F(ServicesTest, SavedGamesAreCollectedUntilNoneHasComeForAWhile) {
    std::vector<std::string> games;
    int calls = 0;
    PluginPlayListener::instance->addGameLoadListener(
        [&](const auto& results) {
            ++calls;
            for (const auto& result : results) {
                games.push_back(result->data);
                EXPECT_EQ(result->device, "tablet");
                EXPECT_EQ(result->timestamp, 1700);
            }
        },
        2, true);
    const auto arrive = [](std::string data) {
        const engine::SavedGame game{"game", data, "tablet", 1700};
        PluginPlayListener::instance->onLoadGameData(&game, "");
    };
    wait(3);  // the first one may take twice as long
    arrive("one");
    wait(1.9f);
    // The closing zero byte is part of the data here and is gone from the result: four characters
    // come in, "two" comes out.
    arrive(std::string("two\0", 4));
    wait(1.9f);
    EXPECT_EQ(calls, 0);
    // That makes 2.1 seconds since the last game, just past the 2 allowed, whereas the 1.9 before
    // were still within them.
    wait(0.2f);
    arrive("too late");
    wait(5);
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(games, ElementsAre("one", "two"));
}

TEST_F(ServicesTest, WhoeverWaitsForAConnectionHearsOfTheNextChange) {
    std::vector<int> answers;
    auto& listener = *PluginPlayListener::instance;
    const auto wait = [&] { listener.addConnectionListener(nullptr, [&](bool on) { answers.push_back(on); }); };
    wait();
    listener.onConnectionStatusChanged(5);
    wait();
    listener.onConnectionStatusChanged(PluginPlayListener::CONNECTED);
    // Answered at once, as the connection stands. Left waiting, it would hear of the 5 below and
    // get a false.
    wait();
    listener.onConnectionStatusChanged(5);
    EXPECT_THAT(answers, ElementsAre(false, true, true));
}

TEST_F(ServicesTest, ARefusedSignInIsAnswered) {
    std::vector<int> answers;
    for (int i = 0; i < 2; ++i) PluginFbListener::instance->login([&](bool ok) { answers.push_back(ok); }, nullptr);
    EXPECT_TRUE(answers.empty());
    wait(0.1f);
    EXPECT_THAT(answers, ElementsAre(false, false));
}
