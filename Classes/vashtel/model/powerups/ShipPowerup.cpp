/*
 * Shared workings of the ship's powerups: look, sound, driving and a timed end. A subclass starts
 * its effect in activate() and hands its steps to runAndEnd(), which adds the removal from the
 * ship as the last step. deactivate() undoes whatever is still going on, at whichever step it
 * comes.
 */
#include "vashtel/model/powerups/ShipPowerup.h"

#include "engine/audio/AudioPlayer.h"
#include "engine/base/Random.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/utils/render/ActionUtils.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/ship/Ship.h"

namespace vashtel {

using muvex::actionhelper;
using muvex::audiohelper;

void ShipPowerup::activate() {
    running::loop()->addUpdatable(this, [this](float) { ship_->setPowerupParticleEnabled(true); });
    startSound();
}

void ShipPowerup::deactivate() {
    stopDriving();  // when it is cut short
    endSound();
    if (!running_) return;
    // The call may come from a step of this same action, which must outlive its own removal.
    engine::keepForFrame(running_);
    ship_->stopAction(std::exchange(running_, nullptr));
    // A flicker or blink cut off midway would leave the ship tinted or hidden.
    ship_->setColor(engine::ColorRgb::WHITE);
    ship_->setVisible(true);
    ship_->setOpacity(255);
    ship_->setPowerupParticleEnabled(false);
    if (running::loop()) running::loop()->removeUpdatable(this);
}

// Calls steps at once, so the function may capture locals by reference. A second call replaces the
// sequence still running.
void ShipPowerup::runAndEnd(const std::function<void(actionhelper*)>& steps) {
    if (running_) {
        engine::keepForFrame(running_);
        ship_->stopAction(running_);
    }
    actionhelper* sequence = actionhelper::newaction()->sequence();
    steps(sequence);
    running_ = sequence->func([this] { ship_->removePowerup(); })->end()->runandget(ship_);
}

void ShipPowerup::addFlicker(actionhelper* steps, int times) {
    const auto flicker = [this] {
        // From 100 to 255: 20 becomes 120, while 155 and above end at 255.
        const auto bright = [] { return std::min(255, engine::uniformInt(0, 255) + 100); };
        ship_->setColor({bright(), bright(), bright()});
    };
    steps->repeat(times)->sequence()->func(flicker)->delay(0.04f)->end()->end();
}

void ShipPowerup::addBlink(actionhelper* steps) {
    // The flicker leaves its last random colour behind.
    steps->func([this] { ship_->setColor(engine::ColorRgb::WHITE); })->blink(2, 16);
}

void ShipPowerup::startSound() {
    sound_ = audiohelper::play("audio/superstar.mp3", false, true)->volume(0)->get();
    if (sound_ >= 0) ship_->runAction(audiohelper::fadeto(0.5f, 0.5f));
}

// Not on the ship: a pause would hold up the fade, and the jingle would go on.
void ShipPowerup::endSound() {
    if (sound_ < 0) return;
    // Clearing the number first makes a second call do nothing, as when deactivate() follows a
    // sound that was ended early.
    audiohelper::set(std::exchange(sound_, -1));
    engine::Action* fade = audiohelper::fadeoutandstop(0.5f);
    if (fade && ship_->getParent()) ship_->getParent()->runAction(fade);
}

void ShipPowerup::setSoundPaused(bool paused) const {
    auto& player = engine::AudioPlayer::get();
    // Sounds may have been switched off during the pause.
    paused || audiohelper::issfxmuted() ? player.pause(sound_) : player.resume(sound_);
}

void ShipPowerup::startDriving() {
    driving_ = true;
    ship_->setPowerOn(true, false, true);
    running::model()->setPowerupAdvancesPlanets(true);
}

void ShipPowerup::stopDriving() {
    // Does nothing unless this powerup is driving, so it can be called both at the planned end and
    // again from deactivate().
    if (!std::exchange(driving_, false)) return;
    ship_->setPowerOn(false, false, true);
    running::model()->setPowerupAdvancesPlanets(false);
}

}  // namespace vashtel
