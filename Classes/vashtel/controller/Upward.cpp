/*
 * Gives the model free functions through which it reaches the controller, scene, camera and view
 * above it. There is no object to create or pass on: a caller needs just the declarations, and the
 * linker supplies these bodies. Each function finds its target through play at the moment of the
 * call and keeps nothing, so a session must be running, except for the two event ids. Changes go
 * down as calls and state is read back from the objects that own it, so no second copy can fall
 * out of step.
 */
#include "vashtel/model/Upward.h"

#include "muvex/view/ViewLayer.h"
#include "vashtel/VSHGameplaySession.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/VSHGameplayCamera.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"
#include "vashtel/view/effects/ExplodeToPiecesEffect.h"
#include "vashtel/view/effects/FlyingCoin.h"
#include "vashtel/view/hud/ArrowBubble.h"
#include "vashtel/view/hud/EasyAdvanceBar.h"
#include "vashtel/view/hud/JuiceBar.h"
#include "vashtel/view/hud/MessageWidget.h"
#include "vashtel/view/hud/TouchFeedbackWidget.h"

namespace vashtel::upward {

namespace {

// The scene owns the bar, so it is asked for again on each use and a new scene brings its own bar
// along.
JuiceBar* bar() { return play::scene()->getJuiceBar(); }
EasyAdvanceBar* energy() { return play::scene()->getEasyAdvanceBar(); }

}  // namespace

bool hasGameEnded() { return play::controller()->isGameHasEnded(); }
// The answer tells whether the flag changed, which lets the caller drop the second of two crashes.
bool setPendingMethodCall(bool pending) { return play::controller()->setPendingMethodCall(pending); }
// The controller ends the run and saves its scores before the screen gets its reason and sender.
void showGameOver(GameOverReason reason, engine::Ref* sender) { play::controller()->showGameOver(reason, sender); }
// Touch stays off afterwards, so the finished level can't be paused.
void showLevelAdvance() { play::controller()->showLevelAdvance(); }
void showReward(FortuneWheelReward* reward) { play::controller()->showReward(reward); }
void showObstacleTutorial(ObstacleType type) { play::controller()->showObstacleTutorial(type); }
// Not a private setting of the model: setGamePaused overwrites it with the opposite of its own
// argument.
void setTouchEnabled(bool enabled) { play::scene()->getTouchFeedback()->setEnabled(enabled); }
// Changes the ship and tells the listeners in one step.
void setShipIndex(int index) { play::controller()->setShipIndex(index); }

int levelFullEvent() { return JuiceBar::EVENT_ON_JUICEBARFULL; }
// A number given out at run time, so it may differ between builds and must not be stored or
// written as a constant.
int gameEndedEvent() { return VSHGameplayController::EVENT_TOGGLE_GAME_ENDED; }
int levelIndex() { return bar()->getLevelIndex(); }
// Keep this apart from maxSequence: both come from the bar, but from different getters.
int levelTargetSequence() { return bar()->getNextMaxSequence(); }
int maxSequence() { return bar()->getMaxSequence(); }
int currentSequence() { return bar()->getCurrentSequence(); }
int deathCount() { return bar()->getDestroyedCount(); }
void advanceLevelIndex() { bar()->advanceLevelIndex(); }
void showCombo(int count) { bar()->showCombo(count); }
void showAffirmation(int index) { bar()->showAffirmation(index); }
void hideCombo() { bar()->hideCombo(); }
void handleCombo(int count) { bar()->handleCombo(count); }
void cancelCombo() { bar()->cancelCombo(); }

float easyAdvanceProgress() { return energy()->getProgress(); }
// Replaces the progress, while the two functions below change it by an amount.
void setEasyAdvanceProgress(float progress) { energy()->setProgress(progress); }
void incrementEasyAdvance(float amount) { energy()->incrementProgress(amount); }
void decrementEasyAdvance(float amount) { energy()->decrementProgress(amount); }

void addScoreEffect(int points) { play::scene()->addScoreEffect(points); }
void showMessage(const std::string& text, const std::string& image) {
    // The scene gets bare character pointers, which are valid for as long as the caller's strings
    // live.
    play::scene()->showMessage(text.c_str(), image.c_str(), 0);
}
void hideMessage() { play::scene()->hideMessage(); }
bool isMessageShown() { return play::scene()->isMessageShown(); }
void showRisingMessage(const std::string& text) { play::scene()->showRisingMessage(text); }
// Only the delay and the depth are chosen here, and the scene is the one running at the time of
// the call, not when the delay is over.
void showFlyingCoin(float delay) { FlyingCoin{.delay = delay, .z = level::COINS}.throwOn(play::scene()); }

void showNotEnoughCoins() {
    // The scene is called directly because showMessage above always passes 0 as the last argument,
    // and this message needs 3. The depth is then set on the widget itself.
    play::scene()->showMessage("Not enough coins", "collectable.png", 3);
    play::scene()->getMessageWidget()->setLocalZOrder(level::WARNING);
}

void explodeToPieces(engine::Sprite* sprite, muvex::ExpandingObjectCache<engine::Ref*>* pool, engine::ColorRgb color,
                     float removeDelay, int maxPieces) {
    ExplodeToPiecesEffect::createEffect(sprite, pool, color, removeDelay, maxPieces);
}

// This angle belongs to the world layer and the target below belongs to the camera, so setting the
// target doesn't mean that this one has the new value at once.
float worldRotationDegrees() { return play::view()->getWorldLayer()->getCameraRotation(); }
float cameraTargetRotation() { return play::camera()->getTargetRotation(); }
void setCameraTargetRotation(float angle) { play::camera()->setTargetRotation(angle); }
void addToCameraRotation(float angle) { play::camera()->addToRotation(angle); }
void rotateGradient(float angle) { play::view()->rotateGradient(angle); }

Node* createArrowBubble(Node* space, Node* followed) {
    // The bubble gets a rectangle that is 50 smaller on each side: the corner moves in by 50, and
    // the size loses 50 at both ends.
    const engine::Rect inner(nodehelper::vo + Vec2(50, 50), nodehelper::vs - Size(100, 100));
    auto* bubble = ArrowBubble::create({.space = space, .origin = followed, .visibleRect = inner});
    // It joins the view and gets updates while still hidden. Showing it is left to the caller.
    bubble->setVisible(false);
    bubble->hook().zOrder(100).view().updatable();
    return bubble;
}

// Needs a bubble from createArrowBubble, since the static cast doesn't check what the node really
// is.
void setArrowBubbleTarget(Node* bubble, Node* target) { static_cast<ArrowBubble*>(bubble)->setTarget(target); }
void setArrowBubbleCount(Node* bubble, int count) { static_cast<ArrowBubble*>(bubble)->setCount(count); }

}  // namespace vashtel::upward
