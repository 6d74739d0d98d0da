/*
 * Follows one leading finger and turns its way into steps and drops. onTouchBegan picks the
 * finger, onTouchMoved measures from anchor_ and either steps the set or arms a drop, and
 * onTouchEnded carries out the armed drop and resets the leaning. A second finger waits in next_
 * while a drop is armed and otherwise takes over at once. initHandler() must run before
 * setEnabled(), which needs the touch feedback made there.
 */
#include "quorvel/controller/input/QRVGameplayInputHandler.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/input/RotationHintFeedback.h"
#include "quorvel/controller/input/TouchFeedback.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/character/HandFollowAction.h"

#include <algorithm>
#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::EventDispatcher;
using muvex::nodehelper;

namespace {

constexpr std::int64_t TURNING_MILLIS = 250;  // the finger rests while the board begins to turn
constexpr float DROP_STEPS = 1.5f;
constexpr float TAP_RADIUS = 5;

using running::board;
using running::scene;

Vec2 placeOf(const engine::Touch* touch) { return touch->getLocation() - nodehelper::vo; }

// The lean grows with the root of the distance, against its sign, and stops at 5. Callers pass old
// place minus finger, so a finger 18 units to the right gives -18 and a lean of 3; from 50 units
// on it stays at 5.
float leanFor(float distance) {
    return std::clamp(std::copysign(std::sqrt(std::abs(distance) / 2), -distance), -5.0f, 5.0f);
}

bool isMoreSideways(const Vec2& way) { return std::abs(way.x) > std::abs(way.y); }

}  // namespace

QRVGameplayInputHandler::QRVGameplayInputHandler() = default;

QRVGameplayInputHandler::~QRVGameplayInputHandler() { EventDispatcher::deleteListeners(this); }

void QRVGameplayInputHandler::initHandler() {
    const engine::Size screen = nodehelper::vs;
    const auto sensitivity = static_cast<float>(muvex::persistencehelper::key(AppSession::MoveSensitivity)->getint());
    // More sensitivity means a shorter way for a step: on a screen 270 wide, 0 gives 25 units, 50
    // gives 15 and 100 gives 5. Screens wider than two thirds of their height need a tenth more.
    stepDistance_ = ((100 - sensitivity) * 0.2f + 5) * screen.width / 270;
    if (screen.width / screen.height > 0.6666667f) stepDistance_ *= 1.1f;

    touchFeedback_ = engine::autoreleased(new TouchFeedback);
    touchFeedback_->init();
    rotationHintFeedback_ = engine::autoreleased(new RotationHintFeedback);
    rotationHintFeedback_->init();

    touchListener_ = engine::TouchListener::create();
    touchListener_->onTouchBegan = [this](engine::Touch* touch, engine::Event*) { return onTouchBegan(touch); };
    touchListener_->onTouchMoved = [this](engine::Touch* touch, engine::Event*) { onTouchMoved(touch); };
    touchListener_->onTouchEnded = [this](engine::Touch* touch, engine::Event*) { onTouchEnded(touch); };
    touchListener_->onTouchCancelled = [this](engine::Touch* touch, engine::Event*) {
        if (touching_) onTouchEnded(touch);
    };
    scene()->registerListener(touchListener_, nullptr);

    const auto draw = [this](float dt) {
        if (enabled_) touchFeedback_->update(dt);
    };
    QRVGameplaySession::getInstance()->getLoop()->addUpdatable(this, draw);
    EventDispatcher::registerListener(QrvEvent::ON_BOARD_ROTATION_START, this,
                                      [this](muvex::Event*) { lastRotationStart_ = muvex::TimerUtils::getTimeTick(); });
    // A finger that stays down doesn't steer the next set, in this level or another. One that came down while the last
    // set was still falling is meant for the next.
    const auto letGo = [this](muvex::Event*) {
        if (touching_) onTouchEnded(nullptr);
        // The finger may still be down; without this its next moves would match touch_ and steer
        // again.
        touch_ = nullptr;
    };
    EventDispatcher::registerListener(QrvEvent::ON_LEVEL_UNLOADED, this, letGo);
    EventDispatcher::registerListener(QrvEvent::ON_BLOCKSET_GENERATED, this, [this, letGo](muvex::Event* event) {
        if (steered_) letGo(event);
    });
}

void QRVGameplayInputHandler::destroyHandler() {
    auto* session = QRVGameplaySession::getInstance();  // null when the handler goes with it
    // The swap makes a second call skip the listener, and tells an onTouchEnded that is still
    // under way not to let another finger lead.
    if (const auto listener = std::exchange(touchListener_, nullptr)) {
        engine::keepForFrame(listener);  // it may be the one that is being called
        if (touching_ && session) onTouchEnded(nullptr);
        engine::InputDispatcher::get().remove(listener);
    }
    if (session) session->getLoop()->removeUpdatable(this);
    rotationHintFeedback_ = nullptr;  // or it would still hide the arrows of the next handler
}

void QRVGameplayInputHandler::takeOverFrom(const QRVGameplayInputHandler& old) {
    swipeEnabled_ = old.swipeEnabled_;
    horizontalEnabled_ = old.horizontalEnabled_;
    snapHorizontal_ = old.snapHorizontal_;
}

void QRVGameplayInputHandler::setEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    // The board is fetched at the moment of enabling. Enabling twice returns early, so a new board
    // needs a change from off to on.
    touchFeedback_->setGameBoard(enabled ? board() : nullptr);
}

void QRVGameplayInputHandler::showAnimateDrop(float seconds) { touchFeedback_->showAnimateDrop(seconds); }

bool QRVGameplayInputHandler::onTouchBegan(engine::Touch* touch) {
    if (!enabled_) return false;
    stepped_ = false;
    GameMode* mode = scene()->getCurrentMode();
    // The level may refuse a touch, which then neither leads nor waits.
    if (mode && mode->getLevel() && !mode->getLevel()->reactToTouchInput(placeOf(touch))) return false;

    // Quick thumbs overlap: the first one still lifts for its drop.
    if (touching_ && armed_) {
        next_ = touch;
    } else {
        lead(touch);
    }
    return true;
}

// The finger that came down last.
void QRVGameplayInputHandler::lead(engine::Touch* touch) {
    // The argument may come straight from next_, which onTouchEnded clears, so the touch needs a
    // reference of its own here.
    const engine::RefPtr<engine::Touch> alive(touch);
    if (touching_) onTouchEnded(nullptr);
    touch_ = touch;
    stepped_ = steered_ = turned_ = false;
    scene()->touchActive = touching_ = true;
    // The three places part later: start_ stays for the tap and the board's lean, anchor_ moves
    // with steps and disarmed drops, and lastStep_ moves with sideways steps.
    start_ = anchor_ = lastStep_ = placeOf(touch);
}

QRVGameplayInputHandler::Walls QRVGameplayInputHandler::findWalls() {
    const BlockSet* set = board() ? board()->getCurrentBlockSet() : nullptr;
    if (!set || set->isStopped()) return {};

    // Left and right depend on which way the set falls, so the sideways direction is turned along
    // with it. One block with a gray neighbour is enough for a wall on that side.
    const Vec2 right = BoardMath::rotateTo(set->getDirection(), {1, 0});
    const auto isWall = [](const Vec2& cell) {
        const Block* block = board()->getBlockInRange(cell);
        return block && block->isGray();
    };
    Walls walls;
    for (const Block* block : set->getBlocks()) {
        walls.right |= isWall(block->getGridPosition() + right);
        walls.left |= isWall(block->getGridPosition() - right);
    }
    return walls;
}

void QRVGameplayInputHandler::onTouchMoved(engine::Touch* touch) {
    if (!enabled_ || touch != touch_ || muvex::TimerUtils::getTimeTick() - lastRotationStart_ < TURNING_MILLIS) return;

    const Vec2 finger = placeOf(touch), way = finger - anchor_;
    const Walls walls = findWalls();
    // A wall counts before the snap: with a step of 15 units it takes 7.5 beside a wall, 30 with
    // the snap and 15 otherwise.
    const float distance = stepDistance_ * (walls.any() ? 0.5f : snapHorizontal_ ? 2 : 1);
    // Has to come before the step, which moves anchor_ and lastStep_ to the finger.
    lean(finger);

    const bool sideways = std::abs(way.x) >= std::abs(way.y);
    if (horizontalEnabled_ && !armed_ && sideways && std::abs(way.x) > distance) {
        snapHorizontal_ = turned_ = false;
        step(way.x > 0);
        // The anchor jumps to the finger, so one event makes one step at most: 40 units at a
        // distance of 15 still move the set by one cell, and the rest is dropped.
        lastStep_ = anchor_ = finger;
        const float height = finger.y / nodehelper::vs.height;
        if (smoothedHeight_ == 0) smoothedHeight_ = height;
        // The new height weighs one eleventh: 0.5 followed by 0.28 gives 0.48.
        smoothedHeight_ = height / 11 + smoothedHeight_ * 10 / 11;
    }
    dragUpOrDown(finger, distance, walls);
    // Once the leading finger has come back far enough to disarm its drop, nothing is lost by
    // letting the waiting one lead.
    if (next_ && !armed_) lead(next_);
}

// The board leans after the finger, and the set stretches towards it.
void QRVGameplayInputHandler::lean(const Vec2& finger) {
    Vec2& boardLean = scene()->boardLean;
    Vec2& blockLean = scene()->blockLean;
    blockLean.x = 0;
    const Vec2 fromStart = start_ - finger, fromStep = lastStep_ - finger;
    const bool leansBoard = !armed_ && isMoreSideways(anchor_ - finger) && fromStart.x != 0;
    const bool leansSet = !armed_ && isMoreSideways(fromStep);
    if (leansBoard) boardLean.x = leanFor(fromStart.x);
    if (leansSet) blockLean.x = leanFor(fromStep.x);
    // The board keeps its last lean while the set still leans, and straightens when neither does.
    if (!leansBoard && !leansSet) boardLean.x = 0;
}

void QRVGameplayInputHandler::step(bool right) {
    stepped_ = true;
    // A step during a fast fall doesn't count, so that the finger may go on to steer the next set.
    steered_ |= board() && !board()->isBlockSpeedFalling();
    EventDispatcher::dispatchEvent(right ? QrvEvent::ON_INPUT_MOVE_BLOCK_RIGHT : QrvEvent::ON_INPUT_MOVE_BLOCK_LEFT);
    right ? scene()->onBlockMovedRight(this) : scene()->onBlockMovedLeft(this);
}

void QRVGameplayInputHandler::dragUpOrDown(const Vec2& finger, float stepDistance, const Walls& walls) {
    const float way = finger.y - anchor_.y;
    // The way is cut to whole units: a step distance of 15 puts the limit at 22.5, so 22.9 isn't
    // enough and 23 is.
    if (!swipeEnabled_ || std::trunc(std::abs(way)) <= DROP_STEPS * stepDistance) return disarm(finger);

    // Against a wall that sets bounce off, a swipe goes round the corner, once for each drag.
    if (walls.any() && board()->isWallBounceEnabled()) {
        // An ordinary step sets this flag too, so a finger that has stepped sideways beside the
        // wall neither turns the corner nor arms a drop with this swipe.
        if (stepped_) return;
        // With walls on both sides the right one wins.
        step(walls.right);
        anchor_ = finger;
        armed_ = false;
        turned_ = true;
        return;
    }
    if (turned_) return;

    stepped_ = false;
    armed_ = true;
    touchFeedback_->setDropEnabled(true);
    touchFeedback_->drawDropLine(way);
    // The root softens long drags: 64 units pull the board by 8 and the set by 2.
    const float pull = std::sqrt(std::abs(way));
    scene()->boardLean.y = std::copysign(pull, way);
    scene()->blockLean.y = std::copysign(pull / 4, way);
    if (auto* hand = scene()->getHandFollowAction()) hand->setShaking(pull);
}

void QRVGameplayInputHandler::disarm(const Vec2& finger) {
    // After an armed drop the way starts anew from here, so the pull back doesn't count as a move.
    // Otherwise the anchor stays, so that small movements can add up to a step.
    if (armed_) anchor_ = finger;
    armed_ = false;
    scene()->boardLean.y = scene()->blockLean.y = 0;
    touchFeedback_->setDropEnabled(false);
}

void QRVGameplayInputHandler::onTouchEnded(engine::Touch* touch) {
    if (touch && touch == next_) next_ = nullptr;
    if (touch && touch != touch_) return;
    const auto next = std::exchange(next_, nullptr);
    // Cleared before the drop below, whose events may come back into this class: letGo and
    // destroyHandler then see no touch to end.
    touching_ = scene()->touchActive = false;
    scene()->blockLean = scene()->boardLean = {};
    if (auto* hand = scene()->getHandFollowAction()) hand->setShaking(0);

    if (touch && enabled_) {
        const engine::RefPtr<QRVGameplayInputHandler> alive(this);  // a drop may end the level
        // The radius itself is outside: 3 units across and 4 up make exactly 5, which is no tap.
        const bool tapped = placeOf(touch).distanceSquared(start_) < TAP_RADIUS * TAP_RADIUS;
        const bool playing = scene()->getCurrentMode() && board() && board()->isInputEnabled();
        if (tapped && !playing) EventDispatcher::dispatchEvent(muvex::Event::ON_INPUT_TAP);

        const bool down = touchFeedback_->canDropDown();
        if (board() && (down || touchFeedback_->canDropUp())) {
            snapHorizontal_ = false;
            EventDispatcher::dispatchEvent(down ? QrvEvent::ON_INPUT_DROP_BLOCK_DOWN
                                                : QrvEvent::ON_INPUT_DROP_BLOCK_UP);
            down ? board()->dropDown() : board()->dropUp();
        }
    }
    armed_ = false;
    touchFeedback_->clearNodes();
    // The waiting finger follows a real lift, not a touch that was taken away. The drop may have
    // disabled or destroyed the handler meanwhile, hence the last two checks.
    if (next && touch && enabled_ && touchListener_) lead(next);
}

}  // namespace quorvel
