#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <string>

namespace engine {
class ParticleEmitter;
}

namespace muvex {

// A particle effect in the game world. It can end by itself, and leaves when its last particle has gone.
class Particle : public ScreenObject {
public:
    // Seconds; 0 goes on for ever, below 0 is a puff of half a second.
    static Particle* create(float duration);
    static Particle* create(const std::string& file, float duration, bool emitting = true);

    virtual bool initWithFile(const std::string& file, bool emitting);  // not emitting: waits for start()
    void setDuration(float seconds);                                    // before initWithFile()

    virtual void start();
    virtual void end();
    virtual void end(float dt);
    void removeFromView() override;

    // These need the file.
    void setSourcePosition(const engine::Vec2& position);
    virtual void moveSource(const engine::Vec2& delta);
    void setEmissionRate(int particlesPerSecond);
    void setColors(const engine::ColorRgbaF& born, const engine::ColorRgbaF& dying);
    engine::ParticleEmitter* getEmitter() const { return emitter_; }

protected:
    virtual void monitorEmissionEnd(float dt);

private:
    int initialRate_ = 0;
    float duration_ = 0;
    engine::ParticleEmitter* emitter_ = nullptr;  // a child
};

}  // namespace muvex
