#include "engine/render/Quad.h"

#include "engine/render/RendererState.h"

#include <algorithm>

namespace engine {

namespace {

// The smooth filter mixes two pixels each way. Where the picture has clearly more for each one shown, some are skipped.
constexpr float MOST_PIXELS_FOR_ONE = 2.2f;
constexpr float SMALLEST_TO_HALVE = 8;  // pixels
constexpr int MOST_HALVINGS = 5;
constexpr int FAINTEST_TO_REDUCE = 12;  // opacity, up to 255

// How often a picture of so many pixels is halved to suit the rectangle that shows it.
int halvingsFor(Vec2 pixels, const Renderer::State::Target& target, const Mat4& transform, const Size& size) {
    const Vec2 perUnit(target.projection.m[0] * float(target.width) / 2,
                       target.projection.m[5] * float(target.height) / 2);
    const float* m = transform.m;
    const Vec2 across = Vec2(m[0], m[1]) * perUnit * (size.width * MOST_PIXELS_FOR_ONE);
    const Vec2 up = Vec2(m[4], m[5]) * perUnit * (size.height * MOST_PIXELS_FOR_ONE);
    int halvings = 0;
    while (pixels.x * pixels.x > across.lengthSquared() && pixels.y * pixels.y > up.lengthSquared() &&
           std::min(pixels.x, pixels.y) >= SMALLEST_TO_HALVE && halvings < MOST_HALVINGS) {
        pixels *= 0.5f;
        ++halvings;
    }
    return halvings;
}

// A copy of the part alone, and not the card's own smaller versions of the whole: those let the neighbours on a sheet
// bleed in, and slow down every picture where drawing is done in software.
void reduce(DrawState& state, TextureArea& area, Renderer* renderer, const Mat4& transform, const Size& size) {
    const auto [left, right] = std::minmax({area.left, area.right});
    const auto [top, bottom] = std::minmax({area.top, area.bottom});
    const Vec2 pixels((right - left) * float(state.texture->getPixelsWide()),
                      (bottom - top) * float(state.texture->getPixelsHigh()));
    const int halvings = halvingsFor(pixels, renderer->state().target(), transform, size);
    const bool repeats = left < 0 || top < 0 || right > 1 || bottom > 1;
    if (halvings == 0 || repeats) return;
    Texture* reduced = state.texture->getReduced({left, top, right, bottom}, halvings);
    if (!reduced) return;
    state.texture = reduced;
    const float flippedX = area.left > area.right, flippedY = area.top > area.bottom;
    area = {flippedX, flippedY, 1 - flippedX, 1 - flippedY};
}

}  // namespace

void drawQuad(Renderer* renderer, DrawState state, const Mat4& transform, const Rect& rect, TextureArea area,
              const ColorRgba& color) {
    if (renderer->state().discards()) return;
    // A program of its own may count on the picture's pixels. What can hardly be seen needs no smooth copy, which would
    // part it from its neighbours of the same picture.
    if (state.texture && !state.program && color.a > FAINTEST_TO_REDUCE)
        reduce(state, area, renderer, transform, rect.size);
    placeQuad(renderer->addQuads(state, 1), transform, rect, area, color);
}

}  // namespace engine
