/*
 * Passes the advertisement service's answers on to the game as events and puts the banner up once
 * there is one. A scheduled check calls showBanner(), which does nothing while the banner is
 * marked as shown; a failure clears the mark, so that a later check tries again.
 */
#include "common/services/ADListener.h"

#include "common/services/RewardedVideo.h"
#include "engine/frame/Current.h"
#include "engine/frame/MainThreadQueue.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/events/EventDispatcher.h"

namespace common {

using engine::Ads;
using muvex::EventDispatcher;

int ADListener::EVENT_VIDEO_FAILED_TO_LOAD = EventDispatcher::registerEventName("EVENT_VIDEO_FAILED_TO_LOAD");
int ADListener::EVENT_VIDEO_DISMISSED = EventDispatcher::registerEventName("EVENT_VIDEO_DISMISSED");
int ADListener::EVENT_VIDEO_DID_FINISH = EventDispatcher::registerEventName("EVENT_VIDEO_DID_FINISH");
int ADListener::EVENT_AD_DID_FINISH = EventDispatcher::registerEventName("EVENT_AD_DID_FINISH");

namespace {

// The service may call from any thread.
void dispatchOnMainThread(int event) {
    // Captures the event's id and not the listener, so a queued call can still run after the
    // listener is gone.
    engine::MainThreadQueue::add([event] { EventDispatcher::dispatchEvent(event); });
}

}  // namespace

ADListener::ADListener(Settings settings) : settings_(std::move(settings)), scheduler_(engine::Current::scheduler()) {
    Ads::get().setListener(this);
    for (const std::string& name : settings_.cached) Ads::get().cache(name);
    scheduler_->schedule(this, "BannerAd", {settings_.bannerCheckSeconds}, false, [this](float) { showBanner(); });
}

ADListener::~ADListener() {
    // The scheduled call captures this object, so it must be gone before the object is.
    scheduler_->unscheduleAll(this);
    // A newer listener may have taken the place in the meantime, and it has to stay registered.
    if (Ads::get().getListener() == this) Ads::get().setListener(nullptr);
}

void ADListener::showBanner() {
    if (bannerShown_ || !Ads::get().isAvailable(settings_.banner)) return;
    Ads::get().show(settings_.banner);
    bannerShown_ = true;
}

void ADListener::onAdFailed(const std::string& name, const std::string&) {
    // Only the rewarded video's failure becomes an event; the banner's just clears its mark.
    if (name == RewardedVideo::PLACEMENT) dispatchOnMainThread(EVENT_VIDEO_FAILED_TO_LOAD);
    if (name == settings_.banner) bannerShown_ = false;
}

void ADListener::onAdWillPresent(const std::string& name) {
    if (name == settings_.banner) bannerShown_ = true;
}

void ADListener::onAdDismissed(const std::string& name) {
    if (name == RewardedVideo::PLACEMENT) dispatchOnMainThread(EVENT_VIDEO_DISMISSED);
}

void ADListener::onAdWillLeaveApplication(const std::string&) {
    if (settings_.reportsLeaving) dispatchOnMainThread(EVENT_AD_DID_FINISH);
}

void ADListener::reward(const std::string&, const std::string&, double) {
    // Any reward is reported, whatever its placement, currency or amount.
    dispatchOnMainThread(EVENT_VIDEO_DID_FINISH);
}

}  // namespace common
