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

// All that the world asks of the screens and the controller. The controller's side defines these.
namespace upward {

// --- The run ---
bool hasGameEnded();
bool setPendingMethodCall(bool pending);  // whether that was a change
void showGameOver(GameOverReason reason, engine::Ref* sender);
void showLevelAdvance();
void showReward(FortuneWheelReward* reward);
void showObstacleTutorial(ObstacleType type);
void setTouchEnabled(bool enabled);
void setShipIndex(int index);

// --- The level bar ---
int levelFullEvent();  // its id
int gameEndedEvent();  // its id; the sender is a boxed bool
int levelIndex();
int levelTargetSequence();  // the last planet of the level that comes with the next restart
int maxSequence();          // the last planet of the running level
int currentSequence();
int deathCount();  // in this level
void advanceLevelIndex();
void showCombo(int count);
void showAffirmation(int index);
void hideCombo();
void handleCombo(int count);
void cancelCombo();

// --- The energy that gives extra speed ---
float easyAdvanceProgress();
void setEasyAdvanceProgress(float progress);
void incrementEasyAdvance(float amount);
void decrementEasyAdvance(float amount);

// --- Score, messages and effects ---
void addScoreEffect(int points);
void showMessage(const std::string& text, const std::string& image);  // until it is hidden
void hideMessage();
bool isMessageShown();
void showRisingMessage(const std::string& text);  // floats up through the screen
void showNotEnoughCoins();
void showFlyingCoin(float delay);
void explodeToPieces(engine::Sprite* sprite, muvex::ExpandingObjectCache<engine::Ref*>* pool, engine::ColorRgb color,
                     float removeDelay, int maxPieces);

// --- Camera and background; radians ---
float worldRotationDegrees();  // as the world lies on the screen
float cameraTargetRotation();
void setCameraTargetRotation(float angle);
void addToCameraRotation(float angle);
void rotateGradient(float angle);

// --- The bubble that points at the next obstacle ---
// Initialised, hidden, updating and in the view at z 100; keeps 30 from its target, 50 from the screen's edge, and
// fades within 60.
engine::Node* createArrowBubble(engine::Node* space, engine::Node* followed);
void setArrowBubbleTarget(engine::Node* bubble, engine::Node* target);  // may be null
void setArrowBubbleCount(engine::Node* bubble, int count);

}  // namespace upward
}  // namespace vashtel
