#pragma once

#include "engine/scene/Label.h"

#include <functional>
#include <string>

namespace wistomere {

class Puzzle;

// All that the model asks of the view and the controller.
class Display {
public:
    virtual ~Display() = default;

    virtual engine::Node* getStage() = 0;  // holds everything that is shown

    // --- Screens ---

    virtual void showPuzzleSelectLayer() = 0;
    virtual void addQuestionLayer(Puzzle* puzzle) = 0;
    virtual void addSummaryLayer(Puzzle* puzzle) = 0;
    virtual void addSolutionLayer(Puzzle* puzzle) = 0;
    virtual void closePuzzle() = 0;  // and every screen
    virtual void addFeedbackLayer(Puzzle* puzzle) = 0;
    virtual void wipe(std::function<void()> whileCovered, float seconds) = 0;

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

    class SolvingPanel : public engine::Node {
    public:
        virtual void setPanelVisible(bool visible) = 0;
    };

    virtual Bubble* addSpeechBubble() = 0;  // one visible width to the right of its place
    virtual Controls* addDragHint() = 0;
    virtual Controls* addPauseButton(std::function<void()> onClick) = 0;
    virtual Progress* addProgressBar() = 0;
    virtual void addMenuButton() = 0;
    virtual SolvingPanel* addSolvingPanel(std::function<void()> onUndo, std::function<void()> onHint) = 0;  // hidden
    virtual engine::Node* rainPaper() = 0;  // of joy; it ends by itself
};

Display& display();  // which the running model was handed
inline engine::Node* stage() { return display().getStage(); }

}  // namespace wistomere
