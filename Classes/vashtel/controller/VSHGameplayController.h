#pragma once

#include "common/app/PendingCalls.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/controller/GameplayController.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "vashtel/view/Flow.h"

#include <functional>
#include <string>

namespace engine {
class Layer;
}

namespace vashtel {

class FortuneWheelReward;
class RunOpening;

// Switches the game between playing, paused and ended, keeps the results of a run, and opens every screen.
class VSHGameplayController : public muvex::GameplayController, public Flow {
public:
    using Node = engine::Node;

    static int ON_PAUSE_GAME;
    static int ON_UNPAUSE_GAME;
    static int EVENT_GAMEPLAY_PAUSECHANGED;  // the sender is an engine::BoolObject; sent also when nothing changes

    VSHGameplayController();
    ~VSHGameplayController() override;
    void bootstrap() override;

    // --- A run ---
    void restartGame() override;
    void showGameplay() override { restartGame(); }
    void showNewGame() override;
    void setGamePaused(bool paused) override;
    bool isGamePaused() const;
    void togglePause();
    bool isGameHasEnded() const override { return gameHasEnded_; }
    void setGameHasEnded(bool ended) override;
    // Set between a crash and its game over. False when it had that value already: only one of two crashes goes on.
    bool setPendingMethodCall(bool pending);
    void showGameOver(GameOverReason reason, engine::Ref* sender);
    void saveAndGetScores(int& score, int& best);
    void showLevelAdvance();  // opens nothing: the wheel's reward follows
    bool isAllMissionsDone() const;
    void setShipIndex(int index);

    // --- Screens ---
    bool pauseRun() override;
    void showPause();
    void showMenu() override;
    void showReward(FortuneWheelReward* reward);
    Node* showThemeSelection() override;
    Node* showCharacterSelection() override;
    void showHelp(const engine::Vec2& position, GameMode mode) override;
    void showGeneralHelp();
    void showObstacleTutorial(ObstacleType type) override;
    Node* showModalOkMessage(const std::string& text);  // pauses; gives the screen, which takes further children

    // --- Pieces of screens ---
    Node* createStoreButton();
    Node* createCharacterSelectionButton();
    Node* createThemeSelectionButton();
    Node* createButtonWithCountAndListener(int event, std::function<int()> count);
    void createCountBubble(Node* node, int event, std::function<int()> count, const engine::Vec2& place, bool wiggle);
    Node* addCoinWidget(Node* layer);
    Node* createCloseButton(std::function<void()> onClose);
    Node* createCloseRolloutButton(engine::Layer* layer);
    void runTransitionInAnimation(Node* node, float delay);
    void runTransitionOutAnimation(Node* node, float delay, bool remove);

    // --- The photo of a crash ---
    void takePhotoSnap() override;
    engine::Sprite* getPhotoSnap(const engine::Rect& part) override;

    // --- Sharing ---
    bool canShare() const override;
    void share() override;

    // --- Services that this platform lacks ---
    void setEnablePeriodicPhotoSnap(bool) {}
    void showVideoAd() override {}
    void showNotification(const std::string&, float, float) {}
    void showHelp(const engine::Vec2&, bool) {}

private:
    void recordRun();
    int keepBestScore(int score);  // and gives the best

    bool pendingMethodCall_ = false;
    bool gameHasEnded_ = false;
    bool photoSnapTaken_ = false;
    muvex::AtomicRef<engine::RenderTexture*> photoSnap_;
    muvex::AtomicRef<RunOpening*> opening_;
    common::PendingCalls pending_;
};

}  // namespace vashtel
