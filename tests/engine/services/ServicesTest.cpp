/*
 * Checks how services answer when nothing real stands behind them. Ads and SavedGames don't call
 * their listener at once but through the MainThreadQueue, so a test makes its calls first and then
 * lets hear() run the queue. The Listener writes each answer into one string, which shows the
 * order as well as the number. The services are shared objects, so a test takes its listener away
 * again before it ends.
 */
#include "engine/frame/MainThreadQueue.h"
#include "engine/services/Ads.h"
#include "engine/services/Browser.h"
#include "engine/services/SavedGames.h"
#include "engine/services/Social.h"
#include "tests/ErrorLines.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Listener : AdsListener, SavedGamesListener {
    std::string heard;
    void onAdReceived(const std::string& name) override { heard += "received " + name + "; "; }
    void onAdFailed(const std::string& name, const std::string&) override { heard += "failed " + name + "; "; }
    void onAdWillPresent(const std::string&) override { heard += "present; "; }
    void reward(const std::string&, const std::string&, double) override { heard += "reward; "; }
    void onAdWillDismiss(const std::string&) override { heard += "will dismiss; "; }
    void onAdDismissed(const std::string&) override { heard += "dismissed; "; }

    void onConnectionStatusChanged(int status) override { heard += "status " + std::to_string(status) + "; "; }
    void onLoadGameData(const SavedGame* game, const std::string&) override {
        heard += !game ? "not loaded; " : "loaded; ";
    }
    void onGameData(const std::string&, const std::string&, const std::string&, const std::string& error) override {
        heard += error.empty() ? "saved; " : "not saved; ";
    }

    // What has come since the last call, none of it before the next frame.
    std::string hear() {
        // An answer that came from within the call itself would already be here. After the queue
        // has run, the text is handed over and emptied, so each check sees only its own answers.
        EXPECT_EQ(heard, "");
        MainThreadQueue::run();
        return std::exchange(heard, "");
    }
};

}  // namespace

TEST(Ads, EveryShowIsAnswered) {
    Ads& ads = Ads::get();
    Listener listener;
    EXPECT_TRUE(ads.init());
    ads.setListener(&listener);
    // Before any other answer is set, only the rewarded ad is on offer.
    EXPECT_TRUE(ads.isAvailable("rewarded")) << "nobody has to ask for what a video would pay";
    EXPECT_FALSE(ads.isAvailable("banner"));

    // Refusals are answers too: both the cache call and the show call report a failure, in the
    // order they were made.
    ads.setAnswer(Ads::Answer::NotAvailable);
    EXPECT_FALSE(ads.isAvailable("rewarded"));
    ads.cache("banner");
    ads.show("rewarded");
    EXPECT_EQ(listener.hear(), "failed banner; failed rewarded; ");

    ads.setAnswer(Ads::Answer::Everything);
    EXPECT_TRUE(ads.isAvailable("rewarded"));
    ads.cache("rewarded");
    ads.show("rewarded");
    EXPECT_EQ(listener.hear(), "received rewarded; present; reward; will dismiss; dismissed; ");
    // The same course as above but without a reward, since this place isn't the rewarded one.
    ads.show("next_level");
    EXPECT_EQ(listener.hear(), "present; will dismiss; dismissed; ");

    ads.show("rewarded");
    // The answers to the last show are still waiting in the queue. They must not reach a listener
    // that has been taken away, as it may no longer exist by then.
    ads.setListener(nullptr);
    EXPECT_EQ(listener.hear(), "");
    // Puts the answer back for tests that come later, as ads is shared.
    ads.setAnswer(Ads::Answer::Rewards);
}

TEST(SavedGames, NeverConnect) {
    SavedGames& games = SavedGames::get();
    Listener listener;
    games.init();
    games.setListener(&listener);
    // The refusal comes back at once, and the listener still hears of it as status 0. Saving and
    // loading are answered as well, so a caller never waits in vain.
    EXPECT_FALSE(games.connect());
    EXPECT_FALSE(games.isConnected());
    games.saveGameDataBinary("game", "data", 4);
    games.load("game");
    EXPECT_EQ(listener.hear(), "status 0; not saved; not loaded; ");
    games.setListener(nullptr);
    EXPECT_FALSE(Social::get().login());
}

TEST(Browser, OpensOnlyPagesMailsAndTheStore) {
    Browser::setLogOnly(true);
    // The scheme may be written in capitals.
    for (const char* url :
         {"http://a.example/x?y=z", "HTTPS://a.example", "mailto:somebody@a.example", "market://details?id=a.example"})
        EXPECT_TRUE(Browser::open(url)) << url;
    EXPECT_FALSE(Browser::open(""));
    // Counting begins after the empty address, so the five errors belong to the five addresses
    // below. One of them is refused for nothing but a leading space.
    ErrorLines errors;
    for (const char* url : {"file:///etc/passwd", "javascript:alert(1)", "--help", "a.example", " http://a.example"})
        EXPECT_FALSE(Browser::open(url)) << url;
    EXPECT_EQ(errors.count(), 5u);
}
