#include "engine/scene/ParticleEmitter.h"

#include "engine/base/LogOnce.h"
#include "engine/base/Random.h"
#include "engine/files/PropertyList.h"
#include "engine/render/Quad.h"
#include "engine/render/TextureCache.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float RADIANS_PER_DEGREE = std::numbers::pi_v<float> / 180;
constexpr int MOST_PARTICLES = 10000;  // whatever a file asks for

// The numbers of a particle file. What is missing or no number reads as 0.
class Reader {
public:
    explicit Reader(const Dictionary* file) : file_(file) {}

    float number(const std::string& key) const { return sound(file_->getText(key)->floatValue()); }
    ParticleEmitter::Spread spread(const std::string& key) const { return {entry(key, 0), entry(key, 1)}; }
    Vec2 point(const std::string& key) const { return {entry(key, 0), entry(key, 1)}; }
    ColorRgbaF color(const std::string& key) const {
        if (!file_->getArray(key)) return {1, 1, 1, 1};
        return {entry(key, 0), entry(key, 1), entry(key, 2), entry(key, 3)};
    }

private:
    static float sound(float value) { return std::isfinite(value) ? value : 0; }

    float entry(const std::string& key, std::size_t index) const {
        const Array* list = file_->getArray(key);
        Ref* value = list ? list->at(index) : nullptr;
        if (auto* real = dynamic_cast<FloatObject*>(value)) return sound(real->getValue());
        if (auto* integer = dynamic_cast<IntObject*>(value)) return static_cast<float>(integer->getValue());
        return 0;
    }

    const Dictionary* file_;
};

float drawn(const ParticleEmitter::Spread& from) { return from.middle + from.spread * uniformFloat(-1, 1); }

ColorRgbaF mix(const ColorRgbaF& a, const ColorRgbaF& b, float share) {
    return {std::lerp(a.r, b.r, share), std::lerp(a.g, b.g, share), std::lerp(a.b, b.b, share),
            std::lerp(a.a, b.a, share)};
}

}  // namespace

ParticleEmitter* ParticleEmitter::create(const std::string& plist) {
    auto* emitter = new ParticleEmitter;
    return created(emitter, emitter->initWithFile(plist));
}

ParticleEmitter::ParticleEmitter() = default;
ParticleEmitter::~ParticleEmitter() = default;

bool ParticleEmitter::initWithFile(const std::string& plist) {
    if (!Node::init()) return false;
    const Dictionary* file = readPropertyList(plist);
    if (file->count() == 0) logErrorOnce(plist, "%s describes no particles", plist.c_str());
    const Reader read(file);
    settings_.rate = read.number("rate");
    settings_.limit = static_cast<int>(std::clamp(read.number("limit"), 0.0f, float(MOST_PARTICLES)));
    settings_.duration = read.number("duration");
    settings_.life = read.spread("life");
    settings_.angle = read.spread("angle");
    settings_.speed = read.spread("speed");
    settings_.startSize = read.spread("startSize");
    settings_.endSize = read.spread("endSize");
    settings_.spin = read.spread("spin");
    settings_.gravity = read.point("gravity");
    settings_.source = read.point("source");
    settings_.area = read.point("area");
    settings_.startColor = read.color("startColor");
    settings_.endColor = read.color("endColor");
    const std::string picture = file->getText("texture")->getText();
    if (!picture.empty()) {
        setTexture(TextureCache::get().add(picture));
        if (!texture_) setTexture(Texture::missing());
    }
    reset();
    return true;
}

void ParticleEmitter::reset() {
    particles_.clear();
    elapsed_ = owed_ = 0;
    active_ = true;
}

void ParticleEmitter::stop() {
    active_ = false;
    owed_ = 0;
}

int ParticleEmitter::getParticleCount() const { return static_cast<int>(particles_.size()); }

void ParticleEmitter::onEnter() {
    Node::onEnter();
    scheduleUpdate();
}

void ParticleEmitter::emit() {
    const auto& now = settings_;
    Particle particle;
    particle.life = drawn(now.life);
    if (!(particle.life > 0)) return;
    particle.home = getPosition();
    particle.at = now.source + now.area * Vec2(uniformFloat(-1, 1), uniformFloat(-1, 1));
    particle.speed = Vec2::forAngle(drawn(now.angle) * RADIANS_PER_DEGREE) * drawn(now.speed);
    particle.gravity = now.gravity;
    particle.startSize = std::max(drawn(now.startSize), 0.0f);
    particle.endSize = std::max(drawn(now.endSize), 0.0f);
    particle.spin = drawn(now.spin);
    particle.startColor = now.startColor;
    particle.endColor = now.endColor;
    particles_.push_back(particle);
}

void ParticleEmitter::update(float dt) {
    if (active_ && settings_.duration >= 0 && elapsed_ >= settings_.duration) stop();
    elapsed_ += dt;
    if (active_ && settings_.rate > 0) {
        const int room = settings_.limit - getParticleCount();
        owed_ = std::min(owed_ + settings_.rate * dt, static_cast<float>(std::max(room, 0)) + 1);
        for (int i = 0; i < room && owed_ >= 1; ++i, --owed_) emit();
    }
    for (Particle& particle : particles_) {
        particle.age += dt;
        particle.speed += particle.gravity * dt;
        particle.at += particle.speed * dt;
        particle.angle += particle.spin * dt;
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
}

void ParticleEmitter::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const int opacity = getDisplayedOpacity();
    if (!texture_ || particles_.empty() || !renderer->isWorthDrawing(opacity)) return;
    const ColorRgbaF tint(getDisplayedColor(), static_cast<float>(opacity) / 255);
    const Size picture = texture_->getContentSize();
    const Size shape = picture / std::max(picture.width, picture.height);

    // Particles stay where they are when the emitter moves on.
    Mat4 toNode = getNodeToParentTransform();
    toNode.m[12] = toNode.m[13] = toNode.m[14] = 0;
    toNode = toNode.inverted();
    const Vec2 here = getPosition();

    Vertex* corner = renderer->addQuads({texture_, Blend::Normal, getProgramState()}, getParticleCount());
    for (const Particle& particle : particles_) {
        const float share = particle.age / particle.life;
        const float size = std::lerp(particle.startSize, particle.endSize, share);
        const Vec2 half = Vec2(shape) * (size / 2);
        const Vec2 across = Vec2::forAngle(-particle.angle * RADIANS_PER_DEGREE), up = across.perpendicular();
        const Vec2 center = particle.at + toNode.transformPoint(particle.home - here);
        const ColorRgbaF own = mix(particle.startColor, particle.endColor, share);
        const float alpha = std::clamp(own.a, 0.0f, 1.0f) * tint.a;
        const auto byte = [&](float part, float by) {
            return static_cast<int>(std::clamp(part, 0.0f, 1.0f) * by * alpha * 255 + 0.5f);
        };
        const ColorRgba color(byte(own.r, tint.r), byte(own.g, tint.g), byte(own.b, tint.b), byte(1, 1));
        for (const Vec2& side : {Vec2(-1, -1), Vec2(1, -1), Vec2(-1, 1), Vec2(1, 1)}) {
            const Vec2 at = center + across * (half.x * side.x) + up * (half.y * side.y);
            const Vec3 placed = transform.transformPoint(Vec3(at.x, at.y, 0));
            *corner++ = {placed.x, placed.y, placed.z, color, (side.x + 1) / 2, (1 - side.y) / 2};
        }
    }
}

}  // namespace engine
