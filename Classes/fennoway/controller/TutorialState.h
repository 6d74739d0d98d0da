#pragma once

#include "fennoway/view/board/GridLayer.h"
#include "fennoway/view/hud/Notifications.h"
#include "fennoway/view/hud/TutorialHand.h"

namespace fennoway {

// The first game begins on a prepared board: three shifts that the hand shows, each of which clears a row, then one of
// the player's choice, then a swipe down. What is asked for is bright and breathes. From there it is an ordinary game.
class TutorialState {
public:
    struct Voice {
        Notifications* notifications = nullptr;  // outlives the tutorial
        std::function<void()> onLearnt;
    };

    TutorialState(Model* model, GridLayer* layer, Voice voice);  // the board is empty so far
    ~TutorialState();

    void onShapeMoved();
    void onShapeRefused(const view::Shape* shape);
    void fallSilent();     // nothing is asked for any more
    void refreshColors();  // to those of day or night
    bool isOver() const { return step_ > LAST_STEP; }

private:
    static constexpr int LAST_STEP = 4;

    struct Shift {
        engine::RefPtr<view::Shape> shape;
        Points target;
    };

    void askFor(const Shift& shift, const std::string& words);
    void finishShift();
    void teachTheDrop();
    void letThePlayerGo();
    void praise(const std::string& words);
    void say(const std::string& words, float seconds);
    void setAllMovable(bool movable);

    void singleOut(const std::vector<const view::Shape*>& shapes);  // none: all are as bright as ever
    void stitchOutline(const view::Shape* shape, const Points& target);
    engine::ColorRgb getThread(const view::Shape* shape) const;
    void clearOutline();

    Model* model_;
    GridLayer* layer_;
    Voice voice_;
    TutorialHand hand_;
    std::vector<Shift> shifts_;                       // the first steps
    std::vector<engine::RefPtr<view::Shape>> asked_;  // which breathe
    engine::RefVector<engine::Node> outline_;         // of the place where the shape belongs
    int step_ = 0;
};

}  // namespace fennoway
