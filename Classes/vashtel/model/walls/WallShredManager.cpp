/*
 * Turns the way the ship flies into sound, combos and prizes, driven by the main loop and by three
 * events. Wall contacts feed the grinding sound, arrivals at planets feed the combo and lay the
 * wheel there, and after a level the wheel follows the ship until it rests and a prize is chosen.
 * Once rewardGiven_ is set, the wheel stands still until the game-ended event clears it. init must
 * create the wheel before it calls reset, which already fills it.
 */
#include "vashtel/model/walls/WallShredManager.h"

#include "engine/scene/ProgressTimer.h"
#include "muvex/audio/AudioManager.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/model/wheel/FortuneWheel.h"

namespace vashtel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::audiohelper;
using muvex::EventDispatcher;

namespace {

constexpr float GRIND_GAP = 0.1f;   // seconds without a wall that end a grind
constexpr float GRIND_FADE = 0.2f;  // seconds
constexpr float SLOWEST_COMBO = 8;  // metres a second
constexpr float SHARPEST_COMBO_TURN = 150 * PI / 180;
constexpr float RESTING_SPEED = 5 * muvex::VIEW_TO_PHYSICS;

}  // namespace

WallShredManager* WallShredManager::create() {
    auto* manager = engine::autoreleased(new WallShredManager);
    manager->init();
    return manager;
}

WallShredManager::WallShredManager() = default;

WallShredManager::~WallShredManager() { EventDispatcher::deleteListeners(this); }

void WallShredManager::init() {
    wheel_ = FortuneWheel::create();
    wheel_->hook().pos({-1000, -1000}).view();
    wheel_->setVisible(false);
    reset();

    EventDispatcher::registerListener(VSHGameplayModel::EVENT_GAME_RESTART_BEGIN, this,
                                      [this](muvex::Event*) { wheel_->setVisible(false); });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, this,
                                      [this](muvex::Event* event) { reachPlanet(numberOf(event)); });
    // The two times go back together, since tick compares them. This is also the one place that
    // clears rewardGiven_; reset leaves it alone.
    EventDispatcher::registerListener(display().gameEndedEvent(), this, [this](muvex::Event*) {
        endTimer_ = lastTick_ = 0;
        rewardGiven_ = false;
    });
    running::loop()->addUpdatable(this, [this](float dt) { update(dt); });
}

void WallShredManager::reset() {
    wallEnergy_ = 0;
    updateEnergy();
    highestCombo_ = 0;
    comboArmed_ = false;
    wheel_->reset();
}

void WallShredManager::update(float dt) {
    // Comes before the check below, so that a grinding loop still fades and stops while the model
    // isn't running.
    watchGrinding(dt);
    if (!running::model()->isRunning()) return;  // a ship that stands still under a menu has not come to rest
    // The loss is per call, not per second: a full 1 is gone after about 100 running updates.
    wallEnergy_ = std::max(wallEnergy_ - 0.01f, 0.0f);
    updateEnergy();
    watchCombo();
    running::ship()->setMaxSpeedWithWallEnergy(wallEnergy_);
    if (display().levelIndex() < 1 || rewardGiven_) return;

    Planet* planet = running::model()->getPlanetBySequence(running::model()->getCurrentPlanetSequence());
    // Read before popOutSlice moves it, so that the comparison below notices a new slice.
    const int slice = wheel_->getPoppedSlice();
    if (planet) wheel_->popOutSlice((running::ship()->getPosition() - planet->getPosition()).angle());
    if (!display().hasGameEnded()) return;
    if (slice != wheel_->getPoppedSlice()) tick();
    awaitRest(dt, planet);
}

// --- Along the walls ---

void WallShredManager::setEnergyBar(engine::ProgressTimer* bar) { energyBar_ = bar; }

void WallShredManager::updateEnergy() {
    if (energyBar_) energyBar_->setPercentage(wallEnergy_ * 100);
}

void WallShredManager::shred(Ship* ship, muvex::CollisionEntityHolder*) {
    // Each contact counts here, also one that is no shredding, so a grind once begun lasts until
    // the contacts stop.
    sinceWallContact_ = 0;
    if (grinding_ || !ship->isShreddingWall()) return;
    grinding_ = true;
    // The loop runs only around a grind: muting would start it again under another id.
    if (!audiohelper::exists(grindSound_)) {
        grindSound_ = audiohelper::playpath(soundhelper::wallFrictionWooshConstant, true)->volume(0)->get();
    }
    if (grindSound_ >= 0) muvex::AudioManager::getInstance()->fadeSoundVolume(grindSound_, 0.4f, GRIND_FADE, wheel_);
}

void WallShredManager::watchGrinding(float dt) {
    sinceWallContact_ += dt;
    // The fade-out is over by then: it begins after 0.1 s and takes 0.2 s, while the stop waits
    // for 0.5 s. Until then shred can take up the same loop again.
    if (grindSound_ >= 0 && sinceWallContact_ > GRIND_GAP + 2 * GRIND_FADE) {
        audiohelper::set(std::exchange(grindSound_, -1))->stop();
    }
    if (!grinding_ || sinceWallContact_ <= GRIND_GAP) return;

    grinding_ = false;
    if (grindSound_ >= 0) muvex::AudioManager::getInstance()->fadeSoundVolume(grindSound_, 0, GRIND_FADE, wheel_);
    const int64_t now = muvex::timehelper::currenttimemillis();
    if (running::ship()->isPowerOn() || lastEndSound_ + 500 >= now) return;
    audiohelper::playpath(soundhelper::wallFrictionWooshEnd, false);
    lastEndSound_ = now;
}

// --- From planet to planet ---

void WallShredManager::reachPlanet(int sequence) {
    Planet* planet = running::model()->getPlanetBySequence(sequence);
    if (planet && display().levelIndex() >= 1) layWheelAround(planet);
    // watchCombo measures turns against this heading. Without a body the previous one stays.
    if (running::ship()->getBody()) arrivalDirection_ = running::ship()->getVelocity().normalized();
    // The first arrival after a reset or a break only arms the combo; the second is the first to
    // count.
    if (!std::exchange(comboArmed_, true)) return;

    running::model()->incrementCombo();
    const int combo = running::model()->getCurrentCombo();
    highestCombo_ = std::max(highestCombo_, combo);
    wheel_->handleCombo(combo);
    display().handleCombo(combo);
    display().addScoreEffect(10);
}

void WallShredManager::layWheelAround(Planet* planet) {
    constexpr int GROWING = 1;
    const Planet* next = planet->getNextPlanet();
    const bool isLast = !next || !next->isActive();
    // At a radius of 50 the wheel grows from 100 to 130 wide, or to 170 at the last planet. A next
    // planet that isn't active counts as none.
    const float width = 2 * planet->getRadius() + (isLast ? 70.f : 30.f);
    wheel_->setVisible(true);
    wheel_->setPosition(planet->getPosition());
    wheel_->stopActionByTag(GROWING);
    muvex::ResolutionUtil::scaleNodeToWidth(wheel_, 2 * planet->getRadius());
    actionhelper::newaction()
        ->scaleto(0.25f, width / wheel_->getContentSize().width)
        ->easesineout()
        ->tag(GROWING)
        ->run(wheel_);
}

// It breaks when the ship turns back, also round a planet, or becomes slow.
void WallShredManager::watchCombo() {
    if (!comboArmed_ || !running::ship()->getBody() || running::model()->getCurrentPlanetSequence() < 1) return;
    const Vec2 velocity = running::ship()->getVelocity();
    // The angle is taken from the heading at arrival, not from the last frame, so small turns add
    // up: 140 degrees in all still pass, 160 break the combo.
    if (velocity.length() >= SLOWEST_COMBO && std::abs(velocity.angleTo(arrivalDirection_)) <= SHARPEST_COMBO_TURN)
        return;
    running::model()->resetCombo();
    display().cancelCombo();
    comboArmed_ = false;
}

// --- After the level ---

void WallShredManager::tick() {
    // At most 20 ticks a second; slices passed in between stay silent and aren't made up for.
    if (endTimer_ - lastTick_ < 0.05f) return;
    lastTick_ = endTimer_;
    audiohelper::playpath(soundhelper::wheelTick, false);
}

void WallShredManager::awaitRest(float dt, Planet* planet) {
    endTimer_ += dt;
    b2Body* body = running::ship()->getBody();
    if (!body) return;
    // Brakes the ship: in Box2D a damping of 2 by itself leaves about a seventh of the speed after
    // a second.
    if (endTimer_ > 1.5f) body->SetLinearDamping(2);
    if (running::ship()->getVelocity().length() >= RESTING_SPEED) return;

    FortuneWheelReward* reward = wheel_->selectReward();
    // Without a prize rewardGiven_ stays false, so the next frame tries again.
    if (!reward) return;
    rewardGiven_ = true;
    const bool isGift = reward->kind == FortuneWheelReward::Kind::Gift;
    // A gift has carried -1 until now; it gets its theme only when it is won.
    if (isGift) reward->themeIndex = running::model()->getCoinManager()->keepSurpriseTheme();
    if (planet && isGift) {
        presentGift(reward, planet);
    } else {
        display().showReward(reward);
    }
}

void WallShredManager::presentGift(FortuneWheelReward* reward, Planet* planet) {
    auto* gift = muvex::ScreenObject::create();
    muvex::ContentLoader::init(gift, "giftCircle.png");
    muvex::ResolutionUtil::scaleNodeToWidth(gift, 0.75f * planet->getRadius());
    const float fullScale = gift->getScale();
    gift->setScale(0);
    // Undoes the turn that the camera gives the world, its target less 90 degrees: at a target of
    // 120 the world is turned by 30 and the gift by -30.
    gift->setRotation(90 - muvex::MathUtils::fromRad(display().cameraTargetRotation()));
    gift->hook().pos(planet->getPosition()).zOrder(100).view();

    // Holds a reference of its own, since a reset of the wheel may drop the reward while the gift
    // still moves.
    const auto handOver = [this, reward = engine::RefPtr(reward)] {
        if (rewardGiven_) display().showReward(reward);  // else a new run has begun meanwhile
    };
    const Vec2 skew = wobble();
    // clang-format off
    actionhelper::newaction()->sequence()
        ->scaleto(0.25f, fullScale)->easeelasticout()
        ->skewby(0.1f, skew.x, skew.y)
        ->func(handOver)
        ->skewto(0.5f, 0, 0)->easeelasticout()
        ->delay(0.25f)->removefromview()
        ->end()->run(gift);
    // clang-format on
}

}  // namespace vashtel
