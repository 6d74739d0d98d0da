#pragma once

#include "engine/math/Vec2.h"
#include "engine/render/ShaderProgram.h"
#include "engine/scene/Node.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <vector>

namespace engine {
class Texture;
}

namespace muvex {

// Any simple polygon, filled with a texture that repeats in the coordinates of its points. Textures only repeat when
// both their sides are powers of two.
class FilledPolygon : public engine::Node {
public:
    // With determineBounds the polygon's lower left corner moves to the node's origin and the node gets its size,
    // measured at least up to where the origin of the points was.
    static FilledPolygon* create(engine::Texture* texture, const std::vector<engine::Vec2>& points,
                                 bool determineBounds);

    virtual bool init(engine::Texture* texture, const std::vector<engine::Vec2>& points, bool determineBounds);
    virtual void setTexturePolygon(const std::vector<engine::Vec2>& points, bool determineBounds);
    virtual void setTexture(engine::Texture* texture);
    virtual engine::Texture* getTexture() const { return texture_; }
    virtual void setBlendFunc(engine::Blend blend) { blend_ = blend; }
    virtual engine::Blend getBlendFunc() const { return blend_; }
    virtual const engine::Vec2& getBoundsOrigin() const { return boundsOrigin_; }
    virtual bool isDetermineBounds() const { return determineBounds_; }

    void draw(engine::Renderer* renderer, const engine::Mat4& transform, uint32_t flags) override;
    void onDraw(const engine::Mat4& transform, uint32_t flags);
    virtual void updateColor();  // takes over the displayed colour and opacity, which tint the texture

protected:
    void onDisplayedColorChanged() override { updateColor(); }
    virtual void calculateTextureCoordinates();

private:
    AtomicRef<engine::Texture*> texture_;
    std::vector<engine::Vec2> vertices_;
    std::vector<engine::Vec2> textureCoordinates_;
    engine::Vec2 boundsOrigin_;
    engine::ColorRgba color_{255, 255, 255, 255};  // premultiplied
    bool determineBounds_ = false;
    engine::Blend blend_ = engine::Blend::Normal;
};

}  // namespace muvex
