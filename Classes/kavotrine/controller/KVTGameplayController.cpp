/*
 * Equips the model with the view's pictures, supplies the menu and the end layer, and fills that
 * layer when a run is over.
 */
#include "kavotrine/controller/KVTGameplayController.h"

#include "kavotrine/controller/GameDisplay.h"
#include "kavotrine/model/KVTGameplayModel.h"
#include "kavotrine/view/screens/GameOverGameplayLayer.h"
#include "kavotrine/view/screens/MenuGameplayLayer.h"
#include "wires/Session.h"

namespace kavotrine {

void KVTGameplayController::equip(wires::GameplayModel* model) {
    GameplayController::equip(model);
    // The model owns the display from here on, and its player asks for it as early as init.
    static_cast<KVTGameplayModel*>(model)->setDisplay(createDisplay());
}

engine::Node* KVTGameplayController::createMenu(std::function<void()> onPlay) {
    return MenuGameplayLayer::create(std::move(onPlay));
}

wires::GameOverGameplayLayer* KVTGameplayController::createGameOver() {
    return engine::autoreleased(new GameOverGameplayLayer(wires::Session::getInstance()->getScene()->getBanners()));
}

// Equalling the record counts as a new one.
void KVTGameplayController::showOutcome(wires::GameOverGameplayLayer* layer, const Outcome& outcome, bool) {
    // A score of 7 with best 7 and earlier best 5 brings in 7, 5 and true; 4 with best 7 brings in
    // 4, 0 and false, with a hint.
    const bool newRecord = outcome.score == outcome.best && outcome.score != 0;
    layer->showScore(outcome.score, outcome.best, newRecord);
    if (!newRecord) layer->generateNextHint();
    static_cast<GameOverGameplayLayer*>(layer)->bringIn(outcome.score, newRecord ? outcome.earlierBest : 0, newRecord);
}

}  // namespace kavotrine
