/*
 * Counts a timed run from 0 to 1 and draws what is left as a shrinking dial that turns red. The
 * restart event resets it and decides by the game mode whether it takes part; the next planet
 * sequence event starts it. From then on update() adds time and a clock that is picked up takes
 * some off. Both end in updateProgress(), which clamps the value, paints the dial and destroys the
 * ship at 1.
 */
#include "vashtel/view/hud/ClockMeter.h"

#include "engine/base/Random.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/MathUtils.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/pickups/Clock.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"

#include <algorithm>
#include <numbers>

namespace vashtel {

using muvex::EventDispatcher;

namespace {

constexpr float CLOCK_SECOND = 0.05f;  // of the whole face
constexpr int PULSE_TAG = 13;
constexpr engine::ColorRgb CALM{240, 240, 240}, LATE{255, 70, 70};  // they tint a yellow face

}  // namespace

ClockMeter::~ClockMeter() { EventDispatcher::deleteListeners(this); }

bool ClockMeter::init() {
    spritehelper::set(this)->init("ui/clockouter.png")->name("clockMeter")->stw(80)->posr({0.5f, 0.8f});
    fullScale_ = getScale();
    spritehelper::newsprite("ui/disc.png")->color(43, 35, 80)->zorder(-2)->stw(57)->add(this)->center(nullptr);
    timer_ = engine::ProgressTimer::create(spritehelper::newsprite("ui/clockinner.png")->getsprite());
    timer_->setReverseDirection(true);
    nodehelper::set(timer_)->zorder(-1)->stw(55)->color(CALM)->add(this)->center(nullptr);

    EventDispatcher::registerListener(VSHGameplayModel::EVENT_GAME_RESTART_BEGIN, this,
                                      [this](muvex::Event*) { reset(); });
    EventDispatcher::registerListener(Clock::ON_CLOCK_PICKEDUP, this, [this](muvex::Event*) {
        if (!enabled_) return;
        // Two of the twenty seconds come back, so 0.50 becomes 0.40. Near the start the result may
        // be negative until updateProgress() clamps it to 0.
        elapsed_ -= 2 * CLOCK_SECOND;
        updateProgress();
    });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, this, [this](muvex::Event*) {
        if (enabled_) setRunning(true);
    });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_PLANET_ADDED, this, [this](muvex::Event* event) {
        if (auto* planet = muvex::senderOf<Planet>(event); planet && enabled_) addClocks(planet);
    });
    return true;
}

void ClockMeter::reset() {
    setRunning(false);
    elapsed_ = previousElapsed_ = 0;
    hurryShown_ = false;
    stopActionByTag(PULSE_TAG);
    // A pulse stopped halfway leaves the face enlarged, so its scale has to be put back by hand.
    setScale(fullScale_);
    updateProgress();
    enabled_ = running::model()->getGameMode() == GameMode::Timed;
    running::scene()->setClockMeterVisible(enabled_);
}

void ClockMeter::setPaused(bool paused) {
    paused_ = paused;
    if (paused) {
        pause();
    } else {
        resume();
    }
}

void ClockMeter::setRunning(bool running) {
    if (std::exchange(running_, running) == running) return;
    if (running) {
        scheduleUpdate();
    } else {
        unscheduleUpdate();
    }
}

void ClockMeter::update(float dt) {
    // Nobody runs out of time behind the reward for a won level, or after a crash.
    if (paused_ || flow()->isGameHasEnded() || running::model()->getShip()->isDestroyed()) return;
    elapsed_ += dt * CLOCK_SECOND;
    // Pulses when a frame enters another whole second beyond 0.75: from 0.799 to 0.801 the floor
    // goes from 15 to 16.
    if (elapsed_ > 0.75f && std::floor(elapsed_ / CLOCK_SECOND) != std::floor(previousElapsed_ / CLOCK_SECOND)) {
        // A pulse lasts 1.25 seconds but the next is due after one, so the old one has to go
        // first. The way back aims at fullScale_ itself, which keeps repeated pulses from adding
        // up.
        stopActionByTag(PULSE_TAG);
        actionhelper::newaction()
            ->sequence()
            ->scaleby(0.25f, 1.5f)
            ->scaleto(1, fullScale_)
            ->end()
            ->tag(PULSE_TAG)
            ->run(this);
    }
    const bool late = elapsed_ > 0.8f;
    if (late && !hurryShown_) showHurryUp();
    // A clock that brings the time back to 0.8 or less clears the flag, so the warning comes again
    // at the next crossing.
    hurryShown_ = late;
    previousElapsed_ = elapsed_;
    updateProgress();
}

void ClockMeter::updateProgress() {
    elapsed_ = std::clamp(elapsed_, 0.0f, 1.0f);
    timer_->setPercentage((1 - elapsed_) * 100);
    // In the last five seconds.
    const float haste = std::clamp((elapsed_ - 0.75f) * 5, 0.0f, 1.0f);
    // At 0.85 haste is about 0.5, and green is halfway from 240 to 70, near 155. From 0.95 on the
    // colour is fully LATE.
    const auto blend = [haste](int from, int to) { return static_cast<int>(std::lerp(from, to, haste)); };
    timer_->setColor({blend(CALM.r, LATE.r), blend(CALM.g, LATE.g), blend(CALM.b, LATE.b)});
    if (!running_ || elapsed_ < 1) return;
    // This comes before the ship is destroyed, so that a call from within the destruction returns
    // at the check above.
    setRunning(false);
    running::scene()->showRisingMessage("Ran out of time :(");
    running::model()->getShip()->destroyDueToOutOfTime();
}

void ClockMeter::showHurryUp() {
    running::scene()->showRisingMessage("Hurry up!");
    muvex::audiohelper::play("audio/counttimer.mp3", false, true);
}

void ClockMeter::addClocks(Planet* planet) {
    constexpr float HALF_GAP = 15;
    if (engine::uniformInt(0, 3) != 0) return;
    const int count = engine::uniformInt(2, 4);
    const float radius = planet->getRadius() - 30;
    if (radius < HALF_GAP) return;

    float angle = engine::uniformFloat(0, 2 * std::numbers::pi_v<float>);
    // Neighbours lie 30 units apart whatever the radius: on a circle of 30 the step is twice
    // asin(0.5), or 60 degrees. The check above keeps the ratio within the 1 that asin() allows.
    for (int i = 0; i < count; ++i, angle += 2 * std::asin(HALF_GAP / radius)) {
        Clock* clock = running::model()->createClock();
        nodehelper::set(clock)->pos(planet->getPosition() + Vec2::forAngle(angle) * radius);
        nodehelper::set(clock)->rot(muvex::MathUtils::fromRad(angle) + 90)->color(dress::palette().planetColor);
        clock->hook().zOrder(200).view().updatableAgain();
        clock->initCollision();
        planet->addClock(clock);
    }
}

}  // namespace vashtel
