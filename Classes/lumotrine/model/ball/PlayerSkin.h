#pragma once

#include "engine/scene/ParticleEmitter.h"
#include "muvex/view/effects/Particle.h"

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace lumotrine {

// The look of the ball: a picture, its shadow, and a trail that grows with the streak. All of it goes with the skin.
class PlayerSkin : public engine::Ref {
public:
    enum class EffectScale { LOW, MEDIUM, HIGH, NONE };

    ~PlayerSkin() override;

    const std::string& getSpritePath() const { return spritePath_; }
    virtual std::string getShadowSpritePath() const { return spritePath_; }

    void setPlayer(engine::Node* ball);  // once; the ball keeps the skin
    void setRotation(float degrees);
    void destroySprites();

    void createEffect(EffectScale scale);  // in place of the last, unless that is the same
    void destroyEffect();                  // what is in the air dies away
    void hideEffect();                     // at once
    EffectScale getEffectScale() const { return scale_; }

protected:
    using Tint = std::optional<engine::ColorRgb>;  // none: as in the file

    explicit PlayerSkin(std::string spritePath) : spritePath_(std::move(spritePath)) {}

    virtual void createSprites();
    virtual void doCreateEffect(EffectScale scale) = 0;

    void createLowEffect(const engine::ColorRgbaF& color);
    void addThickSmoke();
    void addFlame(Tint tint = {});
    void addBlaze(Tint tint = {});
    void addSprinkles(std::span<const engine::ColorRgb> palette);  // which must last

private:
    using Emitted = engine::ParticleEmitter::Settings;

    Emitted& addTrail(const std::string& file, float startSize, int zOrder = 299);  // the size in radii of the ball

    std::string spritePath_;
    engine::Node* ball_ = nullptr;
    std::vector<engine::RefPtr<engine::Node>> sprites_;
    std::vector<engine::RefPtr<muvex::Particle>> trails_;
    EffectScale scale_ = EffectScale::NONE;
};

}  // namespace lumotrine
