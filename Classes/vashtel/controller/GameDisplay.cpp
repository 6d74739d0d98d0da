/*
 * Carries out the model's requests on the controller, scene, camera and view of the running
 * session, so that the model needs to know only the Display interface. Requests go down as plain
 * calls, and answers such as the level index or the camera's angle come back as return values. The
 * object keeps no state: its targets are looked up anew on each call. It can thus be created
 * before a session runs, but apart from the two event ids its methods need one.
 */
#include "vashtel/controller/GameDisplay.h"

#include "muvex/view/ViewLayer.h"
#include "vashtel/controller/Running.h"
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

namespace vashtel {

namespace {

// Fetched for each call instead of being kept, so no pointer to a bar outlives its scene.
JuiceBar* bar() { return running::scene()->getJuiceBar(); }
EasyAdvanceBar* energy() { return running::scene()->getEasyAdvanceBar(); }

struct GameDisplay : Display {
    bool hasGameEnded() override { return running::controller()->isGameHasEnded(); }
    // While this is set the controller's showPause opens nothing, so it has to be cleared again
    // once the crash has been dealt with.
    bool setPendingMethodCall(bool pending) override { return running::controller()->setPendingMethodCall(pending); }
    // Once the run has ended the controller opens no further screen, so several calls in one run
    // give one game over.
    void showGameOver(GameOverReason reason, engine::Ref* sender) override {
        running::controller()->showGameOver(reason, sender);
    }
    // Ends and saves the run without opening a screen. The screen comes with showReward.
    void showLevelAdvance() override { running::controller()->showLevelAdvance(); }
    void showReward(FortuneWheelReward* reward) override { running::controller()->showReward(reward); }
    void showObstacleTutorial(ObstacleType type) override { running::controller()->showObstacleTutorial(type); }
    // Also decides whether a run can be paused, as pauseRun refuses while touch is off. Pausing
    // and resuming set the same switch, so a value set here lasts only until then.
    void setTouchEnabled(bool enabled) override { running::scene()->getTouchFeedback()->setEnabled(enabled); }
    // Goes through the controller, which also sends the event that the index has changed. Setting
    // it on the ship directly would leave listeners unaware.
    void setShipIndex(int index) override { running::controller()->setShipIndex(index); }

    int levelFullEvent() override { return JuiceBar::EVENT_ON_JUICEBARFULL; }
    // The id is handed out while static variables are initialised, so it should be read when a
    // listener is registered and not copied into another file's static variable, which may be set
    // up earlier.
    int gameEndedEvent() override { return VSHGameplayController::EVENT_TOGGLE_GAME_ENDED; }
    int levelIndex() override { return bar()->getLevelIndex(); }
    // This is the bar's next maximum, a different value from the one maxSequence gives. Level
    // completion clears planets by the latter.
    int levelTargetSequence() override { return bar()->getNextMaxSequence(); }
    int maxSequence() override { return bar()->getMaxSequence(); }
    int currentSequence() override { return bar()->getCurrentSequence(); }
    int deathCount() override { return bar()->getDestroyedCount(); }
    void advanceLevelIndex() override { bar()->advanceLevelIndex(); }
    void showCombo(int count) override { bar()->showCombo(count); }
    void showAffirmation(int index) override { bar()->showAffirmation(index); }
    void hideCombo() override { bar()->hideCombo(); }
    void handleCombo(int count) override { bar()->handleCombo(count); }
    void cancelCombo() override { bar()->cancelCombo(); }

    float easyAdvanceProgress() override { return energy()->getProgress(); }
    void setEasyAdvanceProgress(float progress) override { energy()->setProgress(progress); }
    void incrementEasyAdvance(float amount) override { energy()->incrementProgress(amount); }
    void decrementEasyAdvance(float amount) override { energy()->decrementProgress(amount); }

    void addScoreEffect(int points) override { running::scene()->addScoreEffect(points); }
    void showMessage(const std::string& text, const std::string& image) override {
        // The two pointers last only as long as the strings they come from. The final 0 sets this
        // message apart from the coin warning, which passes 3.
        running::scene()->showMessage(text.c_str(), image.c_str(), 0);
    }
    void hideMessage() override { running::scene()->hideMessage(); }
    bool isMessageShown() override { return running::scene()->isMessageShown(); }
    void showRisingMessage(const std::string& text) override { running::scene()->showRisingMessage(text); }
    void showFlyingCoin(float delay) override {
        // The coin is a temporary that describes the throw and is gone after this statement.
        // Fields not named here keep their defaults.
        FlyingCoin{.delay = delay, .z = level::COINS}.throwOn(running::scene());
    }

    void showNotEnoughCoins() override {
        // The text is shown first, then the widget that carries it is moved to the warning level.
        running::scene()->showMessage("Not enough coins", "collectable.png", 3);
        running::scene()->getMessageWidget()->setLocalZOrder(level::WARNING);
    }

    void explodeToPieces(engine::Sprite* sprite, muvex::ExpandingObjectCache<engine::Ref*>* pool,
                         engine::ColorRgb color, float removeDelay, int maxPieces) override {
        ExplodeToPiecesEffect::createEffect(sprite, pool, color, removeDelay, maxPieces);
    }

    // Read from the world layer, whereas cameraTargetRotation asks the camera for the angle it is
    // heading to. The two need not agree.
    float worldRotationDegrees() override { return running::view()->getWorldLayer()->getCameraRotation(); }
    float cameraTargetRotation() override { return running::camera()->getTargetRotation(); }
    void setCameraTargetRotation(float angle) override { running::camera()->setTargetRotation(angle); }
    void addToCameraRotation(float angle) override { running::camera()->addToRotation(angle); }
    void rotateGradient(float angle) override { running::view()->rotateGradient(angle); }

    Node* createArrowBubble(Node* space, Node* followed) override {
        // Moving the corner by 50 and taking 100 off the size leaves a margin of 50 on all four
        // sides. A corner at (0, 0) with a size of 640 by 1136 gives (50, 50) and 540 by 1036.
        const engine::Rect inner(nodehelper::vo + Vec2(50, 50), nodehelper::vs - Size(100, 100));
        auto* bubble = ArrowBubble::create({.space = space, .origin = followed, .visibleRect = inner});
        // The bubble is handed back hidden, so whoever asked for it has to make it visible.
        bubble->setVisible(false);
        bubble->hook().zOrder(100).view().updatable();
        return bubble;
    }

    // The interface knows the bubble only as a Node, so the cast is unchecked. Pass only what
    // createArrowBubble returned, here and to setArrowBubbleCount; another node would be undefined
    // behaviour.
    void setArrowBubbleTarget(Node* bubble, Node* target) override {
        static_cast<ArrowBubble*>(bubble)->setTarget(target);
    }
    void setArrowBubbleCount(Node* bubble, int count) override { static_cast<ArrowBubble*>(bubble)->setCount(count); }
};

}  // namespace

// The caller owns the result. As it has no state, a second one would act just like the first.
std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace vashtel
