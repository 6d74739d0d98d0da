/*
 * Drives the fall one physics step at a time. A touch only sets a flag; beforeStep() turns it into
 * a hop, records the state, points gravity along the path's normal, steers the player and moves
 * the path on past the points the player has reached. createPathSession() replaces level and path
 * with new ones grown from one seed, and advanceProgress() turns the distance fallen into the
 * progress ratio. Wires, links and birds stay in their pools when removeWires() takes them off the
 * path. The player is made in bootstrap(), so that has to run before a step, a run or shutDown().
 */
#include "wires/model/GameplayModel.h"

#include "common/services/ServiceSettings.h"
#include "engine/base/Random.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/render/particlehelper.h"
#include "muvex/utils/render/view.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/MultiParallaxViewLayer.h"
#include "muvex/view/effects/Particle.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/player/BirdSkeleton.h"

#include <box2d/box2d.h>

#include <limits>

namespace wires {

using engine::Vec2;

namespace {

// An object counts as in use while it has a parent, unless another test is given; wires and eggs
// bring their own.
template <class Thing>
auto* makePool(std::function<Thing*()> make, std::function<bool(Thing*)> isInUse = &Thing::hasParent) {
    return muvex::ExpandingObjectCache<Thing*>::create(std::move(make), std::move(isInUse));
}

}  // namespace

// makeWire() and makeWireBird() are pure virtual, so these two pools get lambdas that call them
// later. A pool must not make its first object while this constructor still runs.
GameplayModel::GameplayModel()
    : effects_(common::EffectManager::create()),
      wires_(makePool<Wire>([this] { return makeWire(); }, &Wire::getActive)),
      links_(makePool<WireLink>(WireLink::create)),
      birds_(makePool<WireBird>([this] { return makeWireBird(); })),
      blocks_(makePool<PathBlock>(PathBlock::create)),
      decorations_(makePool<PathScreenObject>(PathScreenObject::create)),
      eggs_(makePool<Egg>(Egg::create, &Egg::isActiveInScene)) {}

GameplayModel::~GameplayModel() = default;

// The records are loaded first because createPathSession() reads one, and player and path must
// both exist before placePlayerAtStart(). The stream is still off here, so update() keeps the
// player in the air.
void GameplayModel::bootstrap() {
    records_.load();
    if (!running::settings().challengePath.empty()) createChallengeManager(running::settings().challengePath);
    registerCollisionTypes();
    Wire::setIsGapWide(false);

    running::mainLoop().addUpdatable(this, [this](float dt) { update(dt); });
    auto* steps = running::physicsWorld().getCollisionWorldTimeStepSupplier();
    // The step length is read once, here, and handed to each step; the listener's own argument is
    // ignored.
    steps->addPreSolveListener(this, [this, seconds = steps->getStepDurationSeconds()](float) { beforeStep(seconds); });
    listenToTaps();

    player_ = makePlayer();
    player_->hook().zOrder(300).view().updatable();
    createPathSession(LevelType::SunnySky, 0);
    placePlayerAtStart();
    hopPending_ = true;
}

void GameplayModel::setRecord(LevelType type, int score) {
    records_.setRecord(type, score, running::settings().worldsPerRecord);
}

// The pre-solve listener uses pathSession_ without a check, so it is removed before the path is
// destroyed.
void GameplayModel::shutDown() {
    cancelPendingStart();
    display().scene()->unregisterListener(tapListener_);
    running::physicsWorld().getCollisionWorldTimeStepSupplier()->removeAllPreSolveListeners();
    bubbles_.clear();
    destroyGhostSession();
    destroyPathSession();
}

void GameplayModel::registerCollisionTypes() {
    muvex::CollisionWorld& world = running::physicsWorld();
    // Takes a collision type and a filter category together. The two sides of a PathBlock share
    // one category, and a WireLink has a category but no type. Box2D's category mask has 16 bits
    // and seven categories are taken here, which leaves a game at most nine.
    const auto enrol = [&world](int& type, uint16_t& category) {
        type = world.registerCollisionType();
        category = world.popNextFilterCategory();
    };
    PathBlock::LeftCollisionType = world.registerCollisionType();
    enrol(PathBlock::RightCollisionType, PathBlock::CollisionFilter);
    enrol(Egg::CollisionType, Egg::CollisionFilter);
    enrol(PlayerBird::CollisionType, PlayerBird::CollisionFilter);
    enrol(ghost::Bird::CollisionType, ghost::Bird::CollisionFilter);
    enrol(WireBird::CollisionType, WireBird::CollisionFilter);
    registerOwnCollisionTypes(world);
    enrol(Wire::CollisionType, Wire::CollisionFilter);
    WireLink::CollisionFilter = world.popNextFilterCategory();
}

// --- Moving ---

void GameplayModel::listenToTaps() {
    tapListener_ = engine::TouchListener::create();
    tapListener_->onTouchBegan = [this](engine::Touch*, engine::Event*) {
        hopPending_ = true;
        muvex::jni::vibrateSelectionFeedback();
        return true;
    };
    display().scene()->registerListener(tapListener_, nullptr);
}

// A pending tap is dropped only when steering is switched on; one made just before it is switched
// off still counts in the next step.
void GameplayModel::setSteered(bool steered) {
    if (tapListener_) tapListener_->setEnabled(steered);
    if (steered) hopPending_ = false;  // a tap beside the buttons of a screen
}

// A ghost replays exactly this order: the hop, the record of it, the steering.
void GameplayModel::beforeStep(float stepSeconds) {
    // Consumed even while the player is held, so an old tap can't cause a hop later on. Several
    // taps between two steps make one hop.
    const bool tapped = std::exchange(hopPending_, false);
    const bool falls = player_->isSyncNodeWithPhysics() && !player_->isGravityPaused(stepSeconds);
    // A held body gets neither gravity nor speed, or it would shoot off with what it had gathered
    // when it is let go.
    player_->getBody()->SetGravityScale(falls ? 1 : 0);
    if (!falls) player_->getBody()->SetLinearVelocity({0, 0});
    if (falls && tapped) player_->hop();
    // Steps in which the player is held are recorded too, so that the steps of a replay stay in
    // line.
    pathSession_->recordState();
    if (!falls) return;

    const Vec2 normal = getCurrentNormal();
    running::physicsWorld().setGravity(normal * running::settings().player.gravity);
    steerPlayer(normal);
    player_->wearOffBoost(stepSeconds);
    while (player_->hasPassed(getCurrentPoint(), getCurrentNormal())) advancePoint();
    // The loop above has passed as many points as this step covered, so onSteered() sees the new
    // point and normal, where steerPlayer() still got the old normal.
    onSteered(stepSeconds);
}

void GameplayModel::update(float) {
    if (!pathSession_) return;
    display().background()->advanceX(0.25f * static_cast<float>(player_->getHorizontalDirection()));
    // With the stream off nobody needs to tap: at a falling speed of 360 the player hops by
    // itself, at 350 not yet.
    if (!wiresEnabled_ && player_->getSpeedAlong(getCurrentNormal()) > 350) player_->hop();
}

// --- The path ---

void GameplayModel::createPathSession(LevelType type, int64_t seed) {
    destroyPathSession();
    // 0 stands for no seed and is never drawn, since the range starts at 1.
    if (seed == 0) seed = engine::uniformInt(1, std::numeric_limits<int32_t>::max());
    // Level and path get three generators with the same seed. Each advances by itself, so a draw
    // from one doesn't shift the numbers of the others, and the same seed gives the same run
    // again.
    level_ = LevelSession::create(type, muvex::random::Generator::create(seed));
    pathSession_ = PathSession::create();
    pathSession_->setRecordSequence(getRecord(type));
    pathSession_->setWiresEnabled(wiresEnabled_);
    pathSession_->init(level_, muvex::random::Generator::create(seed), muvex::random::Generator::create(seed));
    pathSession_->setEggsEnabled(eggsEnabled_);  // only now: the first wires have no eggs between them
    display().showLevelType(type);
    spectatePlayer();
    if (type == LevelType::RainyCity) addRain();
}

// The source is spread by 0.75 of the screen's width, 300 on a screen 400 wide, and not at all in
// height. The rain never ends by itself, so rain_ is kept for destroyPathSession() to remove.
void GameplayModel::addRain() {
    const engine::Rect screen = muvex::view::getVisibleRect(true);
    rain_ = muvex::particle::Helper::create()
                ->forever()
                ->init("particles/rain.plist")
                ->sourcePosition(screen.origin + Vec2(screen.size) * running::settings().sky.rainSource)
                ->sourcePositionVariance({0.75f * screen.size.width, 0})
                ->name("rain")
                ->view(muvex::viewlayer::PLAIN)
                ->getparticle();
}

// Each part is checked, so this may be called with nothing built yet, as the first
// createPathSession() does, or twice in a row.
void GameplayModel::destroyPathSession() {
    if (level_) level_->destroy();
    if (pathSession_) pathSession_->destroyPath();
    if (rain_) rain_->removeFromView();
    pathSession_.reset();
    level_.reset();
    rain_.reset();
}

Vec2 GameplayModel::getCurrentPoint() const {
    return pathSession_ ? pathSession_->getPath()->getCurrentPoint() : Vec2();
}

// Without a path this is a unit vector, so whoever multiplies by it still gets a direction of full
// length.
Vec2 GameplayModel::getCurrentNormal() const {
    return pathSession_ ? pathSession_->getPath()->getCurrentNormal() : Vec2(0, 1);
}

void GameplayModel::advancePoint() {
    if (pathSession_) advanceProgress(pathSession_->getPath()->advancePoint());
}

void GameplayModel::advanceBy(float distance) {
    if (!pathSession_) return;
    pathSession_->getPath()->advanceBy(distance);
    advanceProgress(distance);
}

// 0 for the first thousand units, 1 from twenty thousand on.
float GameplayModel::advanceProgress(float distance) {
    if (!wiresEnabled_ || !pathSession_) return distance;
    display().background()->advanceY(distance / 2);
    // At least 1, because the logarithm has no value at 0. At 1 the progress is about -2.3, at
    // 1000 about 0, at 10000 about 0.77, and from about 20140 on it is capped at 1. The caller
    // gets the negative values, while progressRatio_ stops at 0.
    const float fallen = std::max(1.0f, pathSession_->getPath()->getCurrentGameplayDistance());
    const float progress = std::min(1.0f, (std::log(fallen / 10000) + 2.3f) / 3);
    progressRatio_ = std::max(0.0f, progress);
    return progress;
}

// The flag outlives the path session, and createPathSession() hands it to the next one.
void GameplayModel::setWiresEnabled(bool enabled) {
    wiresEnabled_ = enabled;
    if (pathSession_) pathSession_->setWiresEnabled(enabled);
}

void GameplayModel::setEggsEnabled(bool enabled) {
    eggsEnabled_ = enabled;
    if (pathSession_) pathSession_->setEggsEnabled(enabled);
}

void GameplayModel::removeWires() {
    for (const auto& link : links_->objects()) {
        if (link->hasParent()) link->removeFromPath();
    }
    for (const auto& bird : birds_->objects()) {
        if (bird->hasParent()) bird->removeFromPath();
    }
    // Goes through the whole pool, so callOnDestroy() also reaches wires that aren't in use.
    for (const auto& wire : getAllWires()) {
        if (wire->hasBirds()) wire->detachEverything();
        wire->callOnDestroy();
    }
}

// --- The challenger ---

void GameplayModel::createChallengeManager(const std::string& path) {
    // A later call changes nothing, even with another path.
    if (challenges_) return;
    challenges_ = challenge::Manager::create(common::ServiceSettings::url("ChallengeHost", path), records_);
}

void GameplayModel::createGhostSession(ghost::StateTimeline* timeline) {
    destroyGhostSession();
    ghost_ = ghost::GhostSession::create(timeline, pathSession_->getPath());
}

void GameplayModel::destroyGhostSession() {
    // ghost_ is emptied before destroy() runs, so code called from there finds no ghost; the local
    // pointer keeps the session alive until it is done.
    if (const auto ghost = std::exchange(ghost_, nullptr)) ghost->destroy();
}

BirdSkeleton* GameplayModel::createGhostFigure() { return BirdSkeleton::create(running::settings().ghostPicture); }

void GameplayModel::spectatePlayer() {
    if (pathSession_) display().followPath(pathSession_->getPath());
}

void GameplayModel::spectateGhost() {
    if (ghost_) display().followPath(ghost_->getPath());
}

// --- Pools ---

WireBird* GameplayModel::nextWireBird() {
    WireBird* bird = birds_->get();
    // A pooled bird may come back with the opacity it had when it left.
    bird->setOpacity(255);
    return bird;
}

float GameplayModel::getPlayerDistanceToClosestWireBird() const {
    // Compares squares and takes a single root at the end. With an empty pool the result is the
    // root of the largest float, about 1.8e19, which is farther than any real bird.
    float closest = std::numeric_limits<float>::max();
    for (const auto& bird : birds_->objects()) {
        closest = std::min(closest, bird->getPosition().distanceSquared(player_->getPosition()));
    }
    return std::sqrt(closest);
}

}  // namespace wires
