#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/math/Size.h"
#include "muvex/controller/GameplayController.h"
#include "quorvel/controller/QRVGameplayLifecycleManager.h"
#include "quorvel/controller/input/TouchRecorder.h"
#include "quorvel/model/levels/GameLevelSources.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/ChosenCharacter.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/OutsideWorld.h"
#include "quorvel/view/flow/ScreenFlow.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Layer;
class Node;
}  // namespace engine

namespace muvex {
class Cancellable;
}

namespace quorvel {

class BoardControl;
class BoardGameLevelDefinition;
class GameLevelId;
class GameplayCompleteLayer;
class MessageRectangleLayer;
class MoreGamesLayer;
class QRVGameplayInputHandler;

// Decides what the player sees: levels, the screens between them, and the boxes above them.
class QRVGameplayController : public muvex::GameplayController,
                              public ScreenFlow,
                              public LevelFlow,
                              public BoxFlow,
                              public OutsideWorld,
                              public ChosenCharacter {
public:
    using GameOverReason = QRVGameplayLifecycleManager::GameOverReason;

    QRVGameplayController();
    ~QRVGameplayController() override;
    void bootstrap() override;

    QRVGameplayLifecycleManager* getLifecycleManager() const { return lifecycle_; }
    // Whether levels come and go with the next frame instead of at once.
    bool areTransitionsDeferred() const { return transitionsDeferred_; }
    void setTransitionsDeferred(bool deferred) { transitionsDeferred_ = deferred; }

    // --- Play stands still and goes on. Without a board nothing happens. ---
    void pauseGameplay() override;
    void unpauseGameplay() override;

    // --- The one full-screen layer that covers play ---
    void setCurrentGameplayOverlayLayer(engine::Layer* layer);  // the old one stays where it is
    engine::Layer* getGameplayOverlayLayer();                   // null once it has left the scene
    void hideCurrentGameplayOverlayLayer();
    void resetModalLayer() { hideCurrentGameplayOverlayLayer(); }

    // --- Screens ---
    void showMenuLayer();
    void showSelectLayer() override;
    void showLevelPackSelectionLayer();
    void showModeSelectionLayer();
    void showPromoLayer();
    void showSettingsLayer();
    void showEditorLayer() {}
    void showChapterCompleteLayer();
    void showLevelCompleteLayer(int moves, const std::vector<int>& solutionMoveCounts, int solutionCount);
    GameplayCompleteLayer* getCompletionLayer() const { return completionLayer_; }
    void hideCompletionLayer();
    void showChapters(bool toMenu) override;
    void removeAllAndGoToMenu(bool toMenu);
    void startFromMenu() override;
    engine::Layer* showModalFocusMessage(const std::vector<engine::Node*>& nodes);  // dims everything but these

    // --- Levels ---
    void loadCharacterDefinition() override;
    character::Definition* getCharacterDefinition() const override { return characterDefinition_; }
    BoardGameLevelDefinition* createGameDef(GameLevelId* id) override;
    void loadGameDef() override;
    bool loadRandomGeneratedGameDef();
    void setNextGameDefinition(BoardGameLevelDefinition* definition);
    BoardGameLevelDefinition* getGameDefinition() const override { return gameDefinition_; }

    void loadGameLevel(GameLevelLoadSource source) override;
    void unloadGameLevel(GameLevelUnloadSource source) override;
    void reloadGameLevel(bool next, GameLevelUnloadSource source) override;
    void reloadPreviousLevel() override;
    void continueGameLevel(bool currentPackOnly) override;
    void continueChaper() override;
    bool isLevelLoaded() const;
    bool isNotPlaying() const override;

    // --- The autopilot ---
    bool setSolving(BoardControl* control);
    bool stopSolving();
    bool isSolving() const;
    bool setSelectingBlockState();
    bool stopSelectingBlockState();
    // These return the control that plays now, or null when it was refused.
    BoardControl* solveMoves(int moves, bool replace, bool requireBest);
    BoardControl* undoMoves(int moves, bool replace);
    void undoAndReviveAfterGameOver();
    void showHints();

    // --- The player's touches on the board ---
    void setBoardInputEnabled(bool on);  // makes or ends the handler
    bool isBoardInputEnabled() const { return boardInput_ != nullptr; }
    QRVGameplayInputHandler* getBoardInput() const { return boardInput_; }
    void resetBoardInput() override;
    void setInputHandlerEnabled(bool enabled);  // it stays, and listens or doesn't

    // --- Settings and rules ---
    void toggleColorBlindEnabled();
    bool isColorBlindEnabled() const;
    void toggleVibrationEnabled();
    bool isVibrationEnabled() const;
    bool isMoveConstraintEnabled() const;
    bool isGameOverDetectionEnabled() const;
    bool isSkipLevelEnabled(bool requireStruggle) const override;

    bool onBackButton() override;

    // The board calls these; nothing comes of them in this game.
    void blockRingFormed(int) {}
    void blockMovedDown() {}
    void blockStopped() {}

    // --- Boxes about a level ---
    void showGameOverLayer(GameOverReason reason);
    void showCharacterUnlockedLayer(int character);
    void showCharacterSelection();
    void showSolvingMessage(muvex::Cancellable* search) override;
    void showLoadingMessage();
    void showLevelCallForActionLayer(MessageRectangleLayer* box) override;
    static void showCustomModalMessage(const std::string& title, const std::string& text, bool withOkButton,
                                       bool modal);

    // --- Pause and options ---
    void showPauseLayer(PauseContext context) override;
    void showMoreOptionsLayer(PauseContext context) override;
    void showLanguageLayer() override;
    void showSensitivityLayer() override;
    void showHelpLayer() override;
    void showCreditsLayer() override;

    // --- Hints and rewards ---
    void showHintOptionsLayer() override;
    void showRewardLayer(engine::Node* reward) override;

    // --- Advertisements ---
    bool canShowAd(bool shorterInterval);
    void showAd(bool chapterEnd);
    void showVideoAd(std::function<void(bool rewarded)> onDone) override;
    void delayAds();
    void refreshMusicState();

    // --- The world outside ---
    void saveGameStateToCloud() override;
    void showLoadFromCloudSaveSelectionLayer(const std::map<std::string, Callback>& entries);
    void goToTwitter() override;
    void goToFb() override;
    void goToAppPage() override;
    void createShareImage(std::function<void(const std::string& path)> onDone);
    void createGameplayShareImageFromGameplay(std::function<void(const std::string& path)> onDone);
    void share() {}

    // --- Screens that nothing leads to yet ---
    void showThemeLayer();
    void showAnimationSelectionLayer();
    MoreGamesLayer* showMoreGamesLayer();

    // --- Building blocks of screens ---

    template <class... Arguments>
    static engine::Node* createExcrudedButton(Arguments&&... arguments) {
        return Buttons::createExcrudedButton(std::forward<Arguments>(arguments)...);
    }
    static constexpr auto createSceneButton = &Buttons::createSceneButton;
    static void addSparkleEffect(engine::Node* node, bool forever) { Buttons::addSparkleEffect(node, forever); }

    // --- For developers ---
    void startTouchRecording();
    void endTouchRecording();  // saves it to "recording/touches.txt"
    void loadTouchRecording(const std::string& path);
    void playTouchRecording(engine::Node* pausedMeanwhile);  // may be null
    // Opens every screen of the game in turn, 2.5 s apart. Delay in seconds before the first.
    void runTest(int scenario, float delay);
    void runGameplayRecordingTest(float) {}
    bool jumpToLevel(int pack, int level);  // open or not; false when there is none
    void closeScreens();                    // all that lie over play

private:
    Callback whileCurrent(Callback function);
    static void runAfter(float seconds, Callback function);
    void showOverlay(engine::Layer* layer);
    void playLevel(int pack, int level, GameLevelUnloadSource end, GameLevelLoadSource source);
    void unlockNextPack(int current);
    void showEnding();
    void offerCallForAction();
    bool showScreenOfTour(int scenario);

    TouchRecorder touchRecorder_;

    // Advertisements; milliseconds of active time.
    int64_t lastAdTime_ = 0;
    int skippedAds_ = 0;
    int64_t extraAdInterval_ = 0;

    bool transitionsDeferred_ = true;
    bool inputHandlerEnabled_ = false;
    muvex::AtomicRef<GameplayCompleteLayer*> completionLayer_;
    muvex::AtomicRef<engine::Layer*> overlayLayer_;
    muvex::AtomicRef<BoardGameLevelDefinition*> gameDefinition_;
    muvex::AtomicRef<character::Definition*> characterDefinition_;
    muvex::AtomicRef<QRVGameplayInputHandler*> boardInput_;
    muvex::AtomicRef<QRVGameplayLifecycleManager*> lifecycle_;
};

}  // namespace quorvel
