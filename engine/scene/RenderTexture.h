#pragma once

#include "engine/render/RenderTarget.h"
#include "engine/scene/Sprite.h"

namespace engine {

// A picture that the game draws itself: begin(), visit() nodes by hand, end(). Works at once and anywhere. Its own
// sprite stands upright, centred on the origin, and takes children; a new sprite on its texture is upside down.
class RenderTexture : public Node {
public:
    static RenderTexture* create(float width, float height);  // units
    bool initWithSize(float width, float height);

    void begin();  // what was drawn before stays
    void beginWithClear(float r, float g, float b, float a);
    void end();
    void clear(float r, float g, float b, float a);

    // Which place lies in its lower-left corner: to take a part of the screen, visit the scene from there.
    void setOrigin(const Vec2& origin) { origin_ = origin; }

    Sprite* getSprite() const { return sprite_; }
    Texture* getTexture() const { return target_ ? target_->getTexture() : nullptr; }
    // Below the writable folder, as PNG.
    bool saveToFile(const std::string& name, bool withAlpha = true);

private:
    RefPtr<RenderTarget> target_;
    RefPtr<Sprite> sprite_;
    Vec2 origin_;
};

}  // namespace engine
