/*
 * Lets the game talk to a small server in the same process and checks what the credits page and
 * the prompt after a run make of its list of other games. A test sets the list with offer(),
 * starts the game with launchWithHost(), opens a page and waits in awaitAnswers() before it looks.
 * The list and the picture are shared with the server's answers, so both sides take the mutex.
 */
#include "engine/files/Files.h"
#include "muvex/utils/network/networkhelper.h"
#include "tests/ErrorLines.h"
#include "tests/Patience.h"
#include "tests/Server.h"
#include "tests/games/vashtel/OrbitScreens.h"
#include "vashtel/controller/Running.h"
#include "vashtel/view/prompts/notificationhelper.h"

#include <gmock/gmock.h>

#include <chrono>
#include <mutex>
#include <regex>

namespace vashtel {
namespace {

// A server of other games on this machine. In its list, "@" stands for its own address.
struct OrbitOtherGames : OrbitScreens {
    // The address has to be written before launchWith(), which starts the game anew. The game's
    // own icon then serves as the picture.
    void launchWithHost(const std::string& host) {
        writeBesideStore("services.txt", "services\n-GamesHost " + host + "\n");
        launchWith("-progress_levelIndex 2");
        const engine::Bytes bytes = engine::Files::get().readBytes("icon.png");
        const std::lock_guard lock(mutex);
        picture.assign(bytes.begin(), bytes.end());
    }
    void offer(const std::string& games, const std::string& withStatus = "200 OK") {
        const std::lock_guard lock(mutex);
        list = Server::page(std::regex_replace(games, std::regex("@"), server.url("")), withStatus);
    }
    std::string answer(const std::string& request) {
        const std::lock_guard lock(mutex);
        // The space after each path ends the match there, so a longer path or one with a query
        // doesn't get the list.
        if (request.starts_with("GET /api/games/get ") || request.starts_with("GET /api/games/highlight ")) return list;
        return Server::page(request.starts_with("GET /good.png ") ? picture : "no picture");
    }

    // Answers come by the wall clock.
    void awaitAnswers(std::initializer_list<const char*> tags) {
        // Frames have to run during the wait, because the game handles what has arrived in them.
        const auto areThere = [&] { return std::ranges::none_of(tags, muvex::networkhelper::ispendingbytag); };
        ASSERT_TRUE(waitPatiently(
            areThere, [this] { run().frame(); }, 10));
        seconds(1);
    }
    void visitCredits() {
        running::controller()->showMenu();
        seconds(1);
        turnPage();
        turnPage();
        awaitAnswers({"games", "One", "Two"});
    }

    std::mutex mutex;
    std::string list, picture;
    // Declared last, so that it is destroyed first, while the mutex and the strings its answers
    // use still exist.
    Server server{[this](const std::string& request) { return answer(request); }};
};

}  // namespace

TEST_F(OrbitOtherGames, TheCreditsShowARowForEachGameThatHasAPicture) {
    offer(
        R"([{"name":"One","promoImageUri":"@/good.png"}, {"name":"Nothing"}, 7, {"name":"Two","promoImageUri":"@/bad.png"}])");
    launchWithHost(server.url(""));
    visitCredits();
    ASSERT_TRUE(find("moreGames"));
    const auto& rows = find("moreGames")->getChildren();
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_TRUE(rows.at(0)->getChildByName("picture"));
    // The answer to bad.png isn't a picture, so this row stays as it was while loading. The entry
    // without an address and the bare 7 get no row at all.
    EXPECT_TRUE(rows.at(1)->getChildByName("loading"));
    EXPECT_LT(centreOf(rows.at(0)).distance({160, 110}), 1);
}

TEST_F(OrbitOtherGames, TheirListStaysUnderATapAndGoesWithOneBesideItOrTheBackKey) {
    const std::string game = R"({"name":"One","promoImageUri":"@/good.png"})";
    for (const int games : {1, 3, 8}) {
        SCOPED_TRACE(games);
        std::string all = game;
        for (int i = 1; i < games; ++i) all += "," + game;
        offer("[" + all + "]");
        launchWithHost(server.url(""));
        for (const bool byKey : {true, false}) {
            visitCredits();
            ASSERT_TRUE(find("game"));
            const float height = find("moreGames")->getPositionY();
            tap(centreOf(find("moreGames")->getChildren().at(0)));
            // Dragging and letting go must not leave the list lower than it was.
            drag({160, 40}, {160, 70});
            seconds(1);
            ASSERT_TRUE(find("game"));
            EXPECT_GE(find("moreGames")->getPositionY(), height);
            byKey ? back() : tap(engine::Vec2(160, 460));
            EXPECT_TRUE(untilGone("game", 1)) << byKey;
            EXPECT_TRUE(find("menu"));
            // Without this the next round would find the old menu.
            find("menu")->removeFromParent();
        }
    }
}

TEST_F(OrbitOtherGames, AListThatComesLateStaysOffTheOtherPages) {
    offer(R"([{"name":"One","promoImageUri":"@/good.png"}])");
    launchWithHost(server.url(""));
    for (const bool isTurnedBefore : {true, false}) {
        SCOPED_TRACE(isTurnedBefore);
        running::controller()->showMenu();
        seconds(1);
        {
            // While this is held, answer() can't return, so the list is sure to come after the
            // pages have been turned. offer() must not be called in this block, as it takes the
            // same mutex.
            const std::lock_guard slow(mutex);
            turnPage();
            turnPage();
            run().press({60, 200});
            // A move to 300 turns the page away from the credits. One to 80 only shifts it a
            // little, and the finger stays down while the list arrives.
            run().move({isTurnedBefore ? 300.0f : 80.0f, 200}, 10);
            if (isTurnedBefore) run().release();
            seconds(0.5f);
        }
        awaitAnswers({"games", "One"});
        EXPECT_EQ(find("game") != nullptr, !isTurnedBefore);
        if (!isTurnedBefore) {
            run().move({300, 200}, 10);
            run().release();
            seconds(1);
            EXPECT_FALSE(find("game"));
        }
        turnPage();
        awaitAnswers({"games", "One"});
        EXPECT_TRUE(find("game"));
        find("menu")->removeFromParent();
    }
}

TEST_F(OrbitOtherGames, ABrokenAnswerOrNoneShowsNothing) {
    // Nothing, an empty list, an object in place of a list, a text cut short, 5000 nested
    // brackets, and a good list under an error status.
    const std::pair<std::string, const char*> answers[] = {{"", "200 OK"},
                                                           {"[]", "200 OK"},
                                                           {R"({"promoImageUri":"@/good.png"})", "200 OK"},
                                                           {R"([{"promoImageUri":"@/go)", "200 OK"},
                                                           {std::string(5000, '['), "200 OK"},
                                                           {R"([{"promoImageUri":"@/good.png"}])", "500 Sorry"}};
    launchWithHost(server.url(""));
    for (const auto& [body, status] : answers) {
        offer(body, status);
        visitCredits();
        ASSERT_TRUE(find("moreGames"));
        EXPECT_FALSE(find("game")) << body;
        find("menu")->removeFromParent();
    }

    // This server lives only until the end of the statement, so nobody answers at its address
    // afterwards.
    const std::string gone = Server([](const std::string&) { return ""; }).url("");
    launchWithHost(gone);
    visitCredits();
    EXPECT_FALSE(find("game"));
}

TEST_F(OrbitOtherGames, ThePromptNamesAnotherGameAndOpensOnlyWebPages) {
    const std::pair<std::string, bool> links[] = {
        {"@/store", true}, {"mailto:somebody", false}, {"file:///etc/passwd", false}};
    for (const auto& [link, opens] : links) {
        // The first game has a name but no usable picture, so the prompt must pass over it and
        // name the second.
        offer(
            R"([{"name":"Skarvelin","promoImageUri":"@/bad.png"}, {"name":"One","promoImageUri":"@/good.png","downloadUri":")" +
            link + "\"}]");
        launchWithHost(server.url(""));
        notificationhelper::getGameOverNotificationWidget()->show(ShareNotification::CROSS_PROMOTION);
        awaitAnswers({"highlight"});
        EXPECT_EQ(textOf("prompt/label"), "Check out One");

        // Created before the tap, so that it catches the line about the browser.
        const LogLines opened("Browser");
        EXPECT_TRUE(tap("promptButton"));
        EXPECT_EQ(!opened.empty(), opens) << link;
    }
}

}  // namespace vashtel
