// From the reset to the first hop, and what is said at the end.

#include "muvex/utils/jni.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/MultiParallaxViewLayer.h"
#include "wires/model/Display.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/path/RecordLabel.h"

#include <box2d/box2d.h>

namespace wires {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::stringhelper;

// Clears away the former run before the next is built. A waiting start goes first, or a tap or the
// return action could still start the old run in the middle of this.
void GameplayModel::prepareRun(LevelType type, bool mayBeChallenged) {
    cancelPendingStart();
    bubbles_.clear();
    player_->reset();
    player_->setVisible(true);
    setWiresEnabled(true);
    display().background()->reset();
    progressRatio_ = 0;
    removeWires();
    destroyGhostSession();

    // Stays 0 without a challenger, and createPathSession() then draws a seed. A challenger's type
    // and seed replace both, so that the player falls through the same world.
    int64_t seed = 0;
    if (auto* challenger = mayBeChallenged && challenges_ ? challenges_->popGameData() : nullptr) {
        type = challenger->levelType;
        seed = challenger->seed;
        createGhostSession(challenger);
    }
    display().startGameSession(type);
    createPathSession(type, seed);
    placePlayerAtStart();
}

void GameplayModel::placePlayerAtStart() {
    player_->setHorizontalDirection(1);
    player_->setBodyPosition(getCurrentPoint());
    player_->getBody()->SetLinearVelocity({0, 0});
    player_->syncPhysicsWithView();
}

Bubbles::Sign GameplayModel::wideSign(const std::string& text, float textHeight) {
    // On a view 400 wide the sign is 280 wide. The text box leaves 0.08 free on the left and the
    // right, and with the default height also above and below.
    return {text, {0.7f * nodehelper::vs.width, 20}, {0.08f, 0.08f, 0.84f, textHeight}};
}

void GameplayModel::awaitStart(const Bubbles::Sign& sign) {
    const Vec2 start = player_->getPosition();
    // Player and challenger each move a fifth of the view's width off the start, in opposite
    // directions: 80 units each on a view 400 wide.
    const Vec2 aside = getCurrentNormal().perpendicular() * (0.2f * nodehelper::vs.width);
    player_->setSyncNodeWithPhysics(false);
    player_->setAnimating(false);
    if (ghost_) {
        player_->setPosition(start - aside);
        placeGhostBeside(aside);
    }
    // The signs stand at the start itself, midway between the two. The challenge text replaces the
    // caller's sign.
    placeBirdInBubble(start, ghost_ ? wideSign(stringhelper::get("ui", "you-been-challenge")) : sign);
    onNextTap([this, start] { leaveBubbles(start); });
}

void GameplayModel::placeGhostBeside(const Vec2& aside) {
    ghost::Bird* ghost = ghost_->getBird();
    ghost->setSyncNodeWithPhysics(false);
    ghost->setPosition(ghost->getPosition() + aside);
    ghost->setHorizontalDirection(-1);
    bubbles_.add(ghost, 50);
    const std::string& name = ghost_->getStateTimeline()->user;
    if (!name.empty()) bubbles_.raiseNameTag(name, ghost->getPosition(), getCurrentNormal());
}

void GameplayModel::placeBirdInBubble(const Vec2& signsAt, const Bubbles::Sign& sign, const Bubbles::Sign& second) {
    bubbles_.add(player_, running::settings().player.bubbleZOrder);
    bubbles_.raise(sign, signsAt, getCurrentNormal(), 55);
    // The second sign stands 45 units beyond the first and is left out when it has no text.
    if (!second.text.empty()) bubbles_.raise(second, signsAt, getCurrentNormal(), 100);
}

// Unlike startRun(), the tap here only lets the player go again; level and ghost aren't started
// anew.
void GameplayModel::holdUntilTap(const Bubbles::Sign& sign) {
    placeBirdInBubble(player_->getPosition(), sign);
    player_->setSyncNodeWithPhysics(false);
    pathSession_->destroyStateWriter();  // a ghost couldn't do this
    onNextTap([this] {
        popBubbles();
        player_->setSyncNodeWithPhysics(true);
    });
}

// The tap goes on to the listener that makes the player hop.
void GameplayModel::onNextTap(std::function<void()> then) {
    cancelPendingStart();
    startListener_ = engine::TouchListener::create();
    startListener_->onTouchBegan = [this, then = std::move(then)](engine::Touch*, engine::Event*) {
        // The running lambda belongs to this listener, and cancelPendingStart() lets go of it.
        // Without this hold, `then` could be destroyed before it is called.
        engine::keepForFrame(startListener_);
        // Must come before then(), which may set off the tagged return action that this would
        // stop.
        cancelPendingStart();
        then();
        return false;
    };
    display().scene()->registerListener(startListener_, player_);
}

void GameplayModel::cancelPendingStart() {
    if (const auto listener = std::exchange(startListener_, nullptr)) display().scene()->unregisterListener(listener);
    // After the tap the start may still be 0.3 seconds away, in the action that leaveBubbles()
    // tags, so dropping the listener alone isn't enough.
    player_->stopActionByTag(RETURN_TAG);
}

void GameplayModel::leaveBubbles(const Vec2& start) {
    popBubbles();
    // Without a ghost the player never left the start, so there is no way back to wait for.
    if (!ghost_) return startRun();
    actionhelper::newaction()->moveto(0.3f, start)->easesinein()->run(ghost_->getBird());
    actionhelper* back = actionhelper::newaction()->sequence()->moveto(0.3f, start)->easesinein();
    // Only the player's action starts the run, once, when both have had the same 0.3 seconds to
    // return.
    back->func([this] { startRun(); })->end()->tag(RETURN_TAG)->run(player_);
}

void GameplayModel::startRun() {
    // The ghost's replay begins last, when both birds follow their physics again and the level has
    // started.
    player_->setSyncNodeWithPhysics(true);
    onRunStarted();
    level_->start();
    if (!ghost_) return;
    ghost_->getBird()->setHorizontalDirection(1);
    ghost_->getBird()->setSyncNodeWithPhysics(true);
    ghost_->startSimulation();
}

void GameplayModel::abandonRun() {
    player_->comeRound();
    // prepareRun() makes the player visible again.
    if (isWaitingInBubble()) player_->setVisible(false);  // until the next run: alone it would hang in the air
    bubbles_.clear();
    // level_ is kept, and destroyPathSession() calls destroy() on it once more, so that has to
    // bear a second call.
    level_->destroy();
}

void GameplayModel::hideRecord() {
    pathSession_->setRecordSequence(0);
    // The word is found by its name beside the player and may not be there. It is faded out, not
    // removed.
    if (engine::Node* word = player_->getParent()->getChildByName(RecordLabel::NAME)) {
        actionhelper::newaction()->fadeout(0.25f)->run(word);
    }
}

void GameplayModel::onIncrementScore(int) { muvex::jni::vibrateFeedback(1); }

void GameplayModel::onGameOver(int score) {
    muvex::jni::vibrateFeedback(3);
    if (!ghost_) return;
    // A tie counts as won: 20 against 20 is no loss, 19 is.
    const bool lost = score < ghost_->getStateTimeline()->score;
    display().showChallengeBanner(stringhelper::get("ui", lost ? "challenge-lost" : "challenge-won"),
                                  lost ? 0xF7561E : 0xFDD001);
}

ghost::StateTimeline* GameplayModel::popTimeline() {
    ghost::StateTimeline* timeline = pathSession_->getStateTimeline();
    if (!timeline) return nullptr;
    // The writer may hold the last reference, so the timeline is kept for this frame before the
    // writer goes. A caller who needs it longer must retain it.
    engine::keepForFrame(timeline);
    pathSession_->destroyStateWriter();
    timeline->trim();
    // Trimming may leave no states, and the caller then gets null, as if nothing had been
    // recorded.
    return timeline->states.empty() ? nullptr : timeline;
}

}  // namespace wires
