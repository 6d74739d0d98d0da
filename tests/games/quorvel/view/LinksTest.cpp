/*
 * Checks that buttons and requests which lead out of the game follow the addresses in
 * services.txt. configure() replaces that file, and the option boxes and the layer of other games
 * opened afterwards must go by it. Where an answer over the network is needed, a local server
 * stands in, and the lists of games are handed to the layer directly.
 */
#include "quorvel/view/screens/MoreGamesLayer.h"
#include "tests/ErrorLines.h"
#include "tests/Server.h"
#include "tests/games/quorvel/PuzzleStage.h"

#include <gmock/gmock.h>

#include <atomic>
#include <chrono>

namespace quorvel {
namespace {

using engine::Node;
using testing::ElementsAre;

struct Links : PuzzleStage {
    static void configure(const std::string& lines) {
        engine::Files::get().writeText("services.txt", "services\n" + lines);
    }
    // Opens the options for one context and gives the names of the buttons found. The boxes of the
    // last context are hidden first, or their buttons would be found too. The order is that of the
    // list below, not the order on the screen.
    std::vector<std::string> offeredIn(PauseContext context) {
        modal::MessageRegistry::getInstance()->hideAll();
        wait(1);
        controller->showMoreOptionsLayer(context);
        wait(1);
        std::vector<std::string> names;
        for (const char* name : {"fb_btn", "twitter_btn", "rate_btn", "feedback_btn", "help_btn"}) {
            if (find(name)) names.push_back(name);
        }
        return names;
    }
};

}  // namespace

TEST_F(Links, AButtonIsThereOnlyWhenItLeadsSomewhere) {
    // Nothing is configured yet, so only the button that needs no address remains.
    for (const auto context : {PauseContext::MenuPage, PauseContext::GameOver, PauseContext::AfterChapters}) {
        EXPECT_THAT(offeredIn(context), ElementsAre("help_btn"));
    }
    configure("-StorePage http://127.0.0.1/store\n-TwitterPage http://127.0.0.1/news\n");
    EXPECT_THAT(offeredIn(PauseContext::MenuPage), ElementsAre("rate_btn", "help_btn"));
    // The context counts as well as the address: the news button is missing from the menu's page
    // although it is configured, and help is missing here.
    EXPECT_THAT(offeredIn(PauseContext::AfterChapters), ElementsAre("twitter_btn", "rate_btn"));

    // Has to exist before the tap, as it gathers the lines logged from then on.
    const LogLines opened("Browser");
    run.tap(find("rate_btn")->convertToWorldSpaceAR({}));
    EXPECT_THAT(opened, ElementsAre(testing::EndsWith("http://127.0.0.1/store")));
}

TEST_F(Links, MoreGamesAreAskedForWhereTheSettingsSay) {
    MoreGamesLayer* unconfigured = controller->showMoreGamesLayer();
    wait(1);  // a request without a host would be an error line
    unconfigured->removeFromParent();

    // Atomic, because the server's handler adds to it while the loop below reads it.
    std::atomic<int> asked = 0;
    const Server server([&](const std::string& request) {
        asked += request.find(" /api/games/get ") != request.npos;
        return Server::page("[]");
    });
    configure("-GamesHost " + server.url("") + "\n");
    controller->showMoreGamesLayer();
    // Frames go on until the request arrives, for 30 seconds at most, so a missing request ends in
    // a failed expectation and not in an endless loop.
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (asked == 0 && std::chrono::steady_clock::now() < deadline) run.frame();
    EXPECT_EQ(asked, 1);
}

TEST_F(Links, OnlyAListOfGamesWithPicturesAddsBoxes) {
    const Server server([](const std::string&) { return Server::page(""); });
    // A complete entry with a picture. It stands twice in the first list, between one without a
    // picture, one whose address is a number and one that isn't an object, so two boxes are due. A
    // single entry outside a list and a list without its closing bracket give none.
    const std::string game = R"({"promoImageUri": ")" + server.url("/a.png") + R"("})";
    const std::pair<std::string, int> answers[] = {
        {"[" + game + ", {\"name\": \"b\"}, {\"promoImageUri\": 5}, 7, " + game + "]", 2},
        {"[]", 0},
        {game, 0},
        {"[" + game, 0},
    };
    for (const auto& [answer, boxes] : answers) {
        MoreGamesLayer* games = controller->showMoreGamesLayer();
        // The answer goes straight to the callback, so this test needs no configured host.
        games->onHttpRequestCompleted(answer);
        int shown = 0;
        muvex::nodehelper::enumerateChildren(games, [&](Node* node) {
            shown += node->getName() == "bg";
            return true;
        });
        EXPECT_EQ(shown, boxes) << answer;
        games->removeFromParent();
    }
}

}  // namespace quorvel
