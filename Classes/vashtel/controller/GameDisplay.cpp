#include "vashtel/controller/GameDisplay.h"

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

namespace vashtel {

namespace {

JuiceBar* bar() { return play::scene()->getJuiceBar(); }
EasyAdvanceBar* energy() { return play::scene()->getEasyAdvanceBar(); }

struct GameDisplay : Display {
    bool hasGameEnded() override { return play::controller()->isGameHasEnded(); }
    bool setPendingMethodCall(bool pending) override { return play::controller()->setPendingMethodCall(pending); }
    void showGameOver(GameOverReason reason, engine::Ref* sender) override {
        play::controller()->showGameOver(reason, sender);
    }
    void showLevelAdvance() override { play::controller()->showLevelAdvance(); }
    void showReward(FortuneWheelReward* reward) override { play::controller()->showReward(reward); }
    void showObstacleTutorial(ObstacleType type) override { play::controller()->showObstacleTutorial(type); }
    void setTouchEnabled(bool enabled) override { play::scene()->getTouchFeedback()->setEnabled(enabled); }
    void setShipIndex(int index) override { play::controller()->setShipIndex(index); }

    int levelFullEvent() override { return JuiceBar::EVENT_ON_JUICEBARFULL; }
    int gameEndedEvent() override { return VSHGameplayController::EVENT_TOGGLE_GAME_ENDED; }
    int levelIndex() override { return bar()->getLevelIndex(); }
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

    void addScoreEffect(int points) override { play::scene()->addScoreEffect(points); }
    void showMessage(const std::string& text, const std::string& image) override {
        play::scene()->showMessage(text.c_str(), image.c_str(), 0);
    }
    void hideMessage() override { play::scene()->hideMessage(); }
    bool isMessageShown() override { return play::scene()->isMessageShown(); }
    void showRisingMessage(const std::string& text) override { play::scene()->showRisingMessage(text); }
    void showFlyingCoin(float delay) override { FlyingCoin{.delay = delay, .z = level::COINS}.throwOn(play::scene()); }

    void showNotEnoughCoins() override {
        play::scene()->showMessage("Not enough coins", "collectable.png", 3);
        play::scene()->getMessageWidget()->setLocalZOrder(level::WARNING);
    }

    void explodeToPieces(engine::Sprite* sprite, muvex::ExpandingObjectCache<engine::Ref*>* pool,
                         engine::ColorRgb color, float removeDelay, int maxPieces) override {
        ExplodeToPiecesEffect::createEffect(sprite, pool, color, removeDelay, maxPieces);
    }

    float worldRotationDegrees() override { return play::view()->getWorldLayer()->getCameraRotation(); }
    float cameraTargetRotation() override { return play::camera()->getTargetRotation(); }
    void setCameraTargetRotation(float angle) override { play::camera()->setTargetRotation(angle); }
    void addToCameraRotation(float angle) override { play::camera()->addToRotation(angle); }
    void rotateGradient(float angle) override { play::view()->rotateGradient(angle); }

    Node* createArrowBubble(Node* space, Node* followed) override {
        const engine::Rect inner(nodehelper::vo + Vec2(50, 50), nodehelper::vs - Size(100, 100));
        auto* bubble = ArrowBubble::create({.space = space, .origin = followed, .visibleRect = inner});
        bubble->setVisible(false);
        bubble->hook().zOrder(100).view().updatable();
        return bubble;
    }

    void setArrowBubbleTarget(Node* bubble, Node* target) override {
        static_cast<ArrowBubble*>(bubble)->setTarget(target);
    }
    void setArrowBubbleCount(Node* bubble, int count) override { static_cast<ArrowBubble*>(bubble)->setCount(count); }
};

}  // namespace

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace vashtel
