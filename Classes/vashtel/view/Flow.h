#pragma once

#include "engine/math/Rect.h"
#include "vashtel/model/GameMode.h"
#include "vashtel/model/obstacles/ObstacleType.h"

namespace engine {
class Node;
class Sprite;
}  // namespace engine

namespace vashtel {

// All that screens and displays ask of the controller.
class Flow {
public:
    static int EVENT_TOGGLE_GAME_ENDED;  // the sender is an engine::BoolObject; sent also when nothing changes

    // --- A run ---
    virtual void restartGame() = 0;
    virtual void showGameplay() = 0;
    virtual void showNewGame() = 0;  // with the next frame
    virtual void setGamePaused(bool paused) = 0;
    virtual bool isGameHasEnded() const = 0;
    virtual void setGameHasEnded(bool ended) = 0;

    // --- Screens ---
    virtual bool pauseRun() = 0;  // false between two runs
    virtual void showMenu() = 0;
    virtual engine::Node* showThemeSelection() = 0;  // these two give the panel's "Back" button
    virtual engine::Node* showCharacterSelection() = 0;
    virtual void showHelp(const engine::Vec2& position, GameMode mode) = 0;
    virtual void showObstacleTutorial(ObstacleType type) = 0;
    virtual void showVideoAd() = 0;

    // --- The photo of a crash, and sharing ---
    virtual void takePhotoSnap() = 0;
    // The part of it around the rectangle's origin, or its middle for an empty rectangle. Null before the first photo.
    virtual engine::Sprite* getPhotoSnap(const engine::Rect& part) = 0;
    virtual bool canShare() const = 0;  // without a page for it, screens leave their share button out
    virtual void share() = 0;

protected:
    ~Flow() = default;
};

Flow* flow();

}  // namespace vashtel
