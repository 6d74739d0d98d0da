#include "engine/scene/ProgressTimer.h"

#include "engine/base/Log.h"

#include <cmath>
#include <numbers>

namespace engine {

ProgressTimer* ProgressTimer::create(Sprite* sprite) {
    auto* timer = new ProgressTimer;
    return created(timer, timer->initWithSprite(sprite));
}

bool ProgressTimer::initWithSprite(Sprite* sprite) {
    setAnchorPoint({0.5f, 0.5f});
    setSprite(sprite);
    return Node::init();
}

void ProgressTimer::setSprite(Sprite* sprite) {
    sprite_ = sprite;
    if (sprite) setContentSize(sprite->getContentSize());
}

void ProgressTimer::setPercentage(float percent) {
    if (std::isnan(percent)) return assertion();
    percent_ = std::clamp(percent, 0.0f, 100.0f);
}

void ProgressTimer::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const int opacity = sprite_ ? getDisplayedOpacity() * sprite_->getDisplayedOpacity() / 255 : 0;
    if (!sprite_ || !sprite_->getTexture() || percent_ == 0 || !renderer->isWorthDrawing(opacity)) return;

    // The edge of the picture from the top's middle on clockwise, as shares of its sides, up to the hand.
    static constexpr std::pair<float, Vec2> CORNERS[] = {
        {12.5f, {1, 1}}, {37.5f, {1, 0}}, {62.5f, {0, 0}}, {87.5f, {0, 1}}};
    Vec2 edge[6] = {{0.5f, 1}};
    int count = 1;
    for (auto& [percent, corner] : CORNERS)
        if (percent < percent_) edge[count++] = corner;
    const float angle = percent_ / 50 * std::numbers::pi_v<float>;
    const Vec2 hand(std::sin(angle), std::cos(angle));
    edge[count++] = Vec2(0.5f, 0.5f) + hand * (0.5f / std::max(std::abs(hand.x), std::abs(hand.y)));

    const ColorRgb &own = getDisplayedColor(), &picture = sprite_->getDisplayedColor();
    const ColorRgba color =
        premultiplied({own.r * picture.r / 255, own.g * picture.g / 255, own.b * picture.b / 255}, opacity);
    const TextureArea& area = sprite_->getTextureArea();
    const Size& size = getContentSize();
    Vertex* corner = renderer->addTriangles(sprite_->getDrawState(), count - 1);
    for (int i = 1; i < count; ++i) {
        for (Vec2 share : {Vec2(0.5f, 0.5f), edge[i - 1], edge[i]}) {
            if (reverse_) share.x = 1 - share.x;
            const Vec3 at = transform.transformPoint(Vec3(share.x * size.width, share.y * size.height, 0));
            *corner++ = {at.x,
                         at.y,
                         at.z,
                         color,
                         area.left + (area.right - area.left) * share.x,
                         area.bottom + (area.top - area.bottom) * share.y};
        }
    }
}

}  // namespace engine
