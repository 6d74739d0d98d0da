/*
 * Puts up the screen after a lost run and leads from it into the next one. Creation adds the
 * restart button with its countdown, the photo and a delayed prompt; setScore and setReason then
 * bring the card, the message and, for an obstacle, a help button. Restart, share and the end of
 * the countdown meet in transitionOut, which works once, clears what lives outside the layer and
 * asks the flow for a new game after the fade. A touch stops the countdown.
 */
#include "vashtel/view/screens/GameplayGameoverLayer.h"

#include "common/view/OnStage.h"
#include "common/view/screens/Arrival.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/obstacles/Obstacle.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/effects/CrashEffect.h"
#include "vashtel/view/prompts/notificationhelper.h"
#include "vashtel/view/shop/ShopButtons.h"

#include <algorithm>

namespace vashtel {

namespace {

// Clear of the strip that brings messages and prompts.
Vec2 placeInButtonRow(float x) {
    // At a height of 480 fifteen percent is 72, so the floor of 84 wins; at 800 it is 120.
    return nodehelper::visibler({x, 0}) + Vec2(0, std::max(nodehelper::vs.height * 0.15f, 84.0f));
}

const char* textFor(GameOverReason reason) {
    switch (reason) {
        case GameOverReason::OutOfTime:
            return "Game Over - You run out of time";
        case GameOverReason::ShipDestroyed:
            return "Game Over - You collided with an obstacle";
        case GameOverReason::RaceEnemyLost:
            return "Game Over - You lost 'em";
    }
    // A reason without a text gives null, and setReason then shows no message.
    return nullptr;
}

// Hears of every touch before anybody else, and leaves it to them.
class TouchWatcher : public Node {
public:
    static TouchWatcher* create(std::function<void()> onTouch) {
        auto* watcher = engine::autoreleased(new TouchWatcher);
        watcher->listener_->onTouchBegan = [onTouch](engine::Touch*, engine::Event*) {
            onTouch();
            return false;
        };
        return watcher;
    }
    void onEnter() override {
        Node::onEnter();
        // Added on entering and removed on leaving, so the callback, which points into the layer
        // above, gets no touches once the watcher is off the stage.
        engine::InputDispatcher::get().add(listener_, -1);
    }
    void onExit() override {
        engine::InputDispatcher::get().remove(listener_);
        Node::onExit();
    }

private:
    muvex::AtomicRef<engine::TouchListener*> listener_ = engine::TouchListener::create();
};

}  // namespace

GameplayGameoverLayer* GameplayGameoverLayer::create() {
    auto* screen = engine::autoreleased(new GameplayGameoverLayer);
    screen->init();
    return screen;
}

bool GameplayGameoverLayer::init() {
    CircleDimLayer::init();
    setName("gameOver");
    addRestartButton();
    // Needs the restart button made just before, since it pops it in.
    transitonIn();
    offerPrompt();
    common::answerAfter(this, 0.2f);
    muvex::backkey::ignores(this);
    return true;
}

void GameplayGameoverLayer::transitonIn() {
    transitionIn(dress::lastTouch());
    dress::popIn(restartButton_, 0);
    addPhoto();
}

void GameplayGameoverLayer::addRestartButton() {
    restartButton_ = dress::createRoundButton({"restartButton", "widgets/buttons/restart.png", 50, true},
                                              [this] { transitionOut(); });
    nodehelper::set(restartButton_)->pos(placeInButtonRow(0.8f))->zorder(200)->add(this);

    countdown_ = dress::createCountdown("widgets/buttons/ring.png", 62, 4, [this] { transitionOut(); });
    countdown_->setColor(dress::palette().buttonColor);
    nodehelper::set(countdown_)->pos(restartButton_->getPosition())->zorder(199)->add(this);
    dress::wobble(countdown_);
    addChild(TouchWatcher::create([this] { stopCountdown(); }));
}

void GameplayGameoverLayer::stopCountdown() {
    // A touch, the first tutorial and transitionOut can each ask for this; only the first call
    // gets through to the ring.
    if (std::exchange(counting_, false)) dress::stopCountdown(countdown_);
}

void GameplayGameoverLayer::addPhoto() {
    Node* photo = flow()->getPhotoSnap({});
    // Without a photo there is no shutter sound, no flash and no share button either, since that
    // one hangs on the photo.
    if (!photo) return;
    dress::addPhoto(photo, this, 100);
    muvex::audiohelper::playpath(soundhelper::shutter, false);
    flash(this, 250, 0.6f, 0.12f);
    // The scale and tilt after addPhoto are the goal and are read before the next line overwrites
    // them. The photo then starts upright at full width: 640 wide on a view of 320, it begins at a
    // scale of 0.5.
    const float scale = photo->getScale(), tilt = photo->getRotation();
    nodehelper::set(photo)->rot(0)->scale(nodehelper::vs.width / photo->getContentSize().width);
    auto* settling = actionhelper::newaction()->sequence()->delay(0.12f)->spawn();
    settling->scaleto(0.35f, scale)->easebackout()->rotateto(0.35f, tilt)->easebackout()->end()->end()->run(photo);
    if (!flow()->canShare()) return;

    Node* share = dress::createRoundButton({"shareButton", "widgets/buttons/share2.png", 40, true}, [this] {
        flow()->share();
        transitionOut();
    });
    nodehelper::set(share)->zorder(1)->add(photo)->posrparent({0.1f, 0.1f});
}

// A prompt takes the place of the reason, once that has been read.
void GameplayGameoverLayer::offerPrompt() {
    // The game counts at once, even if the player leaves within the two seconds and transitionOut
    // takes the prompt off the schedule.
    notificationhelper::getGameOverNotificationWidget()->increaseGameCount();
    scheduleOnce("prompt", 2, [](float) { notificationhelper::getGameOverNotificationWidget()->tryShow(); });
}

void GameplayGameoverLayer::setScore(int circles, int best) {
    // Kept so that transitionOut can tell the card to leave, which pays the coins still owed.
    statsSummary_ = GameOverStatsSummary::show(circles, best, shop::addCoinWidget(this));
}

void GameplayGameoverLayer::setReason(GameOverReason reason, engine::Ref* cause) {
    if (const char* text = textFor(reason)) running::scene()->showMessage(text, nullptr, 0);
    // The cast gives null both for a null cause and for one that is no obstacle, so a single test
    // covers the two.
    const auto* obstacle = dynamic_cast<Obstacle*>(cause);
    if (!obstacle) return;

    // The type is copied, so the button doesn't need the obstacle to live on.
    const auto explain = [type = obstacle->getType()] { flow()->showObstacleTutorial(type); };
    Node* help = dress::createRoundButton({"helpButton", "helpButton.png", 35}, explain);
    // Higher than the restart button: the cross of an invitation reaches up to here.
    nodehelper::set(help)->pos(placeInButtonRow(0.2f) + Vec2(0, 14))->zorder(200)->add(this);
    // The tutorial opens unasked only when this changes the key; otherwise the help button alone
    // offers it.
    if (!muvex::persistencehelper::key(Key::TutorialFirstGameOver)->setifopposite(true)) return;
    muvex::persistencehelper::flush();
    stopCountdown();  // no run may start behind the card
    explain();
}

void GameplayGameoverLayer::transitionOut() {
    // A second pass would start a second fade and ask for two new games.
    if (std::exchange(leaving_, true)) return;
    common::stopInput(this);
    stopCountdown();
    unschedule("prompt");
    // Prompt and message don't hang on this layer, so its fade wouldn't take them along.
    notificationhelper::getGameOverNotificationWidget()->cancel();
    running::scene()->hideMessage();
    if (statsSummary_) statsSummary_->leave();

    dress::popOut(restartButton_, 0, false);
    nodehelper::set(this)->cascadeOpacity(true);
    auto* fade = actionhelper::newaction()->sequence()->delay(0.3f)->fadeout(0.5f)->easesineout();
    // The new game is asked for 0.8 seconds after the call, 0.3 of waiting and 0.5 of fading, and
    // only then does the layer remove itself.
    fade->func([] { flow()->showNewGame(); })->removeself()->end()->run(this);
}

}  // namespace vashtel
