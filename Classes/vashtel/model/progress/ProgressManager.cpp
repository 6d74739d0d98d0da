/*
 * Listens to the events of a run and answers them with points, hints, obstacles and the crown. A
 * restart clears the current planet, lays out the planets and then sets planet 0; from there on
 * each new sequence goes through reachPlanet, which leaves the old planet, enters the new one,
 * moves the hints on and awards points. The loss of the ship notes where the crown shall wait, and
 * a full level clears that note. The hints depend on tutorialPhase_, which reset sets and
 * closeHints clears, and on keys in the store that say what has been learnt.
 */
#include "vashtel/model/progress/ProgressManager.h"

#include "engine/base/Random.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/attachments/PlanetEnergyAttachement.h"
#include "vashtel/model/pickups/Crown.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/ship/GravityShip.h"

namespace vashtel {

using muvex::Event;
using muvex::EventDispatcher;
using muvex::persistencehelper;

namespace {

// The level at which each kind of obstacle first comes, in the order of ObstacleType.
constexpr int OBSTACLE_LEVELS[] = {5, 10, 15, 25, 35, 50};
constexpr int POINTS_FOR_A_PLANET = 10;

void markAsLearnt(int key) { persistencehelper::key(key)->setbool(true)->flush(); }

bool isTimedMode() { return running::model()->getGameMode() == GameMode::Timed; }

}  // namespace

ProgressManager* ProgressManager::create() {
    auto* manager = engine::autoreleased(new ProgressManager);
    manager->init();
    return manager;
}

ProgressManager::ProgressManager() = default;

// The listeners capture this, so they must go before the object does.
ProgressManager::~ProgressManager() { EventDispatcher::deleteListeners(this); }

// Between the two restart events currentPlanet_ is null, and the handler for added planets uses
// that to tell the first layout from planets that come during play.
void ProgressManager::init() {
    const muvex::ListenAs on{this};
    on(VSHGameplayModel::EVENT_GAME_RESTART_BEGIN, [this] {
        currentPlanet_ = nullptr;
        unlockObstacle();
    });
    on(VSHGameplayModel::EVENT_GAME_RESTART_END, [this] { currentPlanet_ = running::model()->getPlanetBySequence(0); });
    on(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, [this](Event* event) { reachPlanet(numberOf(event)); });
    on(Ship::EVENT_SHIP_DESTROYED, [this] { dropCrown(); });
    on(display().levelFullEvent(), [this] { winLevel(); });
    on(display().gameEndedEvent(), [this](Event* event) {
        if (flagOf(event) && tutorialPhase_) closeHints();
    });
    // The crown may be placed during the layout of a restart too; only the hint has to wait. The
    // first planet added after that counts as proof that the double touch has been learnt.
    on(VSHGameplayModel::EVENT_PLANET_ADDED, [this](Event* event) {
        if (auto* planet = muvex::senderOf<Planet>(event)) placeCrown(planet);
        // The planets that a restart lays out don't count: the hint would be gone before anybody saw it.
        if (pendingTutorialKey_ != Key::TutorialDoubleTouch || !currentPlanet_) return;
        markAsLearnt(Key::TutorialDoubleTouch);
        closeHints();
    });
    crown_ = Crown::create();
}

// A first hint is chosen only if tutorialPhase_ was still false, so a reset in the middle of the
// phase doesn't choose again.
void ProgressManager::reset(bool hadEnded) {
    if (hadEnded) crown_->reset();
    if (!std::exchange(tutorialPhase_, true)) {
        if (!isTimedMode()) {
            // In a timed game the clocks come first; the double touch is offered only once that
            // hint has been learnt and easy advance is enabled.
            setTutorialHoldDownShown();
        } else if (!setTutorialCollectClocks() && persistencehelper::key(Key::EasyAdvanceEnabled)->getbool()) {
            setTutorialDoubleTouch();
        }
    }
    // Comes after the hints, and stays until reachPlanet hides it at the next planet.
    if (display().levelIndex() == 1) display().showMessage("You're going great! Keep going!", "emojiLaugh.png");
}

int ProgressManager::getCurrentSequence() const { return currentPlanet_ ? currentPlanet_->getSequence() : 0; }

void ProgressManager::addScore(int points) { display().addScoreEffect(points); }

// --- Planets and levels ---

void ProgressManager::reachPlanet(int sequence) {
    VSHGameplayModel* model = running::model();
    // currentPlanet_ still names the old planet during exitPlanet and already names the new one
    // during enterPlanet. Either may be null, so both calls are guarded.
    if (currentPlanet_) model->exitPlanet(currentPlanet_);
    if (display().levelIndex() == 1) display().hideMessage();
    Planet* left = std::exchange(currentPlanet_, model->getPlanetBySequence(sequence));
    if (currentPlanet_) model->enterPlanet(currentPlanet_);

    muvex::audiohelper::play("audio/advancecircle.mp3", false, true)->volume(0.25f);
    display().rotateGradient(1);
    // The crown is picked up by reaching its planet, wherever on that planet it lies. It must be
    // in the view and not yet be following.
    if (sequence == crown_->getPlanetSequence() && crown_->hasParent() && !crown_->isFollowing())
        crown_->follow(running::ship());
    if (tutorialPhase_) stepHints(sequence);
    awardPoints(left);
}

void ProgressManager::awardPoints(Planet* left) {
    const GameMode mode = running::model()->getGameMode();
    // A timed game gives no points for planets.
    if (mode == GameMode::Timed || !muvex::Assertion::make(VSHGameplayModel::getGameModePrice(mode) >= 0)) return;
    addScore(POINTS_FOR_A_PLANET);
    // In this mode each energy attachment still on the planet left behind adds as much again: two
    // of them make 10 + 20 = 30 points. The first planet of a run has no predecessor and gives the
    // plain 10.
    if (mode != GameMode::Feed || !left) return;
    for (PlanetAttachement* attachment : left->getPlanetAttachements()) {
        if (dynamic_cast<PlanetEnergyAttachement*>(attachment)) addScore(POINTS_FOR_A_PLANET);
    }
}

void ProgressManager::winLevel() {
    // The news comes a frame late. A ship that was lost meanwhile can't come to rest on the wheel: its game is over.
    if (running::ship()->isDestroyed()) return;
    // The planet closes round the ship now; one that has only grazed the rim would be shut out.
    if (currentPlanet_) running::ship()->moveWithin(currentPlanet_);
    // Shown in the tutorial phase as well, whereas the level number and the crown's place change
    // only outside it.
    display().showLevelAdvance();
    if (tutorialPhase_) return;
    display().advanceLevelIndex();
    // The place belonged to the level just won. With 0, placeCrown does nothing until a ship is
    // lost in the new one.
    crownSequence_ = 0;
}

// Only an exact match unlocks: level 15 is the third entry and gives index 2, level 16 gives
// nothing. The position in the table is cast to ObstacleType, so the two orders must agree.
void ProgressManager::unlockObstacle() {
    const auto* found = std::ranges::find(OBSTACLE_LEVELS, display().levelIndex());
    if (found == std::end(OBSTACLE_LEVELS)) return;
    const int index = static_cast<int>(found - OBSTACLE_LEVELS);
    // Restarts at the same level don't show the tutorial again. This is remembered in memory only,
    // so a new manager shows it once more.
    if (std::exchange(lastObstacleTutorial_, index) == index) return;
    persistencehelper::key(Key::ColliderObstaclesEnabled)->setbool(true);
    persistencehelper::key(Key::HighestAvailableObstacleIndex)->setint(index)->flush();
    display().showObstacleTutorial(static_cast<ObstacleType>(index));
}

// --- The crown ---

void ProgressManager::placeCrown(Planet* planet) {
    // Waits for the one planet on which the best attempt ended, and leaves a crown alone that is
    // in the view already.
    if (crownSequence_ <= 0 || crownSequence_ != planet->getSequence() || crown_->hasParent()) return;
    // The crown lies between core and rim: with radii of 30 and 100 it is 30 to 100 away from the
    // centre, in any direction.
    const float radius = engine::uniformFloat(planet->getCoreRadius(), planet->getRadius());
    const float angle = engine::uniformFloat(0, 2 * PI);
    crown_->hook().pos(planet->getPosition() + engine::Vec2::forAngle(angle) * radius).zOrder(1000).view().updatable();
    // reachPlanet compares against this number to let the crown follow.
    crown_->setPlanetSequence(planet->getSequence());
}

void ProgressManager::dropCrown() {
    if (crown_->isFollowing() && crown_->hasParent())
        crown_->unfollow(running::model()->getClosestPlanet(running::ship()));
    // The mark only rises within a level: after losses at 12 and then 7 it stays 12. A loss on
    // planet 0 leaves it at 0, which means no crown.
    crownSequence_ = std::max(crownSequence_, getCurrentSequence());
}

// --- Hints ---

bool ProgressManager::setTutorialHoldDownShown() {
    return showHint(Key::TutorialHoldDown, "Hold finger down to apply force", "tutorial/touchgesture.png");
}

bool ProgressManager::setTutorialTimeItRightShown() {
    return showHint(Key::TutorialReleaseAtRightTime, "Release at the right time to advance",
                    "tutorial/touchgestureclock.png");
}

bool ProgressManager::setTutorialCollectClocks() {
    return showHint(Key::TutorialCollectToStayAlive, "Touch down to apply force", "tutorial/touchgestureclock.png");
}

bool ProgressManager::setTutorialDoubleTouch() {
    return showHint(Key::TutorialDoubleTouch, "Touch two fingers for auto pilot", "tutorial/touchgestureclock.png");
}

// Showing a hint doesn't mark it as learnt, so it comes back in later runs until another method
// marks it. For a learnt one, nothing changes and the result is false.
bool ProgressManager::showHint(int key, const char* text, const char* image) {
    if (persistencehelper::key(key)->getbool()) return false;
    display().showMessage(text, image);
    pendingTutorialKey_ = key;
    return true;
}

// A hint counts as learnt only if a message is still shown when its planet is reached: planet 4 in
// a timed game, otherwise 2 for holding down and 5 for the release. The second hint is offered at
// planet 2 even if the first wasn't on the screen.
void ProgressManager::stepHints(int sequence) {
    const bool shown = display().isMessageShown();
    if (isTimedMode()) {
        if (sequence != 4 || !shown) return;
        markAsLearnt(Key::TutorialCollectToStayAlive);
        display().hideMessage();
    } else if (sequence == 2) {
        if (shown) markAsLearnt(Key::TutorialHoldDown);
        setTutorialTimeItRightShown();
    } else if (sequence == 5 && shown && pendingTutorialKey_ != Key::TutorialDoubleTouch) {
        markAsLearnt(Key::TutorialReleaseAtRightTime);
        display().hideMessage();
    }
}

// Clearing the phase lets the next reset choose a hint again.
void ProgressManager::closeHints() {
    display().hideMessage();
    pendingTutorialKey_ = -1;
    tutorialPhase_ = false;
}

}  // namespace vashtel
