/*
 * Gives hints to the player in two ways. When a level loads after at least one game over in
 * sequence, hints are enabled and the tutorial counts as done, without a box. showHint instead
 * opens a box that leads to SolvingBox, and success there finishes the tutorial and brings a
 * second box. The callbacks hold a reference to the monitor, since it could otherwise be gone
 * before the player answers.
 */
#include "quorvel/controller/coaching/FirstTimeAutosolveHintGameLevelMonitor.h"

#include "engine/base/RefPtr.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/boxes/SolvingBox.h"

namespace quorvel {

using muvex::stringhelper;

namespace {

constexpr const char* ID = "tutorial-first-time-auto-solve";

HintManager* hints() { return running::model()->getHintManager(); }

}  // namespace

void FirstTimeAutosolveHintGameLevelMonitor::init(QrvGameLevel* level) {
    watch(level);
    on(QrvEvent::ON_LEVEL_LOADED, [](muvex::Event*) {
        if (running::model()->getOrCreateGameLevelState(nullptr, false)->getNumberOfGameOversInSequence() < 1) return;
        hints()->enable();
        hints()->tutorialSucceeded();
    });
}

bool FirstTimeAutosolveHintGameLevelMonitor::showHint() {
    auto* box = createBoxDuringPlay(ID);
    if (!box) return false;
    const engine::RefPtr<FirstTimeAutosolveHintGameLevelMonitor> alive(this);
    box->addButton(ButtonType::HintProgress, nullptr);
    box->addButton(ButtonType::UseHint, [alive] { alive->useHint(); });
    box->setDim(0.1f);
    box->setMessage(stringhelper::get("level", "hint"), stringhelper::get("level", "use-hint-when-stuck"));
    box->init();
    level_->rolloutMessageRectangleLayer(box, false, false, false);
    return true;
}

void FirstTimeAutosolveHintGameLevelMonitor::useHint() {
    const engine::RefPtr<FirstTimeAutosolveHintGameLevelMonitor> alive(this);
    SolvingBox::showForHint([alive](bool solved) {
        if (solved) alive->showHintSucceeded();
    });
}

void FirstTimeAutosolveHintGameLevelMonitor::showHintSucceeded() {
    hints()->tutorialSucceeded();
    // The level can end while the solving box is open. The tutorial counts as done all the same;
    // just the closing box and the praise are dropped.
    if (!level_) return;
    // Both boxes use the same ID, so the first one is hidden before the second is made.
    level_->hideMessageRectangleLayer(ID);
    if (auto* box = level_->createMessageRectangleLayer(ID)) {
        box->addButton(ButtonType::Continue, nullptr);
        box->setDim(0.1f);
        box->setMessage(stringhelper::get("level", "affirmation0"), stringhelper::get("level", "hint-availbility"));
        box->init();
        level_->rolloutMessageRectangleLayer(box, false, true, false);
    }
    QrvGameLevel::showAffirmation();
}

}  // namespace quorvel
