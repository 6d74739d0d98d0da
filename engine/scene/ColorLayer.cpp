/*
 * Draws a rectangle of one colour or with a gradient, as a single quad without a texture. The
 * colour is kept as the node's own colour and opacity, so draw() gets it with the parents'
 * influence through the getDisplayed functions. GradientLayer uses that colour for its start and
 * keeps the end colour and both opacities itself. Its draw() places the quad first and then
 * overwrites the colours of the four corners, between which the card blends.
 */
#include "engine/render/Quad.h"
#include "engine/scene/Layer.h"

namespace engine {

namespace {

// Scales each channel by the other's share of 255, rounding down: 200 tinted by 128 gives 100, and
// 255 changes nothing.
ColorRgb tinted(const ColorRgb& color, const ColorRgb& by) {
    return {color.r * by.r / 255, color.g * by.g / 255, color.b * by.b / 255};
}

}  // namespace

ColorLayer* ColorLayer::create() {
    auto* layer = new ColorLayer;
    return created(layer, layer->init());
}

ColorLayer* ColorLayer::create(const ColorRgba& color) {
    auto* layer = new ColorLayer;
    return created(layer, layer->initWithColor(color));
}

ColorLayer* ColorLayer::create(const ColorRgba& color, float width, float height) {
    auto* layer = new ColorLayer;
    return created(layer, layer->initWithColor(color, width, height));
}

bool ColorLayer::init() { return initWithColor(ColorRgba()); }

bool ColorLayer::initWithColor(const ColorRgba& color) {
    if (!Layer::init()) return false;
    setColor(color.rgb());
    setOpacity(color.a);
    return true;
}

bool ColorLayer::initWithColor(const ColorRgba& color, float width, float height) {
    if (!initWithColor(color)) return false;
    setContentSize({width, height});
    return true;
}

void ColorLayer::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    if (!renderer->isWorthDrawing(getDisplayedOpacity())) return;
    placeQuad(renderer->addQuads({nullptr, Blend::Normal, getProgramState()}, 1), transform, {Vec2(), getContentSize()},
              {}, premultiplied(getDisplayedColor(), getDisplayedOpacity()));
}

GradientLayer* GradientLayer::create() {
    auto* layer = new GradientLayer;
    return created(layer, layer->init());
}

GradientLayer* GradientLayer::create(const ColorRgba& start, const ColorRgba& end, const Vec2& along) {
    auto* layer = new GradientLayer;
    return created(layer, layer->initWithColor(start, end, along));
}

bool GradientLayer::init() { return initWithColor({0, 0, 0, 255}, {0, 0, 0, 255}); }

bool GradientLayer::initWithColor(const ColorRgba& start, const ColorRgba& end, const Vec2& along) {
    if (!ColorLayer::initWithColor(ColorRgba(start.rgb()))) return false;
    // The start's alpha is kept apart from the node's opacity, so that fading the layer scales
    // both ends alike.
    startOpacity_ = start.a;
    endColor_ = end.rgb();
    endOpacity_ = end.a;
    along_ = along;
    return true;
}

void GradientLayer::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const int opacity = getDisplayedOpacity();
    // With both ends clear, 0 is passed whatever the layer's own opacity is.
    if (!renderer->isWorthDrawing(startOpacity_ > 0 || endOpacity_ > 0 ? opacity : 0)) return;
    const Node* parent = getParent();
    const bool tintedByParent = parent && parent->isCascadeColorEnabled();
    // The node knows nothing of the end colour, so the parent's tint, which getDisplayedColor()
    // brings to the start, is worked out here by hand.
    const ColorRgb end = tintedByParent ? tinted(endColor_, parent->getDisplayedColor()) : endColor_;
    // Both opacities count: 128 at a displayed opacity of 127 gives 63. Multiplying by alpha
    // before the mixing keeps a clear end from lending its hue to the pixels between.
    const ColorRgbaF from(premultiplied(getDisplayedColor(), startOpacity_ * opacity / 255));
    const ColorRgbaF to(premultiplied(end, endOpacity_ * opacity / 255));

    Vertex* corners = renderer->addQuads({nullptr, Blend::Normal, getProgramState()}, 1);
    placeQuad(corners, transform, {Vec2(), getContentSize()}, {}, {});
    // How far along the way from start to end each corner lies.
    const Vec2 step = along_ == Vec2() ? Vec2(0, -1) : along_;
    const Vec2 farthest(std::max(step.x, 0.0f), std::max(step.y, 0.0f));
    const Vec2 nearest(std::min(step.x, 0.0f), std::min(step.y, 0.0f));
    for (int i = 0; i < 4; ++i) {
        // Taking off the nearest corner's value makes the shares run from 0 to 1, and the divisor
        // is |x| + |y|, so the length of the direction doesn't matter. For (1, -1) the divisor is
        // 2 and corners 0 to 3 reach 1, 2, 0 and 1, which gives shares of 0.5, 1, 0 and 0.5.
        const float reached = (i & 1 ? step.x : 0) + (i & 2 ? step.y : 0) - nearest.x - nearest.y;
        const float share = reached / (farthest.x + farthest.y - nearest.x - nearest.y);
        // Back from 0..1 to 0..255; the added 0.5 makes the cast round to the nearest number.
        const auto mixed = [&](float a, float b) { return static_cast<int>((a + (b - a) * share) * 255 + 0.5f); };
        corners[i].color = {mixed(from.r, to.r), mixed(from.g, to.g), mixed(from.b, to.b), mixed(from.a, to.a)};
    }
}

}  // namespace engine
