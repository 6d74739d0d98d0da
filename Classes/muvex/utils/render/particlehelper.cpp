/*
 * Builds one effect at a time in a shared instance, so finish a chain before the next create()
 * replaces its particle. Without a particle the setters assert, change nothing and still return
 * the helper.
 */
#include "muvex/utils/render/particlehelper.h"

#include "engine/scene/ParticleEmitter.h"
#include "muvex/view/effects/Particle.h"

namespace muvex::particle {

constinit Helper Helper::instance;

engine::Node* Helper::getNode() { return particle_; }

Helper* Helper::create() {
    instance.particle_ = Particle::create(-1);
    return &instance;
}

Helper* Helper::duration(float seconds) {
    if (Assertion::make(particle_ != nullptr)) particle_->setDuration(seconds);
    return this;
}

// Zero stands for endless, so a computed length that comes out as 0 ends up here too.
Helper* Helper::forever() { return duration(0); }

Helper* Helper::init(const std::string& file) {
    if (!Assertion::make(particle_ != nullptr)) return this;
    particle_->initWithFile(file, true);
    particle_->getEmitter()->updateWithNoTime();
    return this;
}

Helper* Helper::sourcePosition(const engine::Vec2& position) {
    if (Assertion::make(particle_ != nullptr)) particle_->setSourcePosition(position);
    return this;
}

// Writes into the emitter's settings directly, so the emitter must exist by now.
Helper* Helper::sourcePositionVariance(const engine::Vec2& variance) {
    if (Assertion::make(particle_ && particle_->getEmitter())) particle_->getEmitter()->settings().area = variance;
    return this;
}

}  // namespace muvex::particle
