/*
 * Decides when an advertisement may come between levels, and keeps the music quiet meanwhile.
 * lastAdTime_ is the shared clock: interstitials and videos set it, and delayAds() moves it
 * forward.
 */
#include "dranbe/controller/AdFlow.h"

#include "common/services/RewardedVideo.h"
#include "dranbe/Mvc.h"
#include "dranbe/controller/Controller.h"
#include "dranbe/model/Choices.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/view/MainLayer.h"
#include "engine/services/Ads.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::controller {

using namespace engine;
using namespace muvex;

namespace {

void restoreMusic() { model::MUSIC.restore(); }

void sayThatNoVideoIsThere() {
    Mvc::controller()->createInfoScene(localised("ad-not-available"), localised("try-later"));
}

}  // namespace

// Starts as if an advertisement had been shown 45 seconds ago, so an ordinary level can have one
// after 25 more seconds of active time.
AdFlow::AdFlow() : lastAdTime_(timehelper::getActiveMillis() - 45'000) {}

bool AdFlow::canShowAd(const std::optional<model::LevelState>& state) const {
    if (!state) return false;
    // Level 10 needs a pause of only 45 seconds, unless it is the level that was loaded first.
    const bool everyFifth = state->current % 5 == 0 && state->current != Mvc::model()->getFirstLoadedLevelIndex();
    return timehelper::getActiveMillis() - lastAdTime_ > (everyFifth ? 45'000 : 70'000);
}

void AdFlow::showAd(const std::optional<model::LevelState>& state) {
    if (!canShowAd(state)) return;
    // With nothing loaded this only asks for one, and lastAdTime_ stays, so the next call may show
    // it.
    if (!Ads::get().isAvailable("next_level")) return Ads::get().cache("next_level");
    audiohelper::setmusicmuted(true);
    lastAdTime_ = timehelper::getActiveMillis();
    Ads::get().show("next_level");
    Mvc::model()->schedule(nullptr, restoreMusic, 7);
    Mvc::model()->schedule(
        nullptr, [] { Ads::get().cache("next_level"); }, 1);
}

// At least 30 more seconds before an ordinary level, or 5 before a fifth one. The maximum keeps a
// more recent advertisement's time.
void AdFlow::delayAds() { lastAdTime_ = std::max(lastAdTime_, timehelper::getActiveMillis() - 40'000); }

void AdFlow::showVideoAd(std::function<void(bool)> done) {
    const common::RewardedVideo video{restoreMusic, sayThatNoVideoIsThere, std::move(done)};
    // A video that was shown also puts off the next advertisement between levels.
    if (video.show()) lastAdTime_ = timehelper::getActiveMillis();
}

void AdFlow::addVideoAdMonitor() {
    // The name keeps a second call from adding another icon.
    if (Mvc::layer()->getChildByName("videoAdIcon")) return;
    spritehelper::newsprite("scenes/boost/watchAdButtonTop.png")->name("videoAdIcon")->stw(15)->pos({10, 60});
    Node* icon = spritehelper::helper()->visible(false)->add(Mvc::layer())->get();
    model::every(1, icon, [this, icon] {
        const model::Level* level = Mvc::model()->getLevel();
        nodehelper::set(icon)
            ->visible(level && canShowAd(level->getLevelState()))
            ->opacity(Ads::get().isAvailable("next_level") ? 1 : 0.25f);
    });
}

}  // namespace dranbe::controller
