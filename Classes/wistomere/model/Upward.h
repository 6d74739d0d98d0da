#pragma once

#include "common/view/screens/SlidingPanel.h"
#include "engine/scene/Label.h"

#include <functional>
#include <string>

namespace wistomere {

class Puzzle;
class WTMGameplayModel;

// Of the running game.
engine::Node* stage();  // holds everything that is shown
WTMGameplayModel& model();

// All that the model asks of the view and the controller.
namespace upward {

// --- Screens ---

void showPuzzleSelectLayer();
void addQuestionLayer(Puzzle* puzzle);
void addSolutionLayer(Puzzle* puzzle);
void closePuzzle();  // and every screen
void wipe(std::function<void()> whileCovered);

// --- What lies over a story. Each is put on the stage, and goes when the puzzle is closed. ---

class Bubble : public engine::Node {
public:
    virtual engine::Label* addText(const std::string& text) = 0;  // in two lines at most

    // For a bubble that no timeline moves.
    virtual void say(const std::string& text, float seconds) = 0;  // 0: it stays
    virtual void leave() = 0;
};

class Controls : public engine::Node {
public:
    virtual void rise() = 0;
    virtual void leave(float delay) = 0;  // sinks, and removes itself
    virtual void showPaused(bool paused) = 0;
};

class Progress : public engine::Node {
public:
    virtual void setProgress(float share) = 0;
    virtual void setShown(bool shown) = 0;  // it goes with a delay
};

Bubble* addSpeechBubble();  // one visible width to the right of its place
Controls* addDragHint();
Controls* addPauseButton(std::function<void()> onClick);
Progress* addProgressBar();
void addMenuButton();
common::SlidingPanel* addSolvingPanel(std::function<void()> onUndo, std::function<void()> onHint);  // hidden

}  // namespace upward

}  // namespace wistomere
