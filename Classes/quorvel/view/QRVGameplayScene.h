#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/GameplayScene.h"
#include "quorvel/model/board/BoardTypes.h"

#include <map>
#include <set>
#include <string>

namespace engine {
class GradientLayer;
class KeyListener;
}  // namespace engine

namespace muvex {
class MessageEffectWidget;
namespace random {
class Generator;
}
}  // namespace muvex

namespace quorvel {

class BlockShapePreview;
class CharacterMessageBubble;
class GameMode;
class HandFollowAction;
class HorizontalMovementArrowFeedback;
class MainGameBoard;
class NotificationPanel;
class UiPanel;

enum class BackgroundColor : int { Sky = 0, Coral, Rose, Blue, Salmon, Green, Mauve, Brick, Teal };

// The layer on which all levels are played. It turns the board so that the current block set always falls down the
// screen, and lets board and set lean with the player's finger.
class QRVGameplayScene : public muvex::GameplayScene {
public:
    QRVGameplayScene();
    ~QRVGameplayScene() override;
    void bootstrap() override;
    bool init() override;
    void onEnterTransitionDidFinish() override;
    void update(float dt) override;

    void createAndLayerToRunningScene();
    static bool isLandscape();  // the screen is wider than high

    // --- The level that is on it ---
    void setGameMode(GameMode* mode);
    GameMode* getCurrentMode() const { return mode_; }          // null without a level
    void initMainGameBoard(MainGameBoard* board);               // attaches and lays it out
    MainGameBoard* getMainGameBoard() const { return board_; }  // null without a level
    void transitionGameIn() {}
    void transitionGameOut();
    void reset();  // lets go of both

    // Off while moves are only tried out: then the board doesn't turn.
    bool isViewEnabled() const { return viewEnabled_; }
    void setViewEnabled(bool enabled) { viewEnabled_ = enabled; }

    // --- Which side of the board is up ---
    // True when the board starts to turn.
    bool rotateLeft();
    bool rotateRight();
    bool rotateUp();
    bool rotateDown();
    bool rotateTo(float radians);
    void setBoardFacingRotation(BlockDirection direction);          // at once
    static float getBoardFacingRotation(BlockDirection direction);  // radians
    static std::map<BlockDirection, float> getDefaultFacingRotation();
    float getTargetRotation() const { return targetRotation_; }  // degrees
    bool isBoardCurrentlyRotating() const;
    void resetRotationTween(float) {}

    // --- Moves from the player's fingers ---
    void onBlockMovedLeft(engine::Ref* sender);
    void onBlockMovedRight(engine::Ref* sender);
    void onBlockMovedDown(engine::Ref* sender);
    void onSwipeDown(engine::Ref* sender);

    engine::Vec2 boardCenter;  // where the board rests
    float boardRise = 0;       // above that, as long as a box would cover what it speaks of
    engine::Vec2 boardLean;    // pulled from there by a finger; the input handler writes this and the next one
    engine::Vec2 blockLean;
    engine::Vec2 blockRecoil;  // cells of the board between where a lost set is and where it is drawn
    bool touchActive = false;
    void hideWays();                                            // where the set can go; until the next frame
    void nudgeBlocks(const engine::Vec2& pull, float seconds);  // as a finger would

    // --- Background ---
    static const std::map<BackgroundColor, int>& getBackgroundColors();  // 0xRRGGBB
    void setNextBagrkoundColorIndex(int index);                          // once, in place of a random one
    void setBackground(const std::set<BackgroundColor>& excluded);
    void setBackground(int color);
    void setBackgroundVisible(bool visible);

    // --- Around the board ---
    BlockShapePreview* getBlockShapePreview() const { return preview_; }
    UiPanel* getUiPanel() const { return panel_; }
    void setUiPanelVisible(bool visible);
    NotificationPanel* getNotificationPanel() const { return notificationPanel_; }  // null until somebody brings one
    void setNotificationPanel(NotificationPanel* panel);
    engine::Node* getMenuButton() const { return menuButton_; }
    void hideEverything();
    float getBottomBannerAdHeight();  // units
    float getBoardMaxWidth() const;

    CharacterMessageBubble* getCharacterMessageBubble() const { return bubble_; }
    void setCharacterMessageBubble(const char* text);  // null hides it
    // Seconds 0: until somebody removes it. Null without a board.
    engine::Node* showHintMessageOverGameBoard(const char* text, float seconds);
    HandFollowAction* getHandFollowAction() const;  // null when no hand shows the way
    engine::Node* getShapeHoldingHand();

    // --- Hint buttons ---
    static bool isHintOffered();  // a level is being played, and both it and the player are ready for hints
    engine::Node* getHintButton() const { return hintButton_; }
    engine::Node* createHintButton(bool notifyAtOnce, float width);
    void refreshHintButtonVisibility(engine::Node* button);
    void showHintReadyMessage();
    virtual void showReplayHintButton();
    virtual engine::Node* getReplayHintButton();  // null when there is none

    // --- Others ---
    muvex::random::Generator* getTestRandomGenerator();  // starts anew with every level
    void addMessageEffect() {}
    void addScoreParticle() {}
    void addCoins() {}
    int getStarCount() const { return 0; }
    bool isRecordingGameplay() const { return false; }
    bool isRecordingGameplayIntro() const { return false; }
    bool shouldHideUiWhileRecordingGameplay() const { return false; }

private:
    void buildPanel();
    void placePreview();
    void listen();
    void onLevelLoaded();
    void addSpecialCells();
    void stretchBlocks();
    void showWays(float dt);
    engine::GradientLayer* fadeBackground(const std::string& name, const engine::ColorRgba& from,
                                          const engine::ColorRgba& to);

    muvex::AtomicRef<MainGameBoard*> board_;
    muvex::AtomicRef<GameMode*> mode_;
    bool viewEnabled_ = true;
    float targetRotation_ = 0;                                 // degrees that the board was last asked to turn to
    engine::Vec2 smoothedBoardPosition_;                       // follows the finger's pull softly
    float boardDrop_ = 0;                                      // how far above that a new board still is
    muvex::AtomicRef<HorizontalMovementArrowFeedback*> ways_;  // null while nothing is to be shown
    engine::Vec2 blockSway_;                                   // the falling set breathes
    int nextBackgroundColorIndex_ = -1;                        // −1 is a random one
    muvex::AtomicRef<BlockShapePreview*> preview_;
    muvex::AtomicRef<UiPanel*> panel_;
    muvex::AtomicRef<engine::Node*> menuButton_;
    muvex::AtomicRef<engine::Node*> hintButton_;
    muvex::AtomicRef<CharacterMessageBubble*> bubble_;
    muvex::AtomicRef<muvex::MessageEffectWidget*> messageEffects_;
    muvex::AtomicRef<muvex::random::Generator*> testRandomGenerator_;
    muvex::AtomicRef<engine::KeyListener*> backKey_;
    muvex::AtomicRef<NotificationPanel*> notificationPanel_;
};

}  // namespace quorvel
