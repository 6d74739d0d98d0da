#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/Range.h"

#include <string>

namespace engine {
class Camera;
class RenderTarget;
class Sprite;
}  // namespace engine

namespace muvex::effect::blur {

// Shows what the running scene holds at this moment as a blurred backdrop: a second camera draws it into a small
// picture, and a sprite shows that at full size. The caller adds camera and sprite to its scene.
class Blur : public engine::Ref {
public:
    // `scale` is the size of the small picture, as a share of the window's.
    virtual bool init(const Range<float>& samples, float scale, float percent, const engine::Vec2& unused,
                      const std::string& fragmentShader);
    void setResolutionPercent(float percent);  // 1 takes the fewest samples, 0 the most

    engine::Camera* getCamera() const { return camera_; }
    engine::Sprite* getSprite() const { return sprite_; }

private:
    AtomicRef<engine::RenderTarget*> target_;
    AtomicRef<engine::Camera*> camera_;
    AtomicRef<engine::Sprite*> sprite_;
    Range<float> samples_;
};

}  // namespace muvex::effect::blur
