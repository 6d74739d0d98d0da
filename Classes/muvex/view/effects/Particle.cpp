/*
 * Loads a particle effect from a file, lets it run for a set time and takes it out of the world
 * once its last particle has died. Loading makes the emitter and starts the clock; end() then
 * turns the emission off and watches the particle count until it reaches zero. Source, colours and
 * rate can be changed in between, and those calls do nothing while there is no emitter.
 */
#include "muvex/view/effects/Particle.h"

#include "engine/scene/ParticleEmitter.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/view/GameplayView.h"

namespace muvex {

using engine::ParticleEmitter;
using engine::Vec2;

Particle* Particle::create(float duration) {
    auto* particle = autoreleased(new Particle);
    particle->duration_ = duration;
    return particle;
}

Particle* Particle::create(const std::string& file, float duration, bool emitting) {
    Particle* particle = create(duration);
    particle->initWithFile(file, emitting);
    return particle;
}

bool Particle::initWithFile(const std::string& file, bool emitting) {
    const bool ready = ScreenObject::init();
    Assertion::make(emitter_ == nullptr);
    emitter_ = ParticleEmitter::create(file);
    // Kept for start() to restore, so it has to be read before the rate is set to 0. The fraction
    // is lost: 12.5 comes back as 12.
    initialRate_ = static_cast<int>(emitter_->settings().rate);
    if (!emitting) setEmissionRate(0);
    addChild(emitter_);

    if (duration_ == 0) {
        emitter_->settings().duration = -1;
    } else {
        // The time runs from loading, not from start(), so an effect that waits uses it up as
        // well.
        scheduleOnce("end", duration_ > 0 ? duration_ : 0.5f, [this](float dt) { end(dt); });
    }
    return ready;
}

void Particle::setDuration(float seconds) {
    Assertion::make(emitter_ == nullptr);
    duration_ = seconds;
}

void Particle::start() {
    if (!Assertion::make(emitter_ != nullptr)) return;
    emitter_->reset();
    setEmissionRate(initialRate_);
}

void Particle::end() { end(0); }

void Particle::end(float) {
    unschedule("end");
    setEmissionRate(0);
    // Particles already in the air live on; removing the node at once would cut them off.
    schedule("leave", [this](float dt) { monitorEmissionEnd(dt); });
}

void Particle::monitorEmissionEnd(float) {
    if (!emitter_ || emitter_->getParticleCount() == 0) removeFromView();
}

void Particle::removeFromView() {
    GameplaySession* session = GameplaySession::getInstance();
    if (session && session->getView() && session->getView()->tryRemoveScreenObject(this)) return;
    removeFromParent();
}

void Particle::setSourcePosition(const Vec2& position) {
    if (emitter_) emitter_->settings().source = position;
}

void Particle::moveSource(const Vec2& delta) {
    if (emitter_) emitter_->settings().source += delta;
}

void Particle::setColors(const engine::ColorRgbaF& born, const engine::ColorRgbaF& dying) {
    if (!emitter_) return;
    emitter_->settings().startColor = born;
    emitter_->settings().endColor = dying;
}

void Particle::setEmissionRate(int particlesPerSecond) {
    if (emitter_) emitter_->settings().rate = static_cast<float>(particlesPerSecond);
}

}  // namespace muvex
