/*
 * Decides by game mode which planets get an obstacle, and announces those of a mission in a
 * bubble. Gameplay events drive it: a new passage counts down to the next obstacle, a reached
 * planet moves the warnings, the energy or the rivals on, a removed planet is forgotten, and a
 * restart may bring a guide. The bubble points at one planet at a time, so further warnings wait
 * in a queue. reset() starts all this over for the current mode but keeps the caches. Planets are
 * held as plain pointers, which is why their removal has to be heard here.
 */
#include "vashtel/model/obstacles/ObstacleManager.h"

#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/obstacles/ElectricityObstacle.h"
#include "vashtel/model/obstacles/GunObstacle.h"
#include "vashtel/model/obstacles/MonsterObstacle.h"
#include "vashtel/model/obstacles/MultiCollider.h"
#include "vashtel/model/obstacles/OrbitingSpikeBall.h"
#include "vashtel/model/obstacles/RotatingSpikesObstacle.h"
#include "vashtel/model/obstacles/ShiftingSpikeObstacle.h"
#include "vashtel/model/obstacles/ShuffleSpikesObstacle.h"
#include "vashtel/model/obstacles/StaticSpikesObstacle.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/race/EnemyShip.h"
#include "vashtel/model/ship/EnergyAwareShipPropeller.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"

namespace vashtel {

using engine::ColorRgb;
using muvex::Event;
using muvex::EventDispatcher;

namespace {

constexpr ColorRgb OBSTACLE_COLORS[] = {{237, 56, 149}, {239, 56, 78}, {252, 176, 23}, {38, 171, 195}, {115, 74, 157}};

// What the bubble shows for a kind of obstacle; it keeps quiet about the others.
struct BubbleSign {
    ObstacleType type;
    const char* picture;
    float width;
    float x = 0.5f;  // a share of the bubble
    float anchorX = 0.5f;
    int z = 0;
};

// Values left out take the defaults above. The shifting spike's anchor of 0 puts the left edge of
// its picture, not its middle, at the centre of the bubble.
constexpr BubbleSign BUBBLE_SIGNS[] = {
    {ObstacleType::StaticSpikes, "candy/spike.png", 45},
    {ObstacleType::ShiftingSpike, "obstacles/chocolate_line.png", 30, 0.5f, 0},
    {ObstacleType::RotatingSpikes, "obstacles/outerspikecircle.png", 65},
    {ObstacleType::Electricity, "obstacles/chocolate_line.png", 65, 0.5f, 0.5f, 2},
    {ObstacleType::OrbitingSpikeBall, "candy/spike.png", 15, 0.8f},
};

Obstacle* createObstacle(ObstacleType type) {
    switch (type) {
        case ObstacleType::Collider:
            return MultiCollider::create();
        case ObstacleType::StaticSpikes:
            return StaticSpikesObstacle::create();
        case ObstacleType::Electricity:
            return ElectricityObstacle::create();
        case ObstacleType::RotatingSpikes:
            return RotatingSpikesObstacle::create();
        case ObstacleType::ShiftingSpike:
            return ShiftingSpikeObstacle::create();
        case ObstacleType::OrbitingSpikeBall:
            return OrbitingSpikeBall::create();
        case ObstacleType::Monster:
            return MonsterObstacle::create();
        case ObstacleType::ShuffleSpikes:
            return ShuffleSpikesObstacle::create();
        case ObstacleType::Gun:
            return GunObstacle::create();
    }
    // Reached only by a number outside the enum; placeObstacle() passes the null on.
    return nullptr;
}

// The ship's own and that one included.
int planetsUpTo(const Planet* planet) {
    // With the ship on planet 5, planet 8 gives 8 + 1 - 5 = 4, and the ship's own planet gives 1.
    return planet->getSequence() + 1 - running::model()->getCurrentPlanetSequence();
}

bool leavesRoomForBands(const PlanetPassage* passage) {
    // A missing passage sets no limit, so it counts as room enough.
    return !passage || passage->getGapDistanceBetweenPlanets() > 23;
}

}  // namespace

ObstacleManager* ObstacleManager::create() {
    auto* manager = engine::autoreleased(new ObstacleManager);
    manager->init();
    return manager;
}

ObstacleManager::ObstacleManager() = default;

ObstacleManager::~ObstacleManager() { EventDispatcher::deleteListeners(this); }

void ObstacleManager::init() {
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_GAME_RESTART_END, this, [](Event*) {
        // Only levels 1 to 3 have a guide, which starts from planet 1.
        const bool needsGuide = display().levelIndex() >= 1 && display().levelIndex() <= 3;
        if (needsGuide) generateRaceEnemy(running::model()->getPlanetBySequence(1));
    });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, this,
                                      [this](Event* event) { reachPlanet(numberOf(event)); });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_PASSAGE_ADDED, this, [this](Event* event) {
        if (auto* passage = muvex::senderOf<PlanetPassage>(event)) addPassage(passage);
    });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_PLANET_REMOVED, this, [this](Event* event) {
        auto* planet = muvex::senderOf<Planet>(event);
        // Both the announced planet and the queue are plain pointers, and would dangle if the
        // planet stayed in them.
        if (planet == announced_) stopAnnouncing();
        std::erase(pendingObstaclePlanets_, planet);
    });
    // The bubble belongs to the flight: neither "Tap to play" nor a wreck has it in the picture.
    running::loop()->addUpdatable(this, [this](float) {
        // Null outside the mission mode, where reset() makes no such bubble.
        if (!followBubble_) return;
        // An action still running on the bubble keeps it in view after its target is gone, so that
        // it can finish.
        const bool fading = followBubble_->getNumberOfRunningActions() > 0;
        followBubble_->setVisible((announced_ || fading) && running::ship()->getBody() && !display().hasGameEnded());
    });
    reset();
}

void ObstacleManager::reset() {
    // Read from storage on each reset, so that what was unlocked in the last game counts in the
    // next.
    highestObstacleIndex_ = muvex::persistencehelper::key(Key::HighestAvailableObstacleIndex)->getint();
    collidersEnabled_ = muvex::persistencehelper::key(Key::ColliderObstaclesEnabled)->getbool();
    setNextObstacleParameters();
    // Has to be set before addFollowBubble() is chosen and equipShip() runs, since both go by it.
    mode_ = running::model()->getGameMode();

    pendingObstaclePlanets_.clear();
    announced_ = nullptr;
    // Taken out of the scene before the list lets go of them; followBubble_ points to one of
    // these, so it's cleared along with them.
    for (engine::Node* bubble : arrowBubbles_) bubble->removeFromParent();
    arrowBubbles_.clear();
    followBubble_ = nullptr;
    if (mode_ == GameMode::Mission) addFollowBubble();
    equipShip();
}

void ObstacleManager::equipShip() {
    GravityShip* ship = running::ship();
    // Each setting below is written for every mode, so nothing of the mode before stays on the
    // ship. The energy propeller exists in the feed mode alone.
    energyPropeller_ = mode_ == GameMode::Feed ? EnergyAwareShipPropeller::create() : nullptr;
    if (energyPropeller_) {
        ship->setPropeller(energyPropeller_);
    } else {
        ship->setDefaultShipPropeller();
    }
    ship->getPropeller()->setForceFactor(mode_ == GameMode::Shuffle ? 1 : 4);
    ship->getPropeller()->setEnabled(true);
    ship->setMagnetEnabled(mode_ == GameMode::Gravity);
}

void ObstacleManager::reachPlanet(int sequence) {
    const VSHGameplayModel* model = running::model();
    if (mode_ == GameMode::Mission) stepAnnouncements();
    if (mode_ == GameMode::Feed) handOverEnergy(model->getPlanetBySequence(sequence));
    if (mode_ == GameMode::Race && (sequence == 1 || sequence == 10)) {
        // The rival starts from the lowest planet still visible, not from the one just reached.
        // The one at planet 1 keeps its default speeds, and the one at planet 10 gets those below.
        EnemyShip* rival = generateRaceEnemy(model->getPlanetBySequence(model->getLowestVisiblePlanetSequence()));
        if (!rival || sequence == 1) return;
        rival->getAi().speedPerSequence = 0.2f;
        rival->getAi().baseSpeed = 22;
    }
}

void ObstacleManager::handOverEnergy(Planet* planet) {
    if (!planet || planet->getPlanetAttachements().empty()) return;
    // energyPropeller_ is set here, because equipShip() makes one in the feed mode and only that
    // mode calls this. If the first attachment is of another kind, the cast hands over null.
    energyPropeller_->setPlanetEnergyAttachement(
        dynamic_cast<PlanetEnergyAttachement*>(planet->getPlanetAttachements().front()));
}

// --- Obstacles ---

// A player who keeps crashing gets fewer.
void ObstacleManager::setNextObstacleParameters() {
    // A draw of 3 lets two passages go by and makes addPassage() act on the third.
    passagesUntilObstacle_ = engine::uniformInt(2, display().deathCount() >= 2 ? 6 : 4);
}

void ObstacleManager::addPassage(PlanetPassage* passage) {
    const bool hasObstacles = mode_ == GameMode::Mission || mode_ == GameMode::Gravity;
    // The mode is tested first, so the count goes down only in modes that have obstacles.
    if (!hasObstacles || --passagesUntilObstacle_ > 0) return;
    Planet* planet = passage->getStartPlanet();
    const int sequence = planet->getSequence();
    // The first planet, number 0, and the target planet of the level stay free.
    if (sequence >= 1 && sequence < display().levelTargetSequence() && planet->isActive()) occupy(planet);
    // Drawn again even if the planet was unsuitable or got nothing, so that chance is not made up
    // for at the next passage.
    setNextObstacleParameters();
}

void ObstacleManager::occupy(Planet* planet) {
    if (mode_ == GameMode::Gravity) {
        generateGun(planet);
        return;
    }
    // A gun returns above without a warning; here only an obstacle that was really placed is
    // announced.
    if (generateObstacle(planet)) warnOf(planet);
}

bool ObstacleManager::generateObstacle(Planet* planet) {
    const bool hasRoom =
        leavesRoomForBands(planet->getBackwardPlanetPassage()) && leavesRoomForBands(planet->getForwardPlanetPassage());
    // With room on both sides, four draws out of five are for the bands. If those are still locked
    // the planet stays empty, and no other kind takes their place.
    if (hasRoom && engine::uniformInt(0, 4) < 4)
        return collidersEnabled_ && placeObstacle(ObstacleType::Collider, planet);
    // Index 0 is the bands, which have their own unlock flag, so below 1 there is nothing to draw
    // from.
    if (highestObstacleIndex_ < 1) return false;
    // A highest index of 3 gives static spikes, electricity or rotating spikes with equal chance.
    // Should the stored number go beyond the orbiting ball, draws past it leave the planet empty.
    const auto type = static_cast<ObstacleType>(engine::uniformInt(1, highestObstacleIndex_));
    return type <= ObstacleType::OrbitingSpikeBall && placeObstacle(type, planet);
}

Obstacle* ObstacleManager::placeObstacle(ObstacleType type, Planet* planet) {
    Obstacle* obstacle = createObstacle(type);
    if (obstacle) obstacle->attachToPlanet(planet);
    return obstacle;
}

ColorRgb ObstacleManager::generateObstacleColor() {
    const size_t index = static_cast<size_t>(std::rand()) % std::size(OBSTACLE_COLORS);
    const ColorRgb color = OBSTACLE_COLORS[index], ground = themeshelper::getCurrentPalette()->obstacleColor;
    // All three channels have to be close to count as blending in. On a ground of 250, 60, 80 the
    // colour 239, 56, 78 differs by 11, 4 and 2, so the next one, 252, 176, 23, is taken; after
    // the last colour comes the first.
    const bool blendsIn =
        std::abs(color.r - ground.r) < 50 && std::abs(color.g - ground.g) < 50 && std::abs(color.b - ground.b) < 50;
    return blendsIn ? OBSTACLE_COLORS[(index + 1) % std::size(OBSTACLE_COLORS)] : color;
}

void ObstacleManager::registerCache(const std::string& name, Cache* cache) {
    // A name can be registered once only; a second cache would take the place of one whose nodes
    // may be in use.
    muvex::Assertion::make(!caches_.contains(name));
    caches_.insert(name, cache);
}

ObstacleManager::Cache* ObstacleManager::getNodeCache(const std::string& name,
                                                      const std::function<engine::Node*()>& make) {
    if (!getCache(name)) {
        // Taking a node out of its parent is thus all it needs to return to the pool.
        const auto isInUse = [](Ref* node) { return static_cast<engine::Node*>(node)->getParent() != nullptr; };
        registerCache(name, Cache::create(make, isInUse));
    }
    return getCache(name);
}

// --- The bubble that warns of the next one ---

engine::Node* ObstacleManager::addFollowPointerBubble(engine::Node* followed) {
    // The list owns the bubble, and the pointer returned is good until reset() clears it.
    arrowBubbles_.pushBack(display().createArrowBubble(running::ship()->getParent(), followed));
    return arrowBubbles_.back();
}

void ObstacleManager::addFollowBubble() {
    followBubble_ = addFollowPointerBubble(running::ship());
    engine::Node* core = Planet::createInnerCircle();
    core->setCascadeOpacityEnabled(true);
    muvex::ResolutionUtil::scaleNodeToWidth(core, 30);
    addCentred(followBubble_, core, 1);
}

bool ObstacleManager::setObstacleOnArrowBubble(Obstacle* obstacle) {
    if (!followBubble_) return false;
    // The old picture goes before the checks, so the bubble never shows the last obstacle's sign
    // for one that has none.
    if (auto* old = followBubble_->getChildByName("obstacle")) old->removeFromParent();
    if (!obstacle) return false;
    const auto* sign = std::ranges::find(BUBBLE_SIGNS, obstacle->getType(), &BubbleSign::type);
    // Bands, monsters, shuffled spikes and guns aren't in the table, so they are never announced.
    if (sign == std::end(BUBBLE_SIGNS)) return false;

    // clang-format off
    muvex::spritehelper::newsprite(sign->picture)->name("obstacle")->color(generateObstacleColor())->stw(sign->width)
        ->anchor({sign->anchorX, 0.5f})->zorder(sign->z)->add(followBubble_)->posrparent({sign->x, 0.5f});
    // clang-format on
    followBubble_->setCascadeOpacityEnabled(true);
    return true;
}

void ObstacleManager::warnOfAll() {
    for (Planet* planet : running::model()->getPlanets()) {
        if (planet->getObstacle()) warnOf(planet);
    }
}

// One after another.
void ObstacleManager::warnOf(Planet* planet) {
    // The bubble is taken, or the planet lies too far along; stepAnnouncements() comes back to the
    // queue when a planet is reached.
    if (announced_ || planet->getSequence() > display().maxSequence()) {
        pendingObstaclePlanets_.push_back(planet);
    } else {
        announce(planet);
    }
}

void ObstacleManager::announce(Planet* planet) {
    // announced_ stays as it was when there is no sign, so the bubble remains free for another
    // planet.
    if (!setObstacleOnArrowBubble(planet->getObstacle())) return;
    announced_ = planet;

    display().setArrowBubbleTarget(followBubble_, planet);
    display().setArrowBubbleCount(followBubble_, planetsUpTo(planet));
}

void ObstacleManager::stopAnnouncing() {
    announced_ = nullptr;
    display().setArrowBubbleTarget(followBubble_, nullptr);
}

void ObstacleManager::stepAnnouncements() {
    if (announced_) {
        display().setArrowBubbleCount(followBubble_, planetsUpTo(announced_));
        // A count of 2 means the planet is the very next one: from planet 7, planet 8 gives 8 + 1
        // - 7 = 2. The queue then waits until the next planet is reached.
        if (planetsUpTo(announced_) <= 2) stopAnnouncing();
        return;
    }
    if (pendingObstaclePlanets_.empty() || !pendingObstaclePlanets_.front()->getObstacle()) return;
    announce(pendingObstaclePlanets_.front());
    // Dropped even if announce() had no sign for it, so that it doesn't hold up those behind it.
    pendingObstaclePlanets_.pop_front();
}

// --- Rivals ---

EnemyShip* ObstacleManager::generateRaceEnemy(Planet* planet) {
    if (!planet) return nullptr;
    EnemyShip* enemy = running::model()->addRaceEnemy(planet);

    auto* sign = muvex::ScreenObject::create();
    const ColorRgb ground = themeshelper::getCurrentPalette()->obstacleColor;
    // True when the channels average more than 128. The words take the inverse of the ground: 200,
    // 180, 100 adds up to 480 and gives words of 55, 75, 155 with a white outline.
    const bool hasDarkWords = ground.r + ground.g + ground.b > 3 * 128;
    auto* words = muvex::labelhelper::newlabel(32, "Follow me!")->name("followMe")->add(sign);
    words->color(255 - ground.r, 255 - ground.g, 255 - ground.b);
    words->getlabel()->enableOutline(engine::ColorRgba(hasDarkWords ? ColorRgb::WHITE : ColorRgb::BLACK), 3);
    // The sign holds a reference to the rival, so it can still ask for its parent after the rival
    // has left the scene, and then removes itself.
    sign->hook().pos(enemy->getPosition()).zOrder(1000).view().updatable([sign, enemy = engine::RefPtr(enemy)](float) {
        if (!enemy->hasParent()) return sign->removeFromView();
        // Upright, and below the ship on the screen.
        sign->setRotation(-display().worldRotationDegrees());
        // At a world rotation of 0 the offset is 60 straight down; at 90 degrees it is 60 to the
        // right in the world.
        sign->setPosition(enemy->getPosition() +
                          engine::Vec2::forAngle(muvex::MathUtils::toRad(display().worldRotationDegrees() - 90)) * 60);
    });
    return enemy;
}

}  // namespace vashtel
