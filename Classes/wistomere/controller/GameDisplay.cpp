/*
 * Implements what the model asks of the view by forwarding it. Screens and wipes go to the running
 * controller, which keeps hold of the layers, while the pieces that lie over a story are created
 * here and put on the stage. The stage is found through the model's display, which is this object,
 * so the session must exist and its model must have been handed the display before anything is
 * added.
 */
#include "wistomere/controller/GameDisplay.h"

#include "wistomere/WTMGameplaySession.h"
#include "wistomere/controller/Running.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/story/PaperRain.h"
#include "wistomere/view/story/ProgressBar.h"
#include "wistomere/view/story/SolvingPanel.h"
#include "wistomere/view/story/SpeechBubble.h"
#include "wistomere/view/story/StoryControls.h"

namespace wistomere {

namespace {

// Returns the node with its own type, so that creating, adding and returning fit in one
// expression.
template <class Kind>
Kind* onStage(Kind* node) {
    stage()->addChild(node);
    return node;
}

struct GameDisplay : Display {
    engine::Node* getStage() override { return WTMGameplaySession::getInstance()->getScene(); }

    void showPuzzleSelectLayer() override { running::controller().showPuzzleSelectLayer(); }
    void addQuestionLayer(Puzzle* puzzle) override { running::controller().addQuestionLayer(puzzle); }
    void addSummaryLayer(Puzzle* puzzle) override { running::controller().addSummaryLayer(puzzle); }
    void addSolutionLayer(Puzzle* puzzle) override { running::controller().addSolutionLayer(puzzle); }
    void closePuzzle() override { running::controller().closePuzzle(); }

    void addFeedbackLayer(Puzzle* puzzle) override { running::controller().addFeedbackLayer(puzzle); }
    void wipe(std::function<void()> whileCovered, float seconds) override {
        // The null says that no node has to be removed under the cover; the callback does all the
        // work.
        running::controller().transitionOutAndCallFunc(nullptr, std::move(whileCovered), seconds);
    }

    Bubble* addSpeechBubble() override { return SpeechBubble::createOffScreen(stage()); }
    Controls* addDragHint() override { return onStage(StoryControls::createDragHint()); }

    Controls* addPauseButton(std::function<void()> onClick) override {
        return onStage(StoryControls::createPauseButton(std::move(onClick)));
    }

    Progress* addProgressBar() override { return onStage(ProgressBar::create()); }

    void addMenuButton() override {
        // The qualified name is needed: inside the struct the plain one would find this method and
        // not the free function.
        wistomere::addMenuButton(stage(), [] { running::controller().returnToList(); });
    }

    SolvingPanel* addSolvingPanel(std::function<void()> onUndo, std::function<void()> onHint) override {
        return onStage(wistomere::SolvingPanel::create(std::move(onUndo), std::move(onHint)));
    }

    engine::Node* rainPaper() override { return wistomere::rainPaper(stage()); }
};

}  // namespace

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace wistomere
