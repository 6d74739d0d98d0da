#pragma once

#include "muvex/controller/GameplayController.h"
#include "wires/controller/FrozenPause.h"
#include "wires/controller/Tutorial.h"
#include "wires/model/LevelType.h"
#include "wires/view/screens/GameOverGameplayLayer.h"

namespace wires {

class GameplayModel;

// Leads from the menu into a run, through pauses, to its end and on to the next. Only the pause stops the world;
// behind every other screen it goes on. A call that doesn't fit the state does nothing.
class GameplayController : public muvex::GameplayController {
public:
    enum class State { Playing, GameOver, Paused, Menu, LevelComplete, SkinUnlocked };

    static constexpr int OVERLAY_Z_ORDER = 100;

    // Without a sender.
    static int EVENT_GAMEPLAY_RESET;
    static int EVENT_PAUSED;
    static int EVENT_UNPAUSED;

    ~GameplayController() override;
    virtual void equip(GameplayModel* model);  // with its display, before the bootstrap
    void bootstrap() override;

    State getState() const { return state_; }
    void setState(State state);  // the display shows while the game is played or paused
    int getScore() const;
    void incrementScore(int points = 1);

    void showMenu();
    void showPause();
    void pauseGameplay();  // the world stands still; screens that come now can move
    void showGameOver(bool timeout = false);
    void unpauseGame(bool reset);  // a run that has ended is always followed by a new one

    void startGameSession(LevelType type) { levelType_ = type; }
    void endGameSession(int /* score */) { levelType_ = LevelType::None; }
    LevelType getLevelType() const { return levelType_; }  // None between runs

    void setTutorialEnabled(bool enabled) { tutorial_.setEnabled(enabled); }
    bool setHint(const std::string& text) { return tutorial_.setHint(text); }
    bool clearHint() { return tutorial_.clearHint(); }

    // A wipe from the left. Under it `node`, if there is one, is removed and the function is called.
    static void transitionOutAndCallFunc(engine::Node* node, std::function<void()> function, float duration,
                                         const engine::ColorRgb& color);

protected:
    struct Outcome {
        int score = 0;
        int best = 0;         // with this run
        int earlierBest = 0;  // without it
    };

    virtual engine::Node* createMenu(std::function<void()> onPlay) = 0;
    virtual GameOverGameplayLayer* createGameOver();  // constructed only
    virtual void showOutcome(GameOverGameplayLayer* layer, const Outcome& outcome, bool timeout) = 0;

    // The steps of every screen that ends a run.
    bool stopPlaying(State next);  // false unless the game is being played
    Outcome keepScore();           // stores a record
    void fadeIn(engine::Node* screen);

private:
    void resetRun(bool newSky);
    bool isUnderAWipe() const;

    State state_ = State::Playing;
    LevelType levelType_ = LevelType::None;
    FrozenPause pause_;
    Tutorial tutorial_;
};

}  // namespace wires
