/*
 * Passes the callbacks of the advertisement service on as game events. init() makes the single
 * listener, caches the advertisements and schedules showBanner(). Callbacks about videos, rewards
 * and leaving the game queue an event for the main thread, while those about the banner keep
 * bannerShown_ up to date, which showBanner() reads to see whether there is anything to do.
 */
#include "quorvel/utils/PluginAdMobListener.h"

#include "engine/frame/Current.h"
#include "engine/frame/MainThreadQueue.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/events/EventDispatcher.h"

namespace quorvel {

using engine::Ads;
using muvex::EventDispatcher;

int PluginAdMobListener::EVENT_VIDEO_FAILED_TO_LOAD = EventDispatcher::registerEventName("EVENT_VIDEO_FAILED_TO_LOAD");
int PluginAdMobListener::EVENT_VIDEO_DISMISSED = EventDispatcher::registerEventName("EVENT_VIDEO_DISMISSED");
int PluginAdMobListener::EVENT_VIDEO_DID_FINISH = EventDispatcher::registerEventName("EVENT_VIDEO_DID_FINISH");
int PluginAdMobListener::EVENT_AD_DID_FINISH = EventDispatcher::registerEventName("EVENT_AD_DID_FINISH");

namespace {

constexpr const char* VIDEO = "rewarded";
constexpr const char* BANNER = "bottom_banner";

// The service may call from any thread.
void dispatchOnMainThread(int event) {
    // The event number is copied into the lambda, because the lambda may run after this function
    // has returned.
    engine::MainThreadQueue::add([event] { EventDispatcher::dispatchEvent(event); });
}

}  // namespace

PluginAdMobListener* PluginAdMobListener::getInstance() {
    // Never destroyed: the service may call until the very end.
    static PluginAdMobListener* const instance = [] {
        auto* made = new PluginAdMobListener;
        Ads::get().setListener(made);
        return made;
    }();
    return instance;
}

void PluginAdMobListener::init() {
    PluginAdMobListener* listener = getInstance();
    for (const char* name : {VIDEO, BANNER, "next_level", "next_chapter"}) Ads::get().cache(name);
    // The callback may hold the plain pointer, as the listener is never destroyed.
    engine::Current::scheduler()->schedule(listener, "BannerAd", {1}, false,
                                           [listener](float) { listener->showBanner(); });
}

// When the banner isn't available yet, the flag stays false, so a later call tries again. A failed
// banner clears the flag to the same effect.
void PluginAdMobListener::showBanner() {
    if (bannerShown_ || !Ads::get().isAvailable(BANNER)) return;
    Ads::get().show(BANNER);
    bannerShown_ = true;
}

void PluginAdMobListener::onAdFailed(const std::string& name, const std::string&) {
    if (name == VIDEO) dispatchOnMainThread(EVENT_VIDEO_FAILED_TO_LOAD);
    if (name == BANNER) bannerShown_ = false;
}

void PluginAdMobListener::onAdWillPresent(const std::string& name) {
    if (name == BANNER) bannerShown_ = true;
}

void PluginAdMobListener::onAdDismissed(const std::string& name) {
    if (name == VIDEO) dispatchOnMainThread(EVENT_VIDEO_DISMISSED);
}

void PluginAdMobListener::onAdWillLeaveApplication(const std::string&) { dispatchOnMainThread(EVENT_AD_DID_FINISH); }

// Name, currency and amount are ignored: any reward counts as a finished video.
void PluginAdMobListener::reward(const std::string&, const std::string&, double) {
    dispatchOnMainThread(EVENT_VIDEO_DID_FINISH);
}

}  // namespace quorvel
