/*
 * Runs the open puzzle from loading to unloading. play stores and initialises it, then listen
 * hangs a node on the stage that carries the frame clock and the touch listener. Story time moves
 * in one of three ways: onFrame plays or coasts, onTouchMoved follows the finger, and
 * rewindTimelineTo runs an action; a held finger or a running wind keeps onFrame out. Closing goes
 * through the display to the controller, which clears the stage and then calls unloadPuzzle here.
 */
#include "wistomere/model/WTMGameplayModel.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/InputListener.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/puzzles/ArabSonsPuzzle.h"
#include "wistomere/model/puzzles/BlindPhysicistPuzzle.h"
#include "wistomere/model/puzzles/CliffHangerPuzzle.h"
#include "wistomere/model/puzzles/DrinkBarPuzzle.h"
#include "wistomere/model/puzzles/TrickyKingPuzzle.h"
#include "wistomere/model/puzzles/TwoGatesCavePuzzle.h"

#include <cmath>

namespace wistomere {

namespace {

using common::modal::NotificationManager;

// Dragging 50 points to the left gives -50 * -0.01, so the story moves half a second forward.
constexpr float SECONDS_PER_POINT = -0.01f;  // to the left is forward
constexpr float COASTING = 0.92f;            // what is left of a fling after a frame
constexpr float ENOUGH_PRACTICE = 10;        // seconds dragged, after which the hint goes for good
constexpr int WINDING = 1;                   // the tag of its action

template <typename Kind>
Puzzle* makePuzzle() {
    return engine::autoreleased(new Kind);
}

// The position decides the puzzle's number, counted from 1, so reordering the entries renumbers
// the puzzles.
constexpr Puzzle* (*PUZZLES[AppSession::PUZZLE_COUNT])() = {
    makePuzzle<ArabSonsPuzzle>,    makePuzzle<TwoGatesCavePuzzle>, makePuzzle<DrinkBarPuzzle>,
    makePuzzle<CliffHangerPuzzle>, makePuzzle<TrickyKingPuzzle>,   makePuzzle<BlindPhysicistPuzzle>,
};

// The mode and number are set before anyone calls init, which is left to the caller.
Puzzle* newPuzzle(int number, Puzzle::Mode mode) {
    if (number < 1 || number > AppSession::PUZZLE_COUNT) return nullptr;
    Puzzle* puzzle = PUZZLES[number - 1]();
    puzzle->setMode(mode);
    puzzle->setPuzzleIndex(number);
    return puzzle;
}

}  // namespace

void WTMGameplayModel::bootstrap() {
    movieModeEnabled_ = persistencehelper::key(AppSession::MOVIE_MODE_ENABLED)->getbool();
    dragHintEnabled_ = persistencehelper::key(AppSession::TUTORIAL_ENABLED)->getbool();
    notifications_ =
        NotificationManager::create({.gap = 5, .look = {.face = 0xE6E7E8, .text = {0, 0, 0}, .iconMaxHeight = 0.8f}});
    notifications_->registerNotification(
        "thank-you", nullptr, [](common::modal::NotificationRequest* request, Node* node) {
            NotificationManager::createButton(request, node, "checkmarkIcon.png", {0x2B, 0xB6, 0x73},
                                              request->getMessage());
        });
    effects_ = common::EffectManager::create();
    display().showPuzzleSelectLayer();
}

void WTMGameplayModel::sayThankYou() {
    notifications_->show(notifications_->createRequest("thank-you", 2, stringhelper::get("ui", "thank-you"), stage()));
}

// --- The open puzzle ---

Puzzle* WTMGameplayModel::createPuzzle(int number, Puzzle::Mode mode) {
    // The puzzle is only made and initialised; it doesn't become the open one, and no clock or
    // listener is started.
    Puzzle* puzzle = newPuzzle(number, mode);
    return puzzle && puzzle->init() ? puzzle : nullptr;
}

bool WTMGameplayModel::loadPuzzle(int number, Puzzle::Mode mode) { return play(newPuzzle(number, mode)); }

bool WTMGameplayModel::play(Puzzle* puzzle) {
    if (!Assertion::make(!puzzle_)) display().closePuzzle();
    touchPaused_ = timelinePaused_ = false;
    // It is stored before init, so code that runs during init can already find it through
    // getPuzzle. If init fails, closing releases it again.
    puzzle_ = puzzle;
    if (!puzzle || !puzzle->init()) {
        display().closePuzzle();
        display().showPuzzleSelectLayer();
        return false;
    }
    listen();
    return true;
}

void WTMGameplayModel::unloadPuzzle() {
    if (puzzle_) engine::keepForFrame(puzzle_.get());  // it may be the caller
    puzzle_.reset();
    hooks_.reset();
    controls_.reset();
    touch_.reset();
    velocity_ = 0;
    touchPaused_ = false;
    audioDubEnabled_ = true;  // also when the hint's tour was left half-way
}

void WTMGameplayModel::showSolution(bool direct) {
    const auto answer = [this, direct] {
        // The wipe takes time, and the puzzle may have been closed before the cover calls this.
        if (!puzzle_) return;
        if (direct || !puzzle_->isModeSupported(Puzzle::Mode::Solution)) return display().addSolutionLayer(puzzle_);
        const int number = puzzle_->getPuzzleIndex();
        puzzle_->removePuzzleFromScene();
        loadPuzzle(number, Puzzle::Mode::Solution);
    };
    display().wipe(answer, 0.8f);
}

// --- Winding ---

void WTMGameplayModel::rewindTimelineTo(float time, float duration, std::function<void()> onArrival) {
    if (!puzzle_) return;
    // A new wind replaces one still running, and the fling is dropped so that the story doesn't
    // coast on after arrival. The hooks node is needed here, so the call has to wait until listen
    // has run.
    hooks_->stopActionByTag(WINDING);
    velocity_ = 0;
    const auto arrive = [this, time, onArrival = std::move(onArrival)] {
        // The exact time is set once more at the end, before the caller's function runs, so that
        // function sees the story at its goal.
        puzzle_->setCurrentTime(time);
        if (onArrival) onArrival();
    };
    if (duration <= 0) return arrive();

    const float from = puzzle_->getTimeline()->getCurrentTime();
    // Winding from 10 to 4 seconds, for example, passes 7 at progress 0.5.
    const auto wind = [this, from, time](float progress) { puzzle_->setCurrentTime(std::lerp(from, time, progress)); };
    actionhelper::newaction()
        ->sequence()
        ->updatefunc(duration, wind)
        ->easesineinout()
        ->func(arrive)
        ->end()
        ->tag(WINDING)
        ->run(hooks_);
}

void WTMGameplayModel::setPuzzleTimelinePaused(bool paused) {
    timelinePaused_ = paused;
    // The flag above is kept even when the controls are left alone, so a story can be paused while
    // touch is blocked.
    if (!controls_ || touchPaused_) return;
    controls_->showPaused(paused);
    if (!paused) controls_->leave(0);
}

// Only the finger is shut out here; onFrame goes on playing the story unless the timeline is
// paused as well. A finger already down is let go and its speed cleared, so nothing coasts on.
void WTMGameplayModel::setTouchPaused(bool paused) {
    touchPaused_ = paused;
    if (!paused) return;
    velocity_ = 0;
    if (touch_) liftFinger();
    if (controls_) controls_->leave(0);
}

Vec2 WTMGameplayModel::getTouchDelta() const {
    return touch_ ? touch_->getLocation() - touch_->getStartLocation() : Vec2();
}

void WTMGameplayModel::listen() {
    // As a child of the stage this node is removed when the puzzle closes, and the clock and
    // listener go with it.
    hooks_ = nodehelper::set(Node::create())->name("puzzle")->zorder(1000)->add(stage())->get();
    hooks_->schedule("play", [this](float dt) { onFrame(dt); });
    // Behind all screens, which close before the story is paused.
    Node* back = nodehelper::set(Node::create())->name("backKey")->add(stage())->get();
    // The comma runs pauseStory first and then returns the flag, so the answer tells whether the
    // story is paused after the attempt.
    muvex::backkey::pauses(back, [this] { return pauseStory(), timelinePaused_; });

    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [this](engine::Touch* touch, engine::Event*) { return onTouchBegan(touch); };
    listener->onTouchMoved = [this](engine::Touch* touch, engine::Event*) { onTouchMoved(touch); };
    listener->onTouchEnded = [this](engine::Touch* touch, engine::Event*) {
        if (touch == touch_.get()) liftFinger();
    };
    listener->onTouchCancelled = listener->onTouchEnded;
    engine::InputDispatcher::get().add(listener, hooks_);
}

void WTMGameplayModel::pauseStory() {
    if (touchPaused_ || timelinePaused_ || movieModeEnabled_) return;
    if (touch_) liftFinger();
    // The button has to be there before the pause is set, because that call switches the current
    // controls to their paused look. A drag hint still on show is replaced.
    showPauseButton();
    setPuzzleTimelinePaused(true);
}

void WTMGameplayModel::showPauseButton() {
    if (controls_) controls_->removeFromParent();
    controls_ = display().addPauseButton([this] {
        if (!touchPaused_) setPuzzleTimelinePaused(!timelinePaused_);  // a page or the gorge may have come meanwhile
    });
}

bool WTMGameplayModel::onTouchBegan(engine::Touch* touch) {
    // One finger at a time: a second one is refused while the first is held.
    if (touchPaused_ || touch_) return false;
    touch_ = touch;
    if (dragHintEnabled_ && scrubbedDistance_ >= ENOUGH_PRACTICE) {
        dragHintEnabled_ = false;
        persistencehelper::key(AppSession::TUTORIAL_ENABLED)->setbool(false)->flush();
        if (controls_ && !timelinePaused_) controls_->removeFromParent();  // paused, they are the button already
    }
    // Controls that have sunk remove themselves from the stage, but the reference here still keeps
    // them alive. A missing parent therefore means that new ones are needed.
    if (!controls_ || !controls_->getParent()) {
        if (dragHintEnabled_) {
            controls_ = display().addDragHint();
        } else {
            showPauseButton();
        }
    }
    controls_->rise();
    puzzle_->setProgressBarVisible(true);
    return true;
}

void WTMGameplayModel::onTouchMoved(engine::Touch* touch) {
    if (touch != touch_.get()) return;
    // The last movement's speed is kept for coasting after the finger lifts. Practice counts both
    // directions, so 1000 points dragged to and fro make the 10 seconds that retire the hint.
    velocity_ = touch->getDelta().x * SECONDS_PER_POINT;
    scrubbedDistance_ += std::abs(velocity_);
    puzzle_->advanceTimeline(velocity_, false);
}

void WTMGameplayModel::liftFinger() {
    touch_.reset();
    // While paused the button stays, since it is what resumes the story.
    if (controls_ && !timelinePaused_) controls_->leave(1.5f);
    puzzle_->setProgressBarVisible(false);
}

void WTMGameplayModel::onFrame(float dt) {
    if (timelinePaused_ || touch_) return;
    if (hooks_->getActionByTag(WINDING)) return;
    velocity_ *= COASTING;
    // Coasting ends once it is slower than half the normal pace. At 0.016 seconds a frame the
    // limit is 0.008, so a fling of 0.1 lasts about 30 frames; then the story plays forward by dt
    // again, also after a backward fling.
    if (std::abs(velocity_) < std::abs(dt) / 2) velocity_ = 0;
    puzzle_->advanceTimeline(velocity_ == 0 ? dt : velocity_, false);
}

}  // namespace wistomere
