#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"
#include "engine/scene/Sprite.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/flow/LevelWishes.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

namespace engine {
class Label;
}

namespace muvex {
template <class T>
class TimedSwitch;
}

namespace quorvel {

class BoardCollectible;
class BoardSolutionCalculator;
class BoardSolutionSummary;
class GameLevelStateMonitor;
class MessageRectangleLayer;

// What a level adds to the plain rules: a hand that shows the next move, help for players who seem stuck, and praise.
// Tutorials are levels of their own kinds.
class QrvGameLevel : public engine::Ref, public LevelWishes {
public:
    using Solutions = std::vector<BoardSolutionSummary*>;

    // The level's tag names its script; without one it only gets the help that fits its place in the game.
    static QrvGameLevel* createLevel(int levelNumber, const std::string& tag);

    QrvGameLevel();
    ~QrvGameLevel() override;

    virtual void start();  // lays out the board
    virtual void stop();   // it is over: all help ends, for good
    virtual bool isStopped() { return stopped_; }
    virtual bool isTagged() { return tagged_; }  // it has a script of its own

    // --- What the level allows ---
    bool showPanelsWhenLevelLoaded() override { return true; }
    bool showAutosolveHint() override { return autosolveHint_; }
    bool isHandShown() override { return hand_ && hand_->getParent(); }
    virtual bool isNoSolutionGameOverDetectionEnabled() { return true; }
    virtual bool isCallForActionEnabled() { return true; }
    virtual bool reactToTouchInput(const engine::Vec2&) { return true; }
    void getExcludedBackgroundColors(std::set<BackgroundColor>&) override {}
    virtual std::vector<int> getAvailableHints() { return {}; }

    // --- Whoever watches the player, until the level stops ---
    void addOutlineCurrentBlockSetMonitor();
    void addShapeMonitor();
    void addConfusionMonitor();
    void addFirstTimeAutosolveMonitor();
    void addFirstTimeReplayMonitor();
    void addSkarvoStageMonitor();            // tells of further stages
    void addSideDropMonitor(int threshold);  // drops past a block before help comes
    void addWallBounceHelpMonitor(bool celebrate);

    // --- Hints: the hand shows the next move of a solution ---
    virtual void createShowHintsAction();  // as a step of the session's script; once for each level
    virtual void showSolutionHint();
    // Shows it anew every few seconds, as the player goes on, for as long as there are solutions. One watch for each
    // level; a null hand is the level's own.
    virtual void monitorSolutions(engine::Sprite* hand);
    virtual void monitorSolutions(const std::function<void(Solutions&)>& onSolutions,
                                  const std::function<void()>& onNone);
    bool showHint(engine::Sprite* hand, const BoardSolutionSummary* solution);  // false: only that it should drop
    bool showHint(engine::Sprite* hand, const engine::Vec2& target);            // false when the set is in that cell

    engine::Sprite* createHandSprite();  // made once, without a parent
    void animateHandMoveH(engine::Sprite* hand, const engine::Vec2& from, const engine::Vec2& to);  // cells of a line
    void animateHandMoveH(engine::Sprite* hand, const engine::Vec2& to);                            // from the set
    void animateHandDrop(engine::Sprite* hand);
    virtual void showHandFollowingTouchEvents();   // it imitates the player's finger
    void setXHintBackgroundVisible(bool visible);  // where to touch
    void setYHintBackgroundVisible(bool) {}

    virtual engine::Sprite* placePulsatingBlock(const engine::Vec2& cell);
    virtual void clearPulsatingBlocks();
    engine::Sprite* popNextPulsatingSprite();

    // Once the set is in that cell, it takes a longer drag to leave it.
    void monitorSnapPoint(const engine::Vec2& cell);
    void setMonitorSnapPoint(bool watching) { watchingSnapPoint_ = watching; }

    void removeBoardCollectibles();
    void removeBoardCollectiblesForOwner(const engine::Ref* owner);
    void clearCurrentBoardCollectiblesPath();  // the dots along the hand's way
    void initHintWidgets() {}

    // --- Messages ---
    // Null when such a box may not appear now. Fill it in, init() it and roll it out.
    virtual MessageRectangleLayer* createMessageRectangleLayer(const std::string& id);
    // Modal: it can't be dragged or tapped away. It shakes when somebody tries, unless `noShake`.
    virtual void rolloutMessageRectangleLayer(MessageRectangleLayer* box, bool swallowTouches, bool modal,
                                              bool noShake);
    virtual void hideMessageRectangleLayer(const std::string& id);
    void showHintMessageOverGameBoard(const std::string& text, float seconds);  // 0: until the next one
    engine::Label* initTutorialLabel(const std::string& text, bool);            // without a parent
    void createGuySprite();

    // --- Praise ---
    static void showAffirmation();
    static void showKonfetti();

protected:
    void setMonitoringSolutions(bool monitoring) { monitoringSolutions_ = monitoring; }  // true bars other watches
    void endSolutionMonitor();
    void fadeOutHandAndGuy();
    engine::Sprite* handSprite() const { return hand_; }

private:
    void setResting(bool resting);
    void addMonitor(GameLevelStateMonitor* monitor);
    void glideHand(engine::Sprite* hand, float fromColumn, float toColumn);
    void layDots(const engine::Vec2& from, const engine::Vec2& to);
    void askForSolutionsLater();
    void addTouchHint();
    void sayOverBoard(const std::string& text, float seconds);

    bool stopped_ = false;
    bool autosolveHint_ = false;
    bool tagged_ = false;
    engine::RefVector<GameLevelStateMonitor> monitors_;

    engine::RefPtr<engine::Sprite> hand_;
    engine::RefPtr<engine::Sprite> guy_;
    const int handActionTag_;  // of the hand's glide
    engine::RefVector<engine::Sprite> pulsatingSprites_;
    engine::RefVector<BoardCollectible> dots_;
    engine::RefPtr<engine::Ref> path_;  // owns the dots of the present way
    bool monitoringSolutions_ = false;
    engine::RefPtr<BoardSolutionCalculator> calculator_;  // the one that was asked
    bool snapWatchAdded_ = false;
    bool watchingSnapPoint_ = false;
    engine::Vec2 snapPoint_;

    engine::RefPtr<engine::Node> hintMessage_;
    int messageNumber_ = 0;  // of the last one that was asked for
    engine::RefPtr<engine::Node> touchHint_;
    engine::RefPtr<muvex::TimedSwitch<bool>> touchHintSwitch_;
};

}  // namespace quorvel
