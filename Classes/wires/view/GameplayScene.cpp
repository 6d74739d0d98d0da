/*
 * Builds the score label with its counting bar and switches touch listeners off and on for a
 * pause. Calls to pause don't add up: one unpause ends them.
 */
#include "wires/view/GameplayScene.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/labelhelper.h"

namespace wires {

void GameplayScene::bootstrap() {
    muvex::GameplayScene::bootstrap();
    engine::Label* label = muvex::labelhelper::newlabel(31, "")->enableShadow()->get();
    scoreLabel_ = muvex::nodehelper::set(label)->name("score")->posr({0.5f, 0.8f})->add(this)->get();
    scoreBar_ = engine::autoreleased(new muvex::CountingScoreBar);
    scoreBar_->init(label);
    scoreBar_->setScore(0);
}

void GameplayScene::onEnter() {
    muvex::GameplayScene::onEnter();
    if (onEntered) onEntered();
}

void GameplayScene::setScoreVisible(bool visible) {
    // There is no label before bootstrap.
    if (scoreLabel_) scoreLabel_->setVisible(visible);
}

// Stopping alone would leave the label at whatever size the bounce had reached.
void GameplayScene::settleScore() { muvex::nodehelper::set(scoreLabel_)->stopallactions()->scale(1); }

void GameplayScene::pauseGameplay() {
    // A repeated pause finds the flag set and leaves the listeners alone.
    if (!std::exchange(paused_, true)) muvex::nodehelper::set(this)->pauselisteners(true);
}

void GameplayScene::unpauseGameplay() {
    if (std::exchange(paused_, false)) muvex::nodehelper::set(this)->unpauselisteners(true);
}

}  // namespace wires
