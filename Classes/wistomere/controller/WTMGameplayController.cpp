/*
 * Puts the screens on the stage and takes them off again. Each of the four puzzle layers has a
 * holder that show fills and remove empties, while the list and the panels are added without one.
 * Closing a puzzle clears the stage and the holders before the model lets go of the puzzle, and
 * changes between screens can run behind a cover that sweeps in and out.
 */
#include "wistomere/controller/WTMGameplayController.h"

#include "common/model/Languages.h"
#include "common/view/OnStage.h"
#include "engine/scene/Scene.h"
#include "pelkin/Cover.h"
#include "wistomere/controller/Running.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Builders.h"
#include "wistomere/view/WTMGameplayScene.h"
#include "wistomere/view/screens/FeedbackLayer.h"
#include "wistomere/view/screens/HintTour.h"
#include "wistomere/view/screens/PuzzleSelectLayer.h"
#include "wistomere/view/screens/QuestionLayer.h"
#include "wistomere/view/screens/SettingsPanels.h"
#include "wistomere/view/screens/SolutionLayer.h"
#include "wistomere/view/screens/SummaryLayer.h"

namespace wistomere {

namespace {

// isWiping finds the cover in the scene by this name, so both places must use the same one.
constexpr const char* WIPE = "sceneTransition";

}  // namespace

void WTMGameplayController::loadPuzzle(int number, Puzzle::Mode mode) { running::model().loadPuzzle(number, mode); }

void WTMGameplayController::closePuzzle() {
    // This is a copy of the list, since removing a child changes the stage's own list during the
    // loop.
    const auto children = stage()->getChildren();
    for (const auto& child : children) {
        if (child->getName() == WTMGameplayScene::BACKDROP) continue;
        // The call may come from a button inside this very child, which therefore has to outlive
        // the current frame.
        engine::keepForFrame(child.get());
        child->removeFromParent();
    }
    for (auto* holder : {&question_, &solution_, &summary_, &feedback_}) holder->reset();
    running::model().unloadPuzzle();
}

void WTMGameplayController::showPuzzleSelectLayer() { stage()->addChild(PuzzleSelectLayer::create(), 0); }

void WTMGameplayController::returnToList() {
    const auto backToList = [this] {
        closePuzzle();
        showPuzzleSelectLayer();
    };
    transitionOutAndCallFunc(nullptr, backToList, 0.5f);
}

void WTMGameplayController::showSettingsLayer() { rollInSettingsPanel(stage()); }

void WTMGameplayController::showLanguageLayer() { rollInLanguagePanel(stage()); }

void WTMGameplayController::switchLanguage(const std::string& code) {
    // The new texts are loaded before the list is built again, so that its labels are made from
    // them.
    stringhelper::load(code);
    common::Languages::checkFileOf(code);
    persistencehelper::key(AppSession::LANGUAGE)->setstring(code)->flush();
    closePuzzle();
    showPuzzleSelectLayer();
}

void WTMGameplayController::showGuidedHint(int number) {
    closePuzzle();
    // This has to stand between closing and loading: closing switches the dub on again, and the
    // story should find it off from its start.
    running::model().setAudioDubEnabled(false);
    if (running::model().loadPuzzle(number, Puzzle::Mode::Hint)) stage()->addChild(HintTour::create(), 500);
}

Node* WTMGameplayController::addQuestionLayer(Puzzle* puzzle) { return show(question_, QuestionLayer::create(puzzle)); }
Node* WTMGameplayController::addSolutionLayer(Puzzle* puzzle) { return show(solution_, SolutionLayer::create(puzzle)); }
Node* WTMGameplayController::addSummaryLayer(Puzzle* puzzle) { return show(summary_, SummaryLayer::create(puzzle)); }
Node* WTMGameplayController::addFeedbackLayer(Puzzle* puzzle) { return show(feedback_, FeedbackLayer::create(puzzle)); }

Node* WTMGameplayController::show(RefPtr<Node>& holder, Node* layer) {
    stage()->addChild(layer, 5);
    holder = layer;
    return layer;
}

// The holder is emptied first, so a second call during the fade finds nothing to do. An animated
// layer stays on the stage for another quarter of a second, and its input is stopped so that it
// can't be pressed meanwhile.
void WTMGameplayController::remove(RefPtr<Node>& holder, bool animated) {
    const RefPtr<Node> layer = std::exchange(holder, nullptr);
    if (!layer) return;
    engine::keepForFrame(layer.get());
    if (!animated) return layer->removeFromParent();
    common::stopInput(layer);
    nodehelper::set(layer)->cascadeOpacity(true);
    actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(layer);
}

void WTMGameplayController::transitionOutAndCallFunc(Node* node, std::function<void()> function, float duration) {
    auto* cover = pelkin::Cover::create({235, 235, 235}, {1, 0}, duration);
    cover->addToScene(pelkin::Cover::Z_ORDER);
    cover->setName(WIPE);
    // The callback keeps its own reference to the node, which may lose its other owners before the
    // cover has closed. The node goes first, then the function sets up the next screen, and only
    // then does the cover open.
    cover->sweepIn(255, [cover, node = RefPtr<Node>(node), function = std::move(function)] {
        if (node) node->removeFromParent();
        function();
        cover->sweepOut(0);
    });
}

bool WTMGameplayController::isWiping() const {
    const engine::Scene* scene = engine::Director::get().getRunningScene();
    return scene && scene->getChildByName(WIPE);
}

}  // namespace wistomere
