#pragma once

#include "fennoway/controller/TutorialState.h"

#include <memory>

namespace fennoway {

enum class LevelType { Tutorial, Normal };

// One game: builds its board, and answers each move with a cascade. It never ends itself; releasing it clears the
// board away.
class Level : public engine::Ref {
public:
    static int EVENT_LEVEL_COMPLETE;  // nobody sends these two yet
    static int EVENT_GAME_OVER;

    static constexpr int COLUMNS = 8;
    static constexpr int ROWS = 15;

    // The caller is its only holder, so that it ends the moment it is let go.
    static engine::RefPtr<Level> create(LevelType type, Model* model, GridLayer* layer,
                                        const TutorialState::Voice& voice);
    ~Level() override { destroy(); }
    void destroy();  // clears the board away; only the first call counts

    bool isTeaching() const { return tutorial_ && !tutorial_->isOver(); }
    TutorialState* getTutorial() const { return tutorial_.get(); }  // null in an ordinary game

private:
    Level(Model* model, GridLayer* layer) : model_(model), layer_(layer) {}
    void init(LevelType type, const TutorialState::Voice& voice);
    void loadNormal();
    void loadTutorial(const TutorialState::Voice& voice);
    void onShapeMoved();

    Model* model_;  // null once it is destroyed
    GridLayer* layer_;
    std::unique_ptr<TutorialState> tutorial_;
};

}  // namespace fennoway
