/*
 * Counts the seconds in which the player picks nothing up, then asks whether to show the way; the
 * Yes button leads to the level's own solution hint. A level that loads after two or more game
 * overs in sequence skips the question and gets the hint at once. The listeners and the timer are
 * set up in init and share one counter.
 */
#include "quorvel/controller/coaching/ConfusedGameLevelMonitor.h"

#include "engine/base/RefPtr.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/MessageRectangleLayer.h"
#include "quorvel/view/character/CharacterMessageBubble.h"

namespace quorvel {

namespace {

constexpr int PATIENCE = 20;  // seconds
constexpr int DEFEATS = 2;

}  // namespace

void ConfusedGameLevelMonitor::init(QrvGameLevel* level) {
    watch(level);
    on(QrvEvent::ON_LEVEL_LOADED, [this](muvex::Event*) {
        const GameLevelState* state = running::model()->getOrCreateGameLevelState(nullptr, false);
        if (state->getNumberOfGameOversInSequence() >= DEFEATS) showSolutionHint();
    });
    on(QrvEvent::ON_BLOCK_PICKEDUP, [this](muvex::Event*) { seconds_ = 0; });
    every(1, [this](float) { countSecond(); });
}

void ConfusedGameLevelMonitor::countSecond() {
    // The old value is compared, so calls 1 to 20 see 0 to 19 and return, and call 21 gets
    // through. The count goes on under a character's bubble, so the question can follow soon after
    // it.
    if (asked_ || seconds_++ < PATIENCE || running::scene()->getCharacterMessageBubble()->isShown()) return;
    // No box could be made: wait the full time again rather than try each second.
    if (!showConfusionHint()) seconds_ = 0;
}

bool ConfusedGameLevelMonitor::showConfusionHint() {
    auto* box = createBoxDuringPlay("like-a-hint");
    if (!box) return false;
    asked_ = true;
    const engine::RefPtr<ConfusedGameLevelMonitor> alive(this);  // the level may be over by the time of the answer
    box->addButton(ButtonType::No, nullptr);
    box->addButton(ButtonType::Yes, [alive] { alive->showSolutionHint(); });
    box->setMessage(muvex::stringhelper::get("level", "hint"), muvex::stringhelper::get("level", "like-a-hint"));
    box->init();
    level_->rolloutMessageRectangleLayer(box, false, false, false);
    return true;
}

void ConfusedGameLevelMonitor::showSolutionHint() {
    if (level_) level_->showSolutionHint();
}

}  // namespace quorvel
