#pragma once

#include "engine/render/Renderer.h"

namespace engine {

// The part of a texture that a picture shows: 0..1 from the top left. Swapped sides mirror it.
struct TextureArea {
    float left = 0;
    float top = 0;
    float right = 1;
    float bottom = 1;
};

constexpr ColorRgba premultiplied(const ColorRgb& color, int alpha) {
    if (alpha == 255) return ColorRgba(color);
    return {color.r * alpha / 255, color.g * alpha / 255, color.b * alpha / 255, alpha};
}

// Fills in the four corners of a rectangle that lies below a transform.
inline void placeQuad(Vertex* corner, const Mat4& transform, const Rect& rect, const TextureArea& area,
                      const ColorRgba& color) {
    const float* m = transform.m;
    const Vec3 acrossUnit(m[0], m[1], m[2]), upUnit(m[4], m[5], m[6]);
    const Vec3 across = acrossUnit * rect.size.width, up = upUnit * rect.size.height;
    const Vec3 low = acrossUnit * rect.origin.x + upUnit * rect.origin.y + Vec3(m[12], m[13], m[14]);
    const Vec3 high = low + up;
    corner[0] = {low.x, low.y, low.z, color, area.left, area.bottom};
    corner[1] = {low.x + across.x, low.y + across.y, low.z + across.z, color, area.right, area.bottom};
    corner[2] = {high.x, high.y, high.z, color, area.left, area.top};
    corner[3] = {high.x + across.x, high.y + across.y, high.z + across.z, color, area.right, area.top};
}

// Draws such a rectangle. Where it shows a picture at less than half its size, a reduced copy is taken, so that the
// edges stay smooth.
void drawQuad(Renderer* renderer, DrawState state, const Mat4& transform, const Rect& rect, TextureArea area,
              const ColorRgba& color);

}  // namespace engine
