#pragma once

#include "fennoway/model/Model.h"
#include "fennoway/model/Score.h"
#include "fennoway/view/Palette.h"
#include "fennoway/view/board/BoardHost.h"
#include "fennoway/view/hud/GameClock.h"
#include "fennoway/view/hud/ScoreCounter.h"
#include "fennoway/view/hud/ScoreMessages.h"
#include "shapes/view/BoardLayer.h"

namespace fennoway {

namespace view = shapes::view;

// The quilt on the screen, and the course of a turn on it: everything falls, full rows burst and score, again and
// again until nothing clears; then new shapes appear. It ends the game when they find no room or the clock runs out.
// Whatever it has begun ends with destroy(). The turn is in GridLayerTurn.cpp.
class GridLayer : public shapes::BoardLayer {
public:
    void attach(Model* model, BoardHost* host);  // once, before everything else

    // --- A level: the area and the labels, init(), setListener(), fadeInGrid(), startTimer(), play, destroy() ---
    void setBoardRect(const engine::Rect& area) { boardRect_ = area; }
    const engine::Rect& getBoardRect() const { return boardRect_; }
    void setScoreLabel(engine::Label* label);
    void setTimeLabel(engine::Label* label, int totalSeconds) { clock_.reset(label, totalSeconds); }
    bool init() override;  // shows the model's board
    void fadeInGrid();
    void startTimer();
    void destroy() override;
    void update(float dt) override;

    // --- A turn ---
    void spawnTopShapes(bool showScore, bool animate);
    view::Shape* spawnCustomShape(const Points& points);
    void dropShapes(bool animate, std::function<void()> done = nullptr);
    int clearLines(bool animate, std::function<void(int rows)> done);
    void dropShapesAndClearLines(std::function<void()> done = nullptr);  // without input meanwhile
    bool isEnding() const { return ending_.has_value(); }                // from the last words on

    // --- For the input ---
    bool isInputEnabled() const { return getListener() && getListener()->isInputEnabled(); }
    bool isDropEnabled() const { return dropEnabled_; }
    void setDropEnabled(bool enabled);  // and shows or hides the drop button, where there is one
    bool canMoveShapeOnGrid(const view::Shape* shape, const muvex::IntPoint& offset) const;
    float moveShapeOnGrid(view::Shape* shape, const muvex::IntPoint& offset, bool animate);  // seconds until it rests
    void setBoardEffectOffset(const engine::Vec2& offset);                                   // the board leans that way
    // A registered block belongs to its cell, and one in play then carries its suit.
    Block* createJoinable(int x, int y, const view::JoinableColor& color, bool registered, bool background);

    // --- Points and time ---
    const Score& getScore() const { return score_; }
    void addScore(int points);
    void updateScoreLabel() { counter_.countTowards(score_.getPoints()); }  // one step
    GameClock& getClock() { return clock_; }

    // --- Colours ---
    void setNightMode(bool on);
    void toggleNightMode() { setNightMode(!nightModeEnabled_); }
    void resetGridBlocksColor();  // the tiles lose their warning
    bool isNightModeEnabled() const { return nightModeEnabled_; }
    const Palette& getPalette() const { return nightModeEnabled_ ? NIGHT : DAY; }
    view::JoinableColor getBoardColor() const { return {getPalette().tile}; }
    engine::ColorRgb getWarningColor() const { return getPalette().warning; }
    engine::ColorRgb getBgColor() const { return getPalette().page; }
    static view::JoinableColor getRandomShapeColor();
    engine::ColorRgb getShapeColor() const override { return host_->getShapeColor(); }
    engine::ColorRgb getBackgroundColor() const override { return host_->getBackgroundColor(); }

    // --- For screens and inputs that today's levels don't have ---
    void setDropButton(engine::Node* button) { dropButton_ = button; }
    void setButtonsVisible(bool visible);
    void moveGapsDown(const std::function<void()>&) override {}  // gaps stay in this game
    void updateBackgroundColor() {}                              // its page takes no colour from the level
    engine::RefVector<engine::Node> optionalButtons;

private:
    struct Ending {
        std::string title;
        engine::RefVector<engine::Label> words;
    };

    Placement placeBoard(const engine::Size& size) const override;
    view::Shape* showShape(model::Shape* shape, const view::JoinableColor& color);
    void forEachTile(const std::function<void(Block* tile, int y)>& visit) const;
    void tintWaitingShapes(int lighterBy);
    void markDropColumns(float pull);
    void showWarning();

    void runStep(int depth, std::function<void()> done);
    void endCascade(int depth);
    void cutOutRows(const std::vector<int>& rows);
    void burstRow(int y);
    void rewardStep(int rows);
    void handleCombo(int rows);
    void showScoreEffect(const ScoreEffectMessage& message);
    engine::Vec2 getScoreEffectPosition(const view::Shape* shape) const;
    engine::Vec2 getScoreEffectPosition(const engine::Vec2& cell) const;
    engine::Vec2 getScoreEffectPosition() const;  // of bonuses: the middle of the board's lower edge
    void endGame(const std::string& words, const std::string& title, const char* sound);
    void keepResult();
    void showResult();

    Model* quilt_ = nullptr;
    BoardHost* host_ = nullptr;
    engine::Node* page_ = nullptr;  // a child, from the first level on
    bool nightModeEnabled_ = false;
    engine::Rect boardRect_;

    // Of one level.
    engine::Vec2 containerBasePosition_;
    engine::Vec2 boardEffectOffset_;
    bool dropEnabled_ = true;
    engine::RefPtr<engine::Node> dropButton_;
    Score score_;
    ScoreCounter counter_;
    GameClock clock_;
    engine::RefPtr<ScoreMessages> messages_;  // also carries reminders and the last words
    std::optional<Ending> ending_;
};

}  // namespace fennoway
