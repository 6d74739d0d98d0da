/*
 * Listens to the advertisement service, turns its calls into game events and keeps trying to show
 * the banner. The banner's mark links the two halves: showBanner() and onAdWillPresent() set it,
 * onAdFailed() clears it, and the scheduled check acts only while it is clear.
 */
#include "common/services/AdListener.h"

#include "engine/frame/Current.h"
#include "engine/frame/MainThreadQueue.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/events/EventDispatcher.h"

namespace common {

using engine::Ads;
using muvex::EventDispatcher;

int AdListener::EVENT_VIDEO_FAILED_TO_LOAD = EventDispatcher::registerEventName("EVENT_VIDEO_FAILED_TO_LOAD");
int AdListener::EVENT_VIDEO_DISMISSED = EventDispatcher::registerEventName("EVENT_VIDEO_DISMISSED");
int AdListener::EVENT_VIDEO_DID_FINISH = EventDispatcher::registerEventName("EVENT_VIDEO_DID_FINISH");
int AdListener::EVENT_AD_DID_FINISH = EventDispatcher::registerEventName("EVENT_AD_DID_FINISH");

namespace {

// Compared with a std::string below, so the characters count and not the pointer.
constexpr const char* rewardedVideo = "rewarded";

// The service may call from any thread.
void dispatchOnMainThread(int event) {
    // The id is copied into the queued call, which therefore needs nothing of the listener when it
    // runs.
    engine::MainThreadQueue::add([event] { EventDispatcher::dispatchEvent(event); });
}

}  // namespace

AdListener::AdListener(Settings settings) : settings_(std::move(settings)), scheduler_(engine::Current::scheduler()) {
    Ads::get().setListener(this);
    for (const std::string& name : settings_.cached) Ads::get().cache(name);
    scheduler_->schedule(this, "BannerAd", {settings_.bannerCheckSeconds}, false, [this](float) { showBanner(); });
}

AdListener::~AdListener() {
    // Uses the scheduler kept since construction, the one that holds the check, even if another
    // has become current.
    scheduler_->unscheduleAll(this);
    // Clears the service's listener only if it is still this one, so that a successor isn't cut
    // off.
    if (Ads::get().getListener() == this) Ads::get().setListener(nullptr);
}

void AdListener::showBanner() {
    if (bannerShown_ || !Ads::get().isAvailable(settings_.banner)) return;
    Ads::get().show(settings_.banner);
    bannerShown_ = true;
}

void AdListener::onAdFailed(const std::string& name, const std::string&) {
    if (name == rewardedVideo) dispatchOnMainThread(EVENT_VIDEO_FAILED_TO_LOAD);
    if (name == settings_.banner) bannerShown_ = false;
}

void AdListener::onAdWillPresent(const std::string& name) {
    if (name == settings_.banner) bannerShown_ = true;
}

void AdListener::onAdDismissed(const std::string& name) {
    if (name == rewardedVideo) dispatchOnMainThread(EVENT_VIDEO_DISMISSED);
}

void AdListener::onAdWillLeaveApplication(const std::string&) {
    // Off unless the settings ask for it, and then reported for any placement.
    if (settings_.reportsLeaving) dispatchOnMainThread(EVENT_AD_DID_FINISH);
}

void AdListener::reward(const std::string&, const std::string&, double) {
    dispatchOnMainThread(EVENT_VIDEO_DID_FINISH);
}

}  // namespace common
