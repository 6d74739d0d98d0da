/*
 * Holds the state of a run and keeps its world in step: the endless path with its planets and
 * walls, the ship, race enemies, coins, combo and game mode. bootstrap builds the parts in order
 * and lays the path; afterwards update moves the path along, and the path calls onAdvance, which
 * sets planets and joins them by passages. restartGame either keeps an unused path or replaces its
 * planets. Other parts follow through events and are reached upwards through display(). shutDown
 * takes things apart before the members go.
 */
#include "vashtel/model/VSHGameplayModel.h"

#include "engine/base/Dictionary.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/core/vars/Generator.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/path/Path.h"
#include "muvex/model/path/PathPoint.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/characters/charactershelper.h"
#include "vashtel/model/juice/JuiceMeter.h"
#include "vashtel/model/monsters/SpawnManager.h"
#include "vashtel/model/obstacles/Bullet.h"
#include "vashtel/model/obstacles/Collider.h"
#include "vashtel/model/obstacles/ElectricityObstacle.h"
#include "vashtel/model/obstacles/MonsterObstacle.h"
#include "vashtel/model/obstacles/Obstacle.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/obstacles/OrbitingSpikeBall.h"
#include "vashtel/model/obstacles/ShuffleSpikesObstacle.h"
#include "vashtel/model/orbits/Satellite.h"
#include "vashtel/model/pickups/Clock.h"
#include "vashtel/model/pickups/Crown.h"
#include "vashtel/model/pickups/Star.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/powerups/ShipPowerup.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/progress/ProgressManager.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/race/EnemyShip.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/model/walls/CollisionPathManager.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"
#include "vashtel/model/walls/WallShredManager.h"

namespace vashtel {

using engine::Vec2;
using muvex::EventDispatcher;

namespace {

constexpr Vec2 OFF_STAGE(-3000, 0);  // where ships wait for their first run
constexpr int SHIP_Z = 13;
// Each run starts further down the path. Beyond this many units, floats get too coarse for smooth walls.
constexpr float FARTHEST_START = 50000;

// One row for each mode: its price, its chance of a boost and the keys under which its results are
// stored.
struct ModeRow {
    int price;
    int boostOneIn;  // passages; 0: none
    int enabled, bestScore, timesPlayed, circlesPassed, bestCombo, tutorialShown;
};

// In the order of GameMode.
constexpr ModeRow MODE_ROWS[] = {
    {0, 0, Key::MissionEnabled, Key::MissionBestScore, Key::MissionTimesPlayed, Key::MissionCirclesPassed,
     Key::MissionBestCombo, Key::TutorialMissionShown},
    {750, 0, Key::GravityEnabled, Key::GravityBestScore, Key::GravityTimesPlayed, Key::GravityCirclesPassed,
     Key::GravityBestCombo, Key::TutorialGravityShown},
    {0, 0, Key::FeedEnabled, Key::FeedBestScore, Key::FeedTimesPlayed, Key::FeedCirclesPassed, Key::FeedBestCombo,
     Key::TutorialFeedShown},
    {0, 0, Key::ShuffleEnabled, Key::ShuffleBestScore, Key::ShuffleTimesPlayed, Key::ShuffleCirclesPassed,
     Key::ShuffleBestCombo, Key::TutorialShuffleShown},
    {1000, 3, Key::TimedEnabled, Key::TimedBestScore, Key::TimedTimesPlayed, Key::TimedCirclesPassed,
     Key::TimedBestCombo, Key::TutorialTimedShown},
    {500, 5, Key::RaceEnabled, Key::RaceBestScore, Key::RaceTimesPlayed, Key::RaceCirclesPassed, Key::RaceBestCombo,
     Key::TutorialRaceShown},
};

// The enum's number is the row, and the member pointer picks the column: Timed is 4, so its price
// is 1000 and its boostOneIn 3. A number outside the table gives -1; a negative one becomes huge
// as size_t and is caught by the same test.
int ofMode(GameMode mode, int ModeRow::*column) {
    const auto row = static_cast<size_t>(mode);
    return row < std::size(MODE_ROWS) ? MODE_ROWS[row].*column : -1;
}

// The key is returned even when the assertion fails, which is why callers test it again for -1.
int checkedKey(int key) {
    muvex::Assertion::make(key >= 0, "there is no such mode");
    return key;
}

}  // namespace

// This event carries a boxed number. The planet events carry the planet, the passage event its
// passage, and the two restart events have no sender.
int VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE = EventDispatcher::registerEventName();
int VSHGameplayModel::EVENT_PLANET_ADDED = EventDispatcher::registerEventName();
int VSHGameplayModel::EVENT_PLANET_REMOVED = EventDispatcher::registerEventName();
int VSHGameplayModel::EVENT_PASSAGE_ADDED = EventDispatcher::registerEventName();
int VSHGameplayModel::EVENT_GAME_RESTART_BEGIN = EventDispatcher::registerEventName();
int VSHGameplayModel::EVENT_GAME_RESTART_END = EventDispatcher::registerEventName();
int VSHGameplayModel::EVENT_PALETTE_CHANGED = EventDispatcher::registerEventName();

VSHGameplayModel* VSHGameplayModel::instance = nullptr;

// Needs a living model, since the display is looked up through the instance each time.
Display& display() { return VSHGameplayModel::getInstance()->getDisplay(); }

VSHGameplayModel* VSHGameplayModel::create() { return engine::autoreleased(new VSHGameplayModel); }

// Set at once, so that the parts built in bootstrap can already find the model.
VSHGameplayModel::VSHGameplayModel() { instance = this; }

VSHGameplayModel::~VSHGameplayModel() {
    shutDown();
    // A newer model may have taken the place already; then its pointer must stay.
    if (instance == this) instance = nullptr;
}

// --- From the first frame to the last ---

void VSHGameplayModel::bootstrap() {
    running::physics()->registerCategories();
    // Each static id gets its own number. This is done before the caches, the ship and the path
    // are made, so that whatever they build finds its type registered.
    for (int* type :
         {&Star::CollisionType, &Collider::CollisionType, &Ship::CollisionType, &EnemyShip::CollisionType,
          &Planet::CollisionType, &Planet::PowerupCollisionType, &Planet::WallLineCollisionType,
          &Planet::WallCircleCollisionType, &Satellite::CollisionType, &ElectricityObstacle::CollisionType,
          &OrbitingSpikeBall::CollisionType, &MonsterObstacle::CollisionType, &ShuffleSpikesObstacle::CollisionType,
          &Crown::CollisionType, &Clock::CollisionType, &Bullet::CollisionType}) {
        *type = running::physics()->registerCollisionType();
    }

    progressManager_ = ProgressManager::create();
    collisionPathManager_ = CollisionPathManager::create();
    spawnManager_ = SpawnManager::create();
    juiceMeter_ = JuiceMeter::create();
    createCaches();

    // The ship is made before the path, because layPath hands it to the path. It waits off stage
    // until respawn.
    ship_ = GravityShip::create();
    ship_->hook().pos(OFF_STAGE).updatable().zOrder(SHIP_Z).view();
    ship_->initMotionStreak();

    running::loop()->addUpdatable(this, [this](float dt) { update(dt); });
    EventDispatcher::registerListener(Star::ON_STAR_PICKEDUP, this, [this](muvex::Event*) {
        // Counted here as well as promised, so that takeRunCoins can later take back exactly this
        // run's share of the promise.
        ++runCoins_;
        coinManager_->promiseCoins(1);  // they reach the balance when the run ends
    });

    obstacleManager_ = ObstacleManager::create();
    coinManager_ = CoinManager::create();
    wallShredManager_ = WallShredManager::create();

    allowPlanetCreation_ = true;
    // The chain starts before the path, since every planet that the path brings adds its circle to
    // it.
    collisionPathManager_->startChain();
    layPath();
}

// Each cache is given a way to build an object and a test for whether one is in use. Planets are
// numbered 1, 2, 3 as they are built, which is not their place on the path: onAdvance gives a
// sequence each time one is laid.
void VSHGameplayModel::createCaches() {
    const auto createPlanet = [made = 0]() mutable { return Planet::create(Candy::getRandomColor(), ++made); };
    planetCache_ = muvex::ExpandingObjectCache<Planet*>::create(createPlanet, &Planet::isAddedToThePath);
    starCache_ = muvex::ExpandingObjectCache<Star*>::create(Star::create, &Star::isActive);
    clockCache_ = muvex::ExpandingObjectCache<Clock*>::create(Clock::create, &Clock::isActive);
}

void VSHGameplayModel::shutDown() {
    // No path means that bootstrap never ran or that this has been done already, so the destructor
    // can call it again without harm.
    if (!path_) return;
    // Listeners go first, so that the clearing below doesn't call back into a model that is being
    // taken apart.
    EventDispatcher::deleteListeners(this);
    running_ = false;
    removeRaceEnemties();
    ship_->removePowerup();
    path_->clearAllObjects();
    progressManager_->getCrown()->reset();
    // The generator was built on the path and so goes before it.
    planetGenerator_.reset();
    path_.reset();
}

void VSHGameplayModel::update(float dt) {
    if (!running_) return;
    // Extends the path only while planets are allowed; the ship's speed is still kept up to date
    // without them.
    if (allowPlanetCreation_) path_->update(dt);

    const CharacterDefinition* character = charactershelper::getCurrentCharacter();
    // Set anew each frame from the energy, so a change of energy or character takes effect at
    // once: a progress of 0.5 gives half of the character's factor.
    ship_->setExtraSpeed(display().easyAdvanceProgress() * character->extraSpeedFactor);
    // On the first planet the energy neither drains nor fills.
    if (currentPlanetSequence_ < 1) return;
    // The rates are per second; dt turns them into this frame's share.
    if (easyAdvanceDraining_) display().decrementEasyAdvance(character->easyAdvanceDrainRate * dt);
    if (easyAdvanceFilling_) display().incrementEasyAdvance(character->easyAdvanceFillRate * dt);
}

void VSHGameplayModel::setGamePaused(bool paused) {
    running_ = !paused;
    // A pause can be set before bootstrap has made the ship; then only the flag changes.
    if (!ship_) return;
    // Power-ups run out as actions of the ship, and many obstacles move by theirs.
    const auto hold = [paused](engine::Node* node) { paused ? node->pause() : node->resume(); };
    hold(ship_);
    for (Planet* planet : planets_) {
        if (Obstacle* obstacle = planet->getObstacle()) hold(obstacle);
    }
    // Who has left the run for the menu doesn't hear its jingle again.
    if (const ShipPowerup* powerup = ship_->getPowerup()) powerup->setSoundPaused(paused || display().hasGameEnded());
}

void VSHGameplayModel::restartGame(bool hadEnded) {
    // A ship that has left the first planet has walled up the way behind it: that path can't be flown again.
    const bool anew = hadEnded || currentPlanetSequence_ > 0;

    // Enemies are removed while the old planets are still there.
    removeRaceEnemties();
    // Sent before any new planet is laid, so that listeners are ready for the passages that
    // follow.
    EventDispatcher::dispatchEvent(EVENT_GAME_RESTART_BEGIN);
    allowPlanetCreation_ = true;
    wallShredManager_->reset();
    obstacleManager_->reset();
    progressManager_->reset(anew);
    if (anew) {
        renewPath();
    } else {
        obstacleManager_->warnOfAll();
    }
    if (const int late = takeRunCoins()) coinManager_->addCoins(late);  // picked up after the last planet
    // Only now is the path in place that the ship is to fly. Listeners of the end event find the
    // ship already respawned.
    ship_->respawn();
    EventDispatcher::dispatchEvent(EVENT_GAME_RESTART_END);
}

// --- Planets ---

void VSHGameplayModel::layPath() {
    // Replaces the path and its generator together, as the generator works on that very path. Used
    // at the start and whenever the old path has led too far away.
    path_ = engine::autoreleased(new muvex::Path(muvex::random::Generator::create(0)));
    planetGenerator_ = engine::autoreleased(new muvex::PathCircleObjectGenerator(path_));
    planetGenerator_->setParameters({150, 375}, {450, 675}, {0, 0});  // radius, gap, offset
    // Listening starts before init, so that no point laid there is missed.
    path_->addDistanceListener(this);
    // The screen's diagonal, the longest line across it however the camera turns: 300 by 400 gives
    // 500.
    path_->init(ship_, std::ceil(Vec2(muvex::VisibleRect::getVisibleRect().size).length()), 1000);
}

void VSHGameplayModel::renewPath() {
    path_->clearAllObjects();  // all of them first, or the new first planet would be joined to an old one
    nextPlanetSequence_ = 0;
    // Set directly, because setCurrentPlanetSequence only goes up and would send an event.
    currentPlanetSequence_ = 0;
    collisionPathManager_->startChain();
    // At 50000 neighbouring floats lie 1/256 apart, and the gap doubles beyond 65536. Past the
    // limit a new path is laid; below it the old one goes on from its last point.
    if (path_->getCurrentPoint().length() > FARTHEST_START) {
        layPath();
    } else {
        path_->advanceToLastPathPoint(true);
    }
}

// Called for each step of the path. The generator says no until the gap to the last planet is wide
// enough, so most of the work below runs only when a planet is due.
void VSHGameplayModel::onAdvance(float length, Vec2& point, Vec2& normal, muvex::PathPoint* pathPoint) {
    if (!planetGenerator_->advance(length, point, normal)) return;

    // Taken before the new planet is set up, so that it can't be found as its own predecessor. The
    // first planet of a path has none and gets no passage until the next one comes.
    Planet* previous = planets_.empty() ? nullptr : planets_.back();
    Planet* planet = planetCache_->get();
    // A cached planet still has the values of its last place, so sequence, radius and position are
    // all set before it joins the path.
    planet->setSequence(nextPlanetSequence_++);
    planet->setInitialGravityRadius(planetGenerator_->lastRadius);
    planet->setPosition(planetGenerator_->lastPosition);
    planet->setActive(true);
    planet->setAddedToThePath(true);
    planetGenerator_->addObject(planet);
    pathPoint->addObject(planet);
    // The circle is added after position and radius are set, and before connect, whose lines join
    // on to it.
    planet->addCirclePath(collisionPathManager_->addCircle(planet->getPosition(), planet->getRadius()));
    if (previous) connect(previous, planet);
}

// Both planets learn of the passage, but its two walls belong to the one it starts from.
void VSHGameplayModel::connect(Planet* from, Planet* to) {
    PlanetPassage* passage = PlanetPassage::createPassage(from, to);
    from->setForwardPlanetPassage(passage);
    to->setBackwardPlanetPassage(passage);

    const auto wallUp = [&](PlanetPassageLine& line, ConnectionType type) {
        from->addLinePath(collisionPathManager_->addLine(line.start, line.end, passage->isClockwise(), type));
    };
    // The order counts: the second line starts on the previous circle, then the first line ends on
    // the last one. Both circles must be in the chain by now.
    wallUp(passage->getSecondLine(), ConnectionType::StartOnPreviousCircle);
    wallUp(passage->getFirstLine(), ConnectionType::EndOnLastCircle);

    // Timed boosts one passage in 3 on average, Race one in 5. The test for more than 0 also keeps
    // the remainder from dividing by 0 in the modes without boosts.
    if (const int oneIn = ofMode(gameMode_, &ModeRow::boostOneIn); oneIn > 0) {
        passage->setBoostEnabled(std::rand() % oneIn == 0);
    }
    passage->createArrows();
    // Sent last, when walls, boost and arrows are done, as a listener may hide the passage at
    // once.
    EventDispatcher::dispatchEvent(EVENT_PASSAGE_ADDED, passage);
}

void VSHGameplayModel::addPlanet(Planet* planet) {
    planets_.pushBack(planet);
    EventDispatcher::dispatchEvent(EVENT_PLANET_ADDED, planet);
}

// The event goes out after the planet has left the list, so listeners that search for it no longer
// find it. They can still compare the pointer they are sent.
void VSHGameplayModel::removePlanet(Planet* planet) {
    planets_.eraseObject(planet);
    planetGenerator_->removeObject(planet);
    EventDispatcher::dispatchEvent(EVENT_PLANET_REMOVED, planet);
}

// Null for a planet not laid yet as well as for one already removed.
Planet* VSHGameplayModel::getPlanetBySequence(int sequence) const {
    for (Planet* planet : planets_) {
        if (planet->getSequence() == sequence) return planet;
    }
    return nullptr;
}

Planet* VSHGameplayModel::getPlanetByName(const std::string& name) const {
    for (Planet* planet : planets_) {
        if (planet->getName() == name) return planet;
    }
    return nullptr;
}

// Gives the first planet whose circle holds the node's centre, without comparing distances. Null
// when the node is between planets or exactly on a rim.
Planet* VSHGameplayModel::getClosestPlanet(const engine::Node* node) const {
    for (Planet* planet : planets_) {
        if (planet->getPosition().distance(node->getPosition()) < planet->getRadius()) return planet;
    }
    return nullptr;
}

// Here the whole ship has to fit inside: with a planet of 200 and a ship of 10, its centre may be
// up to 190 away, that limit included.
Planet* VSHGameplayModel::getClosestPlanetToShipWithinRadius() const {
    for (Planet* planet : planets_) {
        if (planet->getPosition().distance(ship_->getPosition()) <= planet->getRadius() - ship_->getRadius())
            return planet;
    }
    return nullptr;
}

// Without planets the answer is NO_PLANET_SEQUENCE. As the search starts from it, it has to be
// larger than any real sequence.
int VSHGameplayModel::getLowestVisiblePlanetSequence() const {
    int lowest = NO_PLANET_SEQUENCE;
    for (Planet* planet : planets_) lowest = std::min(lowest, planet->getSequence());
    return lowest;
}

// Only rises within a run: touching an old planet or the same one again sends no event. renewPath
// sets it back to 0.
void VSHGameplayModel::setCurrentPlanetSequence(int sequence) {
    if (sequence <= currentPlanetSequence_) return;
    currentPlanetSequence_ = sequence;
    EventDispatcher::dispatchEvent(EVENT_SET_PLANET_SEQUENCE, engine::IntObject::create(sequence));
}

void VSHGameplayModel::exitPlanet(Planet* planet) {
    // The last planet laid has no way forward yet.
    if (auto* passage = planet->getForwardPlanetPassage()) {
        passage->redrawPassage(themeshelper::getCurrentPalette()->planetColor);
    }
}

Star* VSHGameplayModel::createStar() {
    Star* star = starCache_->get();
    // A star that comes back from the cache may still be hidden from its last use.
    star->setVisible(true);
    return star;
}

// Takes back the promise and empties the count, so the caller must add the result to the balance.
// After 3 stars it returns 3, and a second call returns 0.
int VSHGameplayModel::takeRunCoins() {
    coinManager_->promiseCoins(-runCoins_);
    return std::exchange(runCoins_, 0);
}

Clock* VSHGameplayModel::createClock() { return clockCache_->get(); }

// --- The ship ---

void VSHGameplayModel::setShipPowerOn(bool on) {
    if (!ship_) return;  // the controls are built first
    ship_->setPowerOn(on, true, false);
    // Only switches the direction; update changes the energy, and not before the second planet is
    // reached.
    easyAdvanceFilling_ = on;
    easyAdvanceDraining_ = !on;
}

void VSHGameplayModel::handleShipWallContact(Ship* ship, muvex::CollisionEntityHolder* wall) {
    wallShredManager_->shred(ship, wall);
}

// --- Modes ---

int VSHGameplayModel::getBestScorePersistenceKey() const { return ofMode(gameMode_, &ModeRow::bestScore); }

// Like the other keys without a parameter, this follows the current mode and is -1 for a mode
// outside the table.
int VSHGameplayModel::getTimesPlayedPersistenceKey() const { return ofMode(gameMode_, &ModeRow::timesPlayed); }

int VSHGameplayModel::getCirclesPassedPersistenceKey() const { return ofMode(gameMode_, &ModeRow::circlesPassed); }

int VSHGameplayModel::getBestComboPersistenceKey() const { return ofMode(gameMode_, &ModeRow::bestCombo); }

int VSHGameplayModel::getTutorialShownPersistenceKey(GameMode mode) {
    return checkedKey(ofMode(mode, &ModeRow::tutorialShown));
}

int VSHGameplayModel::getGameModeEnabledPersistenceKey(GameMode mode) {
    return checkedKey(ofMode(mode, &ModeRow::enabled));
}

// A mode outside the table counts as not enabled, and setGameModeEnabled stores nothing for it.
bool VSHGameplayModel::isGameModeEnabled(GameMode mode) {
    const int key = getGameModeEnabledPersistenceKey(mode);
    return key >= 0 && muvex::persistencehelper::key(key)->getbool();
}

void VSHGameplayModel::setGameModeEnabled(GameMode mode, bool enabled) {
    if (const int key = getGameModeEnabledPersistenceKey(mode); key >= 0)
        muvex::persistencehelper::key(key)->setbool(enabled);
}

// In the table 0 means free; -1 comes back for an unknown mode.
int VSHGameplayModel::getGameModePrice(GameMode mode) { return ofMode(mode, &ModeRow::price); }

// --- The combo ---

void VSHGameplayModel::incrementCombo() {
    // The first pass counts but shows nothing. From 2 on the combo is shown, and every even count
    // adds an affirmation: 2 gives index 0, 4 gives 1, while 3 shows the combo alone.
    if (++currentCombo_ < 2) return;
    showCombo(currentCombo_);
    if (currentCombo_ % 2 == 0) showAffirmation(currentCombo_ / 2 - 1);
}

void VSHGameplayModel::showCombo(int count) { display().showCombo(count); }

void VSHGameplayModel::showAffirmation(int index) { display().showAffirmation(index); }

void VSHGameplayModel::hideCombo() { display().hideCombo(); }

// Also takes the combo off the screen, so display and count start again together.
void VSHGameplayModel::resetCombo() {
    hideCombo();
    currentCombo_ = 0;
}

// --- Race enemies ---

EnemyShip* VSHGameplayModel::addRaceEnemy(Planet* planet) {
    EnemyShip* enemy = EnemyShip::create();
    enemy->hook().pos(OFF_STAGE).updatable().zOrder(SHIP_Z).view();
    enemy->initMotionStreak();
    enemy->respawn(planet);
    raceEnemies_.pushBack(enemy);
    return enemy;
}

void VSHGameplayModel::removeRaceEnemy(EnemyShip* enemy) {
    enemy->setActive(false);
    enemy->freeBody();
    enemy->removeFromView();
    // Comes last, because the list may hold the final reference to the enemy.
    raceEnemies_.eraseObject(enemy);
}

void VSHGameplayModel::removeRaceEnemties() {
    while (!raceEnemies_.empty()) removeRaceEnemy(raceEnemies_.front());
}

}  // namespace vashtel
