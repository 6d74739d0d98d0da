#include "wistomere/controller/GameDisplay.h"

#include "wistomere/Play.h"
#include "wistomere/WTMGameplaySession.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/story/BottomPanel.h"
#include "wistomere/view/story/ProgressBar.h"
#include "wistomere/view/story/SpeechBubble.h"
#include "wistomere/view/story/StoryControls.h"

namespace wistomere {

namespace {

template <class Kind>
Kind* onStage(Kind* node) {
    stage()->addChild(node);
    return node;
}

void backToList() {
    controller().closePuzzle();
    controller().showPuzzleSelectLayer();
}

struct GameDisplay : Display {
    engine::Node* getStage() override { return WTMGameplaySession::getInstance()->getScene(); }

    void showPuzzleSelectLayer() override { controller().showPuzzleSelectLayer(); }
    void addQuestionLayer(Puzzle* puzzle) override { controller().addQuestionLayer(puzzle); }
    void addSolutionLayer(Puzzle* puzzle) override { controller().addSolutionLayer(puzzle); }
    void closePuzzle() override { controller().closePuzzle(); }

    void wipe(std::function<void()> whileCovered) override {
        controller().transitionOutAndCallFunc(nullptr, std::move(whileCovered), 0);
    }

    Bubble* addSpeechBubble() override { return SpeechBubble::createOffScreen(stage()); }
    Controls* addDragHint() override { return onStage(StoryControls::createDragHint()); }

    Controls* addPauseButton(std::function<void()> onClick) override {
        return onStage(StoryControls::createPauseButton(std::move(onClick)));
    }

    Progress* addProgressBar() override { return onStage(ProgressBar::create()); }

    void addMenuButton() override {
        wistomere::addMenuButton(stage(), [] { controller().transitionOutAndCallFunc(nullptr, backToList, 0.5f); });
    }

    common::SlidingPanel* addSolvingPanel(std::function<void()> onUndo, std::function<void()> onHint) override {
        return onStage(BottomPanel::createForSolving(std::move(onUndo), std::move(onHint)));
    }
};

}  // namespace

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace wistomere
