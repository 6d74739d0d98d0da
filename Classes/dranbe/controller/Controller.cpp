/*
 * Stands between the model and the view: it opens screens, panels and effects on request, and
 * looks after language, music, sounds and notifications. Most calls go straight on to the view
 * that does the work. init() has to come first, as it loads the texts and creates the
 * notifications that showAchievement() relies on. The methods reach the model and the main layer
 * through Mvc, so these must exist by then.
 */
#include "dranbe/controller/Controller.h"

#include "common/model/Languages.h"
#include "common/services/ServiceSettings.h"
#include "common/view/effects/Confetti.h"
#include "common/view/effects/EmojiEffect.h"
#include "dranbe/model/Choices.h"
#include "dranbe/model/Display.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/sausage/Sausage.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/Overlays.h"
#include "dranbe/view/hud/FlyingBadge.h"
#include "dranbe/view/panels/BoostAwardPanel.h"
#include "dranbe/view/panels/BoostOptionsPanel.h"
#include "dranbe/view/panels/Panel.h"
#include "dranbe/view/panels/SettingsPanel.h"
#include "dranbe/view/panels/SmallPanels.h"
#include "dranbe/view/screens/BossTransition.h"
#include "dranbe/view/screens/HandColorScreen.h"
#include "dranbe/view/screens/LevelComplete.h"
#include "dranbe/view/screens/LevelIntro.h"
#include "dranbe/view/screens/PauseLayer.h"
#include "engine/app/Application.h"
#include "engine/audio/AudioPlayer.h"
#include "engine/files/KeyValueStore.h"
#include "engine/services/Social.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/stringhelper.h"

namespace dranbe {

// These two give model and view code a way to the running model and controller through Mvc.
model::Model* model::Model::current() { return Mvc::model(); }
view::Flow* view::flow() { return Mvc::controller(); }

}  // namespace dranbe

namespace dranbe::controller {

using namespace engine;
using namespace muvex;
using model::LevelState;

// Registered during static initialisation, so the id exists before any controller does.
int Controller::EVENT_DARK_MODE_CHANGED = EventDispatcher::registerEventName();

// Languages come first, because what follows shows or logs texts. The stored music and sound
// choices are restored before the world is created and before the music is started.
void Controller::init() {
    common::Languages::load(view::SettingsPanel::FONTS);
    stringhelper::set("level");
    createNotifications();
    // A missing entry counts as a first launch. It is set to false at once, so the language is
    // logged a single time for each installation's stored data.
    if (KeyValueStore::get().getBool("FirstTimeLaunch", true)) {
        KeyValueStore::get().setBool("FirstTimeLaunch", false);
        Social::get().logEvent("Game launch language " + Application::get()->getCurrentLanguageCode() + " used " +
                               stringhelper::getlang());
    }
    model::MUSIC.restore();
    model::SOUNDS.restore();
    Mvc::model()->createWorld();
    keepMusicPlaying();
}

void Controller::createNotifications() {
    using namespace common::modal;
    // With Drop the style's gap is not used: the banner rests a quarter of its scaled height below
    // the top.
    notifications_ = NotificationManager::create({.entrance = NotificationStyle::Entrance::Drop,
                                                  .scale = 0.8f,
                                                  .look = {.box = "small", .face = 0x49B7B7, .baseDarkerBy = 0}});
    // Runs before the request cancels itself. The layer is still on screen then, and stays there
    // while it slides out.
    const auto onTap = [](NotificationRequest* request) { view::catchSecondTap(request->getLayer()); };
    notifications_->registerNotification("achievement", onTap, [](NotificationRequest* request, Node* node) {
        NotificationManager::createButton(request, node, "achievementIcon.png", rgb(0x55C4C8), request->getMessage());
    });
}

// It waits for silence, so that it never begins in the middle of a fanfare.
void Controller::keepMusicPlaying() {
    // Looks once a second. Any sound that still plays puts the music off, and so does the music
    // itself, which keeps it from being started twice. After unmuting it can take about a second
    // to return.
    model::every(1, getMainLayer(), [] {
        if (!audiohelper::ismusicmuted() && AudioPlayer::get().getPlayingCount() == 0)
            audiohelper::playmusic("audio/music.mp3", true);
    });
}

std::string Controller::getLanguage() const { return common::Languages::getLanguage(); }

// The "level" texts are selected again after the change, as in init().
void Controller::setLanguage(const std::string& code) {
    common::Languages::setLanguage(code, view::SettingsPanel::FONTS);
    stringhelper::set("level");
}

void Controller::advanceLevel() { Mvc::layer()->refreshBackground(true); }

void Controller::createPauseButton(int color) {
    // The states are asked for at the tap, so the pause screen gets those of that moment and not
    // of the button's creation.
    const auto pause = [this] { showPause(Mvc::model()->getLevelState(), Mvc::model()->getBossLevelState()); };
    hud_.createPauseButton(color, pause, [this] {
        // The check for a loaded level has to stay in front, because the level's pin is used right
        // after it. The reset is left out while the pin still shows.
        if (Mvc::model()->isLevelLoaded() && Mvc::model()->getLevel()->getPin()->isHidden()) resetSausage();
    });
}

// Does nothing without a level, without a released sausage, or while that sausage is held.
// Otherwise the sausage is put to sleep by force, wherever it is.
void Controller::resetSausage() {
    const model::Level* level = Mvc::model()->getLevel();
    model::Sausage* sausage = level ? level->getPin()->getReleasedSausage() : nullptr;
    if (sausage && !sausage->held) sausage->forceSleep();
}

void Controller::showLevelIntro(const model::LevelMetaData& meta, bool animated, std::function<void()> onHidden) {
    view::LevelIntro::show(meta, animated, std::move(onHidden));
}

void Controller::showImprovedLevelComplete(const std::optional<LevelState>& state, const Rect& cameraRect,
                                           std::function<void()> onContinue) {
    tryHidePauseLayer();  // both may have been opened while the sausage was in the air
    // Panels that belong to play are closed before the completion screen opens, so that none is
    // left over it.
    view::Panel::closeThoseOfPlay();
    view::LevelComplete::show(state, cameraRect, std::move(onContinue));
}

void Controller::showPause(const LevelState& state, const LevelState& bossState) {
    view::PauseLayer::show(state, bossState);
}
void Controller::showCardLayer(const LevelState& state, const LevelState& bossState) {
    view::PauseLayer::showCardsOnly(state, bossState);
}

void Controller::tryHidePauseLayer() { view::PauseLayer::tryHide(); }
void Controller::createSettingsScene() { view::SettingsPanel::open(); }
void Controller::createLanguageScene() { view::SettingsPanel::openLanguages(); }
void Controller::showHandColorSelection() { view::HandColorScreen::show(); }
void Controller::createFlyngBossBadge(int bossIndex) { view::FlyingBadge::showBoss(bossIndex); }

void Controller::transitionAndLoadBossLevel(const Vec2& point, int bossIndex) {
    view::BossTransition::show(point, bossIndex);
}

void Controller::createSplitSausageBadge() { view::FlyingBadge::showSplitSausage(); }
void Controller::createBoostOptionsScene(model::BoostType type) { view::BoostOptionsPanel::open(type); }
void Controller::createBoostAwardScene(model::BoostType type) { view::BoostAwardPanel::open(type); }

void Controller::createDoYouLikeScene() { view::SmallPanels::openDoYouLike(); }

void Controller::createReviewScene() {
    // Without a store page in the settings there is nowhere to send the player, so the panel
    // doesn't open.
    if (common::ServiceSettings::has("StorePage")) view::SmallPanels::openReview();
}

void Controller::createInfoScene(const std::string& title, const std::string& text) {
    view::SmallPanels::openInfo(title, text);
}

void Controller::createCrossPromoScene() { view::SmallPanels::openCrossPromo(); }

void Controller::goToAppStore() { common::ServiceSettings::open("StorePage"); }
void Controller::goToPrivacyPolicy() { common::ServiceSettings::open("PrivacyPolicyPage"); }
void Controller::goToCrossPromo() { common::ServiceSettings::open("PromoStorePage"); }

void Controller::showKonfettiEffect() { common::throwConfetti(getMainLayer()); }

void Controller::showEmojiEffect() {
    common::EmojiEffect::showBurst({.pictures = {"emojies/emojiKiss.png", "emojies/emojiLove.png",
                                                 "emojies/emojiSmile.png", "emojies/emojiWink.png"}});
}

void Controller::showAchievement(const std::string& textKey, float seconds) {
    // The key is translated here, so the request holds finished text in the language of this
    // moment. If another message is on screen, this one waits in the queue. With seconds of 0 or
    // less it stays until it is tapped or cancelled.
    notifications_->show(notifications_->createRequest("achievement", seconds, localised(textKey), getMainLayer()));
}

void Controller::playCardSound() {
    const std::int64_t now = timehelper::getActiveMillis();
    // Many cards may move at once. After a sound at 1000 ms a call at 1030 is dropped, and one at
    // 1060 plays. A dropped call doesn't move the time, so a steady stream of calls still sounds
    // now and then.
    if (now - cardSoundTime_ <= 50) return;
    cardSoundTime_ = now;
    playSound("audio/CardMove2.wav");
}

// Sets the time half a second ahead, which makes the difference in playCardSound() negative at
// first. Called at 1000 ms, it keeps the cards silent up to and including 1550.
void Controller::holdCardSound() { cardSoundTime_ = timehelper::getActiveMillis() + 500; }

}  // namespace dranbe::controller
