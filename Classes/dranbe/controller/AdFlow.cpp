#include "dranbe/controller/AdFlow.h"

#include "common/services/ADListener.h"
#include "dranbe/Mvc.h"
#include "dranbe/controller/Controller.h"
#include "dranbe/model/Choices.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/Overlays.h"
#include "engine/app/Director.h"
#include "engine/base/Random.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Sprite.h"
#include "engine/services/Ads.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "pelkin/LoadingScene.h"

namespace dranbe::controller {

using namespace engine;
using namespace muvex;

namespace {

void restoreMusic() { model::MUSIC.restore(); }

void sayThatNoVideoIsThere() {
    Mvc::controller()->createInfoScene(localised("ad-not-available"), localised("try-later"));
}

Node* addWaitingFigure() {
    Node* waiting = nodehelper::set(Node::create())->zorder(1001)->add(Director::get().getRunningScene())->get();
    auto* figure = autoreleased(new LoadingAnimationPathsDefinition);
    figure->type = 4 * uniformInt(0, 4);
    figure->circle = "loading/circle.png";
    figure->line = "loading/line.png";
    figure->smallDiamond = "loading/smallDiamond.png";
    nodehelper::set(LoadingAnimation::create(figure))->posr({0.85f, 0.1f})->scale(0.75f)->add(waiting);
    nodehelper::set(waiting)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(waiting);
    return waiting;
}

}  // namespace

AdFlow::AdFlow() : lastAdTime_(timehelper::getActiveMillis() - 45'000) {}

bool AdFlow::canShowAd(const std::optional<model::LevelState>& state) const {
    if (!state) return false;
    const bool everyFifth = state->current % 5 == 0 && state->current != Mvc::model()->getFirstLoadedLevelIndex();
    return timehelper::getActiveMillis() - lastAdTime_ > (everyFifth ? 45'000 : 70'000);
}

void AdFlow::showAd(const std::optional<model::LevelState>& state) {
    if (!canShowAd(state)) return;
    if (!Ads::get().isAvailable("next_level")) return Ads::get().cache("next_level");
    audiohelper::setmusicmuted(true);
    lastAdTime_ = timehelper::getActiveMillis();
    Ads::get().show("next_level");
    Mvc::model()->schedule(nullptr, restoreMusic, 7);
    Mvc::model()->schedule(
        nullptr, [] { Ads::get().cache("next_level"); }, 1);
}

void AdFlow::delayAds() { lastAdTime_ = std::max(lastAdTime_, timehelper::getActiveMillis() - 40'000); }

void AdFlow::showVideoAd(std::function<void(bool)> done) {
    if (!Ads::get().isAvailable("rewarded")) {
        sayThatNoVideoIsThere();
        Ads::get().cache("rewarded");
        return done(false);
    }
    lastAdTime_ = timehelper::getActiveMillis();
    const auto play = [done, waiting = RefPtr(addWaitingFigure())](Node*, Cancellable* cover) {
        using common::ADListener;
        // The first answer counts: a reward is followed by a dismissal.
        const auto answer = [done, node = waiting.get(), cover = RefPtr(cover)](muvex::Event* event) {
            if (!cover->cancel()) return;
            restoreMusic();
            view::fadeAway(node);
            if (event->getId() == ADListener::EVENT_VIDEO_FAILED_TO_LOAD) sayThatNoVideoIsThere();
            done(event->getId() == ADListener::EVENT_VIDEO_DID_FINISH);
        };
        for (int id : {ADListener::EVENT_VIDEO_DID_FINISH, ADListener::EVENT_VIDEO_FAILED_TO_LOAD,
                       ADListener::EVENT_VIDEO_DISMISSED}) {
            nodehelper::set(waiting)->registerEventListener(id, answer, true);
        }
        audiohelper::setmusicmuted(true);
        Ads::get().show("rewarded");
    };
    pelkin::LoadingScene::fade(play, 0, rgba(0xB3DEE7), nullptr);
}

void AdFlow::addVideoAdMonitor() {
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
