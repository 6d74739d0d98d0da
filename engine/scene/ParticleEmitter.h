#pragma once

#include "engine/render/Texture.h"
#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace engine {

// Small pictures that fly from a source. What is set while it runs counts for the particles emitted from then
// on. Live particles keep their place when the source moves, and follow the emitter's parent.
class ParticleEmitter : public Node {
public:
    // A middle value, and how far single particles may lie from it on either side.
    struct Spread {
        float middle = 0;
        float spread = 0;
    };
    struct Settings {
        float rate = 0;       // a second
        float duration = -1;  // seconds; -1: for ever
        int limit = 0;        // particles alive at once
        Spread life;          // seconds
        Spread angle;         // degrees, 0 right, 90 up
        Spread speed;
        Spread startSize;
        Spread endSize;
        Spread spin;  // degrees a second
        Vec2 gravity;
        Vec2 source;
        Vec2 area;  // the spread of the source
        ColorRgbaF startColor{1, 1, 1, 1};
        ColorRgbaF endColor{1, 1, 1, 1};
    };

    // A missing file gives an emitter that emits nothing and ends.
    static ParticleEmitter* create(const std::string& plist);
    ParticleEmitter();
    ~ParticleEmitter() override;
    bool initWithFile(const std::string& plist);

    Settings& settings() { return settings_; }
    const Settings& settings() const { return settings_; }
    void setTexture(Texture* texture) { texture_ = texture; }
    Texture* getTexture() const { return texture_; }

    void stop();   // emits no more; live particles finish
    void reset();  // begins anew, without live particles
    bool isActive() const { return active_; }
    int getParticleCount() const;

    void update(float dt) override;
    void updateWithNoTime() { update(0); }
    void onEnter() override;
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    struct Particle {
        Vec2 at;    // from the emitter's place
        Vec2 home;  // where the emitter lay in its parent when the particle was born
        Vec2 speed;
        Vec2 gravity;
        float age = 0;
        float life = 0;  // seconds
        float startSize = 0;
        float endSize = 0;
        float angle = 0;  // degrees
        float spin = 0;
        ColorRgbaF startColor;
        ColorRgbaF endColor;
    };

    void emit();

    Settings settings_;
    RefPtr<Texture> texture_;
    std::vector<Particle> particles_;
    float elapsed_ = 0;
    float owed_ = 0;  // particles due but not emitted yet
    bool active_ = true;
};

}  // namespace engine
