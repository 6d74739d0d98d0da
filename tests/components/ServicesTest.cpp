/*
 * Checks how the game deals with services outside it: addresses read from a settings file, and
 * advertisements with their events. The advertisements are one shared object whose answers a test
 * can set, and each listener made here hears from it. Events are passed on through the dispatcher,
 * in a later frame than the call that caused them.
 */
#include "common/services/ADListener.h"
#include "common/services/ServiceSettings.h"
#include "engine/files/Files.h"
#include "muvex/model/events/EventDispatcher.h"
#include "tests/components/ComponentStage.h"

#include <gmock/gmock.h>

namespace {

using common::ADListener;
using common::ServiceSettings;
using engine::Ads;
using testing::ElementsAre;

struct OutsideServices : ComponentStage {
    // The answer is kept in a shared object and would outlast the test, so it is put back for the
    // next one.
    ~OutsideServices() override { Ads::get().setAnswer(Ads::Answer::Rewards); }
};

TEST_F(OutsideServices, WithoutAnAddressNothingIsOpenedOrAskedFor) {
    EXPECT_FALSE(ServiceSettings::has("StorePage"));
    EXPECT_FALSE(ServiceSettings::open("StorePage"));
    EXPECT_EQ(ServiceSettings::url("GamesHost", "/games"), "");

    engine::Files::get().writeText(
        "services.txt", "services\n-StorePage http://127.0.0.1/app?id=a.b\n-GamesHost http://127.0.0.1:9/\n");
    EXPECT_EQ(ServiceSettings::get("StorePage"), "http://127.0.0.1/app?id=a.b");
    EXPECT_TRUE(ServiceSettings::open("StorePage"));
    // The host ends with a slash and the path begins with one; the result has a single slash
    // there. Without a host the result above is empty, not the bare path.
    EXPECT_EQ(ServiceSettings::url("GamesHost", "/games"), "http://127.0.0.1:9/games");
    EXPECT_FALSE(ServiceSettings::has("TwitterPage"));
}

TEST_F(OutsideServices, TheBannerComesOnceAndAgainAfterItHasFailed) {
    struct Counting : ADListener {
        using ADListener::ADListener;
        // Replaces the base's handling and just notes the name, so the list shows how often the
        // banner came.
        void onAdWillPresent(const std::string& name) override { shown.push_back(name); }
        std::vector<std::string> shown;
    } listener({.banner = "strip"});
    // With the answer that is set at first, no banner comes. Once everything is answered it comes
    // a single time in 5 s, and a failure makes the listener ask again.
    wait(2);
    EXPECT_FALSE(listener.isBannerShown());
    Ads::get().setAnswer(Ads::Answer::Everything);
    wait(5);
    EXPECT_THAT(listener.shown, ElementsAre("strip"));
    listener.onAdFailed("strip", "");
    wait(5);
    EXPECT_THAT(listener.shown, ElementsAre("strip", "strip"));
}

TEST_F(OutsideServices, AVideosOutcomeIsToldOnTheMainThread) {
    std::vector<std::string> heard;
    const engine::RefPtr<engine::Ref> owner = engine::autoreleased(new engine::Ref);
    const auto listen = [&](int event, const char* name) {
        muvex::EventDispatcher::registerListener(event, owner, [&heard, name](auto*) { heard.emplace_back(name); });
    };
    listen(ADListener::EVENT_VIDEO_DID_FINISH, "reward");
    listen(ADListener::EVENT_VIDEO_FAILED_TO_LOAD, "failed");
    listen(ADListener::EVENT_VIDEO_DISMISSED, "dismissed");
    listen(ADListener::EVENT_AD_DID_FINISH, "left");
    // This listener was not told to report leaving, so of the two calls with "banner" just the
    // later one is heard.
    ADListener({}).onAdWillLeaveApplication("banner");
    ADListener listener({.reportsLeaving = true});
    listener.reward("any", "coins", 3);
    // The failure of next_level must not be told as that of a video: two failures are given and
    // one is heard.
    listener.onAdFailed("next_level", "");
    listener.onAdFailed("rewarded", "");
    listener.onAdDismissed("rewarded");
    listener.onAdWillLeaveApplication("banner");
    EXPECT_TRUE(heard.empty());
    // Nothing may be heard before this frame, however many calls were made.
    run.frame();
    EXPECT_THAT(heard, ElementsAre("reward", "failed", "dismissed", "left"));
    // The callbacks hold a reference to the local list, so they must go before it does.
    muvex::EventDispatcher::deleteListeners(owner);
}

TEST_F(OutsideServices, TheListenerGoesWithItsGame) {
    Ads::get().setAnswer(Ads::Answer::Everything);
    auto listener = std::make_unique<ADListener>(ADListener::Settings{.cached = {"rewarded"}});
    EXPECT_EQ(Ads::get().getListener(), listener.get());
    // Destroying the listener has to take it out of the shared object, which would otherwise keep
    // a pointer to freed memory.
    listener.reset();
    EXPECT_EQ(Ads::get().getListener(), nullptr);
    wait(2);  // neither the answer nor the check for a banner may reach it
}

}  // namespace
