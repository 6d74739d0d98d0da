/*
 * Leads a beginner through the first run by hiding the path and giving it back piece by piece.
 * Passages are caught as the model adds them, and a border keeps the ship on its planet. Three
 * circles open the way to the second planet; four seconds of play after arriving there, the rest
 * appears. A full juice bar ends the lessons and starts a real run. Model events and a per-frame
 * update drive the steps, and finished_ stops any further holding back. It must be started before
 * the restart that lays the path.
 */
#include "vashtel/controller/intro/TutorialManager.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "pelkin/LoadingScene.h"
#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/controller/intro/TouchMoveListener.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"
#include "vashtel/model/walls/WallShredManager.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"

namespace vashtel {

using muvex::Event;
using muvex::EventDispatcher;
using muvex::EventScheduler;

namespace {

constexpr int CIRCLES_TO_FLY = 3;
constexpr const char* HEADLINE = "headline";

void instruct(const char* text) { running::scene()->showMessage(text, "tutorial/touchgestureclock.png", 0); }

// The shared name is how setPaused finds these labels again to hide them.
engine::Label* showHeadline(const std::string& text, float delay) {
    engine::Label* label =
        muvex::labelhelper::newlabel(24, text)->name(HEADLINE)->add(running::scene())->posr({0.5f, 0.85f})->getlabel();
    running::controller()->runTransitionInAnimation(dress::addRim(label), delay);
    return label;
}

// The arrows are a node of their own, and may be null, so they are switched separately.
void showPassage(PlanetPassage* passage, bool visible) {
    passage->setVisible(visible);
    if (engine::Node* arrows = passage->getArrowsNode()) arrows->setVisible(visible);
}

}  // namespace

// No pointer is kept here: the loop that init registers with holds the object until complete takes
// it out again.
void TutorialManager::start() { engine::autoreleased(new TutorialManager)->init(); }

TutorialManager::TutorialManager() = default;

TutorialManager::~TutorialManager() { EventDispatcher::deleteListeners(this); }

void TutorialManager::init() {
    const muvex::ListenAs on{this};
    on(VSHGameplayModel::EVENT_PASSAGE_ADDED, [this](Event* event) {
        if (auto* passage = muvex::senderOf<PlanetPassage>(event); passage && !finished_) handleAddedPassage(passage);
    });
    on(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, [this](Event* event) {
        // The planet may be null if it is no longer on the path; then the event is passed over.
        Planet* planet = running::model()->getPlanetBySequence(numberOf(event));
        if (planet && !finished_) handleEnterPlanet(planet);
    });
    on(VSHGameplayModel::EVENT_GAME_RESTART_BEGIN, [this] { handleRestart(); });
    on(VSHGameplayModel::EVENT_PLANET_REMOVED,
       [this](Event* event) { handleRemovedPlanet(muvex::senderOf<Planet>(event)); });
    on(JuiceBar::EVENT_ON_JUICEBARFULL, [this] { complete(); });
    on(VSHGameplayController::EVENT_GAMEPLAY_PAUSECHANGED, [this](Event* event) { setPaused(flagOf(event)); });

    instruct("Touch down to apply force");
    circleLabel_ = showHeadline("0/3 circles", 0);
    // The side at the start is the one that the first change is measured against.
    shipOnRight_ = getCurrentSide();
    running::loop()->addUpdatable(this, [this](float dt) { update(dt); });  // this also keeps it alive
    touchMoveListener_ = TouchMoveListener::create();
}

// A player who restarts in the middle of the lessons gets the whole way at once.
void TutorialManager::handleRestart() {
    // The first restart only sets begun_, as it belongs to the start of the lessons. Any later
    // one, before they are finished, ends the holding back. Emptying circleLabel_ also stops the
    // counting.
    if (!std::exchange(begun_, true) || finished_) return;
    if (circleLabel_) running::controller()->runTransitionOutAnimation(std::exchange(circleLabel_, nullptr), 0, true);
    revealTheRest();
}

// The lesson waits, and its words make room for those of the pause.
void TutorialManager::setPaused(bool paused) { running::scene()->holdWords(HEADLINE, paused); }

void TutorialManager::reset() { heldPassages_.clear(); }

// Holding starts with the passage that leaves planet 0; while nothing is held, others are let
// through. Planet 0 stays in sight and gets the border. Each later start planet is hidden with its
// passage: 0 to 1 hides only the passage, 1 to 2 hides planet 1 as well.
void TutorialManager::handleAddedPassage(PlanetPassage* passage) {
    Planet* from = passage->getStartPlanet();
    if (heldPassages_.empty() && from->getSequence() != 0) return;
    heldPassages_.pushBack(passage);
    if (from->getSequence() == 0) {
        borderBody_ = from->createPlanetBorder(false);
    } else {
        from->makeInvisible();
    }
    showPassage(passage, false);
}

// A passage is dropped as soon as either of its ends leaves the path, so that it can't be revealed
// later. Going backwards keeps the indices still to be visited right after an erase.
void TutorialManager::handleRemovedPlanet(Planet* planet) {
    for (size_t i = heldPassages_.size(); i-- > 0;) {
        if (heldPassages_[i]->getStartPlanet() == planet || heldPassages_[i]->getEndPlanet() == planet)
            heldPassages_.erase(i);
    }
}

// --- The lessons ---

// A quick player earns the next word while the last is still there, in the same place.
void TutorialManager::praise(const std::string& text, float from, float until) {
    // The old word is removed at the moment the new one comes in. Without a parent it has already
    // left the screen and needs nothing.
    if (lastPraise_ && lastPraise_->getParent())
        muvex::actionhelper::newaction()->sequence()->delay(from)->removeself()->end()->run(lastPraise_);
    lastPraise_ = showHeadline(text, from);
    running::controller()->runTransitionOutAnimation(lastPraise_, until, true);
}

// True to the right of the planet's centre; false to the left, and also when the ship is within no
// planet.
bool TutorialManager::getCurrentSide() {
    const Ship* ship = running::model()->getShip();
    const Planet* planet = running::model()->getClosestPlanet(ship);
    return planet && ship->getPositionX() > planet->getPositionX();
}

// The countdown runs only while the model does, so a pause costs none of the seconds. It rests at
// 0 until handleEnterPlanet sets it, and fires once, when it falls to 0 or below.
void TutorialManager::update(float dt) {
    countCircles();
    if (finished_ || untilTheRest_ <= 0 || !running::model()->isRunning()) return;
    untilTheRest_ -= dt;
    if (untilTheRest_ > 0) return;
    revealTheRest();
    instruct("Keep it up!");
}

// Each crossing of the vertical line through the planet's centre counts as half a circle,
// whichever way the ship flies.
void TutorialManager::countCircles() {
    if (!circleLabel_ || getCurrentSide() == shipOnRight_) return;
    shipOnRight_ = !shipOnRight_;
    ++sideChanges_;
    updateCircleCountLabel();
}

// Whole division shows only full circles: 1 change reads 0/3, 2 read 1/3, 5 still 2/3, and the 6th
// ends the lesson.
void TutorialManager::updateCircleCountLabel() {
    circleLabel_->setString(std::to_string(sideChanges_ / 2) + "/3 circles");
    if (sideChanges_ < 2 * CIRCLES_TO_FLY) return;

    // The label is emptied in the same step, which keeps countCircles from running on.
    running::controller()->runTransitionOutAnimation(std::exchange(circleLabel_, nullptr), 0, true);
    praise("Great!", 0.5f, 4);  // when the count has made room
    VSHCollisionWorld::destroyWall(borderBody_);
    // Only the first passage, from planet 0 to 1, is opened; the others stay held until
    // revealTheRest.
    if (!heldPassages_.empty()) {
        makePassageVisible(heldPassages_.front());
        heldPassages_.erase(0);
    }
    instruct("Advance to the next circle");
}

// Only the second planet, sequence 1, is a step of the lessons. A new border holds the ship there
// until the countdown set here has run out.
void TutorialManager::handleEnterPlanet(Planet* planet) {
    if (planet->getSequence() != 1) return;
    praise("Awesome!", 3, 7);
    VSHCollisionWorld::destroyWall(borderBody_);
    borderBody_ = planet->createPlanetBorder(false);
    untilTheRest_ = 4;
}

void TutorialManager::revealTheRest() {
    VSHCollisionWorld::destroyWall(borderBody_);
    for (PlanetPassage* passage : heldPassages_) makePassageVisible(passage);
    reset();
    // From here on, passages that the model adds are left visible.
    finished_ = true;
}

// Stops at the first planet beyond the level's last one. With a last planet of 10, the passage
// from 10 to 11 shows planet 10, then returns, and the passage itself stays hidden.
void TutorialManager::makePassageVisible(PlanetPassage* passage) {
    for (Planet* planet : {passage->getStartPlanet(), passage->getEndPlanet()}) {
        if (planet->getSequence() > running::scene()->getJuiceBar()->getMaxSequence()) return;
        planet->makeVisible();
    }
    showPassage(passage, true);
}

void TutorialManager::complete() {
    // Flushed at once, so that the tutorial counts as done even if the game is closed before the
    // real run begins.
    muvex::persistencehelper::key(Key::TutorialIntro)->setbool(true)->flush();
    praise("Good job!", 0, 1);
    running::model()->getWallShredManager()->forgoReward();  // the next run would start under its panel
    // Captures nothing, because the manager may be gone by the time this runs, more than two
    // seconds later.
    const auto playForReal = [] {
        running::controller()->restartGame();
        running::controller()->setGamePaused(false);
        running::scene()->setUiElementsHidden(false);
    };
    EventScheduler::scheduleFunction(
        [playForReal] { pelkin::LoadingScene::transitionOutAndCallFunc(nullptr, playForReal); }, 2);
    // The listeners go before the coming restart, which would otherwise reach handleRestart.
    // Leaving the loop comes last, since the loop's hold may be the one that keeps this object
    // alive.
    EventDispatcher::deleteListeners(this);
    running::loop()->removeUpdatable(this);
}

}  // namespace vashtel
