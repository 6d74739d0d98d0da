/*
 * Dresses the ball in sprites and particle trails, and takes them away when the skin is destroyed.
 * The ball must be set first, since the sprites are added to it and the trails follow it. A change
 * of scale ends the old trails, then the subclass builds new ones with the helpers, which load a
 * particle file and adjust its settings.
 */
#include "lumotrine/model/ball/PlayerSkin.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/spritehelper.h"
#include "wires/model/player/Hopper.h"

namespace lumotrine {

using wires::Hopper;

namespace {

constexpr const char* SMOKE = "particles/darkcloud.plist";
constexpr const char* FIRE = "particles/fireball.plist";

void fadeFrom(engine::ParticleEmitter::Settings& trail, const engine::ColorRgbaF& color) {
    trail.startColor = trail.endColor = color;
    trail.endColor.a = 0;
}

}  // namespace

PlayerSkin::~PlayerSkin() {
    destroyEffect();
    destroySprites();
}

void PlayerSkin::setPlayer(engine::Node* ball) {
    muvex::Assertion::make(!ball_);
    // A plain pointer, because the ball holds a counted reference to the skin, and one back would
    // keep both alive for ever.
    ball_ = ball;
    // This waits until the skin is put on, as a constructor wouldn't reach the overrides of a
    // subclass.
    createSprites();
}

void PlayerSkin::createSprites() {
    const auto addPicture = [this](const std::string& path) {
        return muvex::spritehelper::newsprite(path)->add(ball_)->stw(Hopper::SIZE)->center(ball_);
    };
    sprites_.emplace_back(addPicture(spritePath_)->get());
    sprites_.emplace_back(
        addPicture(getShadowSpritePath())->color(0x000000)->opacity(0.2f)->addpos({3, 3})->zorder(-1)->get());
}

void PlayerSkin::destroySprites() {
    for (const auto& sprite : std::exchange(sprites_, {})) sprite->removeFromParent();
}

void PlayerSkin::setRotation(float degrees) {
    // Each sprite turns by itself, so the shadow's offset keeps its direction.
    for (const auto& sprite : sprites_) sprite->setRotation(degrees);
}

// --- The trail ---

void PlayerSkin::createEffect(EffectScale scale) {
    // An unchanged scale leaves the running trail alone instead of starting it again.
    if (std::exchange(scale_, scale) == scale) return;
    destroyEffect();
    doCreateEffect(scale);
}

void PlayerSkin::destroyEffect() {
    for (const auto& trail : std::exchange(trails_, {})) trail->end();
}

void PlayerSkin::hideEffect() {
    for (const auto& trail : trails_) trail->setVisible(false);
}

PlayerSkin::Emitted& PlayerSkin::addTrail(const std::string& file, float startSize, int zOrder) {
    auto* trail = muvex::Particle::create(file, 0);
    trail->setSourcePosition(ball_->getPosition());
    trail->hook().zOrder(zOrder).view().updatable(
        [trail, ball = ball_](float) { trail->setSourcePosition(ball->getPosition()); });
    trails_.emplace_back(trail);

    Emitted& emitted = trail->getEmitter()->settings();
    // Brings the middle start size to the wanted number of radii. With 20 in the file, a radius of
    // 10 and startSize 0.9, growth is 0.45, and it applies to the spreads and end size too. A
    // middle of 0 keeps the file's sizes and avoids a division by zero.
    const float growth = emitted.startSize.middle > 0 ? startSize * Hopper::RADIUS / emitted.startSize.middle : 1;
    for (auto* size : {&emitted.startSize, &emitted.endSize}) *size = {size->middle * growth, size->spread * growth};
    return emitted;
}

void PlayerSkin::createLowEffect(const engine::ColorRgbaF& color) {
    Emitted& smoke = addTrail(SMOKE, 0.9f);
    smoke.area = {Hopper::RADIUS / 2, Hopper::RADIUS / 2};
    smoke.limit /= 2;
    smoke.rate /= 2;
    fadeFrom(smoke, color);
}

void PlayerSkin::addThickSmoke() { addTrail(SMOKE, 1.8f); }

void PlayerSkin::addFlame(Tint tint) {
    Emitted& fire = addTrail(FIRE, 2.7f);
    fire.area = {Hopper::RADIUS, Hopper::RADIUS};
    // Half the life needs only half the limit at the same rate of emission.
    fire.life = {fire.life.middle / 2, fire.life.spread / 2};
    fire.limit /= 2;
    if (tint) fire.startColor = engine::ColorRgbaF(*tint);
}

void PlayerSkin::addBlaze(Tint tint) {
    Emitted& fire = addTrail(FIRE, 3.6f);
    if (tint) fire.startColor = engine::ColorRgbaF(*tint);
}

void PlayerSkin::addSprinkles(std::span<const engine::ColorRgb> palette) {
    Emitted& sprinkles = addTrail("particles/donutTrail.plist", 0.25f, 300);
    if (sprinkles.area.x > 0) sprinkles.area *= 1.8f * Hopper::RADIUS / sprinkles.area.x;
    // The timer belongs to the trail whose settings it changes, so the reference stays valid while
    // it runs. Each call picks one colour for the sprinkles.
    trails_.back()->schedule(
        "color", [&sprinkles, palette](float) { fadeFrom(sprinkles, engine::ColorRgbaF(engine::pickOne(palette))); });
}

}  // namespace lumotrine
