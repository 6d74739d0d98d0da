#pragma once

#include "shapes/progress/Career.h"
#include "yabbel/view/board/GridLayer.h"
#include "yabbel/view/hud/ChipBar.h"
#include "yabbel/view/hud/DealersHand.h"

namespace yabbel {

// One level: deals its board, says how it is played and puts up what goes with it. It is loaded once, and releasing
// it clears the table. It never ends itself: it is won when no target is left, and lost when its time is.
class Level : public engine::Ref {
public:
    static int EVENT_LEVEL_COMPLETE;  // nobody sends it: the board says when a level is won
    static int EVENT_GAME_OVER;       // of the endless mode, with the score recorded

    Level(Model* model, GridLayer* layer) : model_(model), layer_(layer) {}
    ~Level() override { destroy(); }
    void destroy();  // clears the table; only the first call counts

    void init(int index);
    void initEndlessTimeMode(shapes::Career* career) { loadEndlessTimeMode(career); }

    // Boards on which four targets are laid out before any is cleared. No level has them yet.
    void loadTenByTen();
    void loadBonus();

private:
    using OnMatch = std::function<void(const DraggableShapeNode* target)>;

    void loadTutorialOne();
    void loadTutorialTwo();
    void loadTutorialThree();
    void loadStatic(int side);
    void loadDynamic(int index, const LevelPlan& plan);
    void loadEndlessTimeMode(shapes::Career* career);
    void fadeOutAndRemoveNodes();

    void dealBoard(int side, const SizeRange& sizes, const DragTouchListener::Options& options);
    void layBoard(int side, const std::vector<shapes::Points>& shapes, int targetCount);
    void startPlay(DragTouchListener::Options options);
    void onMatch(const OnMatch& handle);  // its shapes are still on the board

    view::Shapes pickShapes(std::initializer_list<int> indices) const;
    view::Shapes getShapesLeftAfter(const DraggableShapeNode* target) const;
    void showHand(const view::Shapes& shapes);  // from the first target

    void startDrain(ChipBar* bar, const std::function<void(float dt)>& drain);
    void throwChips(ChipBar* bar, const DraggableShapeNode* target, float worth);

    engine::RefPtr<Model> model_;  // null once it is destroyed
    engine::RefPtr<GridLayer> layer_;
    engine::RefPtr<DealersHand> hand_;
    engine::RefVector<engine::Node> nodes_;  // what it has put up beside the board
    int endlessScore_ = 0;
};

}  // namespace yabbel
