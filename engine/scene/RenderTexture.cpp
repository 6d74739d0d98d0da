#include "engine/scene/RenderTexture.h"

#include "engine/render/Screen.h"

#include <cmath>

namespace engine {

RenderTexture* RenderTexture::create(float width, float height) {
    auto* picture = new RenderTexture;
    return created(picture, picture->initWithSize(width, height));
}

bool RenderTexture::initWithSize(float width, float height) {
    const float scale = Screen::get().contentScale;
    const auto pixels = [&](float units) { return std::max(1, static_cast<int>(std::ceil(units * scale))); };
    if (!std::isfinite(width) || !std::isfinite(height) || !Node::init()) return false;
    target_ = RenderTarget::create(pixels(width), pixels(height));
    if (!target_) return false;
    if (sprite_) sprite_->removeFromParent();
    sprite_ = Sprite::createWithTexture(target_->getTexture(), {0, 0, width, height});
    sprite_->setFlippedY(true);  // what the card has drawn lies upside down
    addChild(sprite_);
    return true;
}

void RenderTexture::begin() {
    if (!target_) return;
    const Size size = target_->getTexture()->getContentSize();
    const float depth = 2 * std::max(size.height, Screen::get().designSize.height);
    target_->begin(
        Mat4::orthographic(origin_.x, origin_.x + size.width, origin_.y, origin_.y + size.height, -depth, depth));
}

void RenderTexture::beginWithClear(float r, float g, float b, float a) {
    if (!target_) return;
    begin();
    target_->clear({r, g, b, a});
}

void RenderTexture::end() {
    if (target_) target_->end();
}

void RenderTexture::clear(float r, float g, float b, float a) {
    beginWithClear(r, g, b, a);
    end();
}

bool RenderTexture::saveToFile(const std::string& name, bool withAlpha) {
    if (!target_) return false;
    Image image = target_->read();
    if (!withAlpha)
        for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return Files::get().writeBytes(name, encodePng(image));
}

}  // namespace engine
