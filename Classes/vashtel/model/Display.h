#pragma once

#include "engine/math/Color.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "vashtel/model/GameMode.h"
#include "vashtel/model/obstacles/ObstacleType.h"

#include <string>

namespace engine {
class Node;
class Sprite;
}  // namespace engine

namespace vashtel {

class FortuneWheelReward;

// All that the world asks of the screens and the controller.
class Display {
public:
    virtual ~Display() = default;

    // --- The run ---
    virtual bool hasGameEnded() = 0;
    virtual bool setPendingMethodCall(bool pending) = 0;  // whether that was a change
    virtual void showGameOver(GameOverReason reason, engine::Ref* sender) = 0;
    virtual void showLevelAdvance() = 0;
    virtual void showReward(FortuneWheelReward* reward) = 0;
    virtual void showObstacleTutorial(ObstacleType type) = 0;
    virtual void setTouchEnabled(bool enabled) = 0;
    virtual void setShipIndex(int index) = 0;

    // --- The level bar ---
    virtual int levelFullEvent() = 0;  // its id
    virtual int gameEndedEvent() = 0;  // its id; the sender is a boxed bool
    virtual int levelIndex() = 0;
    virtual int levelTargetSequence() = 0;  // the last planet of the level that comes with the next restart
    virtual int maxSequence() = 0;          // the last planet of the running level
    virtual int currentSequence() = 0;
    virtual int deathCount() = 0;  // in this level
    virtual void advanceLevelIndex() = 0;
    virtual void showCombo(int count) = 0;
    virtual void showAffirmation(int index) = 0;
    virtual void hideCombo() = 0;
    virtual void handleCombo(int count) = 0;
    virtual void cancelCombo() = 0;

    // --- The energy that gives extra speed ---
    virtual float easyAdvanceProgress() = 0;
    virtual void setEasyAdvanceProgress(float progress) = 0;
    virtual void incrementEasyAdvance(float amount) = 0;
    virtual void decrementEasyAdvance(float amount) = 0;

    // --- Score, messages and effects ---
    virtual void addScoreEffect(int points) = 0;
    virtual void showMessage(const std::string& text, const std::string& image) = 0;  // until it is hidden
    virtual void hideMessage() = 0;
    virtual bool isMessageShown() = 0;
    virtual void showRisingMessage(const std::string& text) = 0;  // floats up through the screen
    virtual void showNotEnoughCoins() = 0;
    virtual void showFlyingCoin(float delay) = 0;
    virtual void explodeToPieces(engine::Sprite* sprite, muvex::ExpandingObjectCache<engine::Ref*>* pool,
                                 engine::ColorRgb color, float removeDelay, int maxPieces) = 0;

    // --- Camera and background; radians ---
    virtual float worldRotationDegrees() = 0;  // as the world lies on the screen
    virtual float cameraTargetRotation() = 0;
    virtual void setCameraTargetRotation(float angle) = 0;
    virtual void addToCameraRotation(float angle) = 0;
    virtual void rotateGradient(float angle) = 0;

    // --- The bubble that points at the next obstacle ---
    // Initialised, hidden, updating and in the view at z 100; keeps 30 from its target, 50 from the screen's edge, and
    // fades within 60.
    virtual engine::Node* createArrowBubble(engine::Node* space, engine::Node* followed) = 0;
    virtual void setArrowBubbleTarget(engine::Node* bubble, engine::Node* target) = 0;  // may be null
    virtual void setArrowBubbleCount(engine::Node* bubble, int count) = 0;
};

Display& display();  // which the running model was handed

}  // namespace vashtel
