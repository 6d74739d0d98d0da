/*
 * Forwards the model's requests as free functions: screens and wipes to the controller, story
 * pieces to their factories and then onto the stage. Nothing is stored here, and the controller
 * and stage are looked up on each call.
 */
#include "wistomere/model/Upward.h"

#include "wistomere/Play.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/story/BottomPanel.h"
#include "wistomere/view/story/ProgressBar.h"
#include "wistomere/view/story/SpeechBubble.h"
#include "wistomere/view/story/StoryControls.h"

namespace wistomere::upward {

namespace {

template <class Kind>
Kind* onStage(Kind* node) {
    stage()->addChild(node);
    return node;
}

// The order matters: closing empties the stage except for its backdrop, so a list added earlier
// would be removed again.
void backToList() {
    controller().closePuzzle();
    controller().showPuzzleSelectLayer();
}

}  // namespace

void showPuzzleSelectLayer() { controller().showPuzzleSelectLayer(); }
void addQuestionLayer(Puzzle* puzzle) { controller().addQuestionLayer(puzzle); }
void addSolutionLayer(Puzzle* puzzle) { controller().addSolutionLayer(puzzle); }
void closePuzzle() { controller().closePuzzle(); }

void wipe(std::function<void()> whileCovered) {
    // No node is handed over for removal, and the cover gets a duration of 0.
    controller().transitionOutAndCallFunc(nullptr, std::move(whileCovered), 0);
}

Bubble* addSpeechBubble() { return SpeechBubble::createOffScreen(stage()); }
Controls* addDragHint() { return onStage(StoryControls::createDragHint()); }

Controls* addPauseButton(std::function<void()> onClick) {
    return onStage(StoryControls::createPauseButton(std::move(onClick)));
}

Progress* addProgressBar() { return onStage(ProgressBar::create()); }

void addMenuButton() {
    // The list is swapped in by the cover's callback, so the change of screens happens behind it.
    wistomere::addMenuButton(stage(), [] { controller().transitionOutAndCallFunc(nullptr, backToList, 0.5f); });
}

common::SlidingPanel* addSolvingPanel(std::function<void()> onUndo, std::function<void()> onHint) {
    return onStage(BottomPanel::createForSolving(std::move(onUndo), std::move(onHint)));
}

}  // namespace wistomere::upward
