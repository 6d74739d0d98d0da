#include "engine/scene/Sprite.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/render/TextureCache.h"

#include <utility>

namespace engine {

namespace {

// Pictures that can't be read are replaced, so that what is laid out by their size stays whole.
Texture* textureOrTile(const std::string& file) {
    Texture* texture = TextureCache::get().add(file);
    return texture ? texture : Texture::missing();
}

Rect wholeOf(const Texture* texture) { return {Vec2(), texture ? texture->getContentSize() : Size()}; }

}  // namespace

Sprite* Sprite::create() {
    auto* sprite = new Sprite;
    return created(sprite, sprite->init());
}

Sprite* Sprite::create(const std::string& file) {
    auto* sprite = new Sprite;
    return created(sprite, sprite->initWithFile(file));
}

Sprite* Sprite::create(const std::string& file, const Rect& rect) {
    return createWithTexture(textureOrTile(file), rect);
}

Sprite* Sprite::createWithTexture(Texture* texture) { return createWithTexture(texture, wholeOf(texture)); }

Sprite* Sprite::createWithTexture(Texture* texture, const Rect& rect) {
    auto* sprite = new Sprite;
    return created(sprite, sprite->initWithTexture(texture, rect));
}

Sprite* Sprite::createWithSpriteFrame(SpriteFrame* frame) {
    auto* sprite = new Sprite;
    return created(sprite, sprite->initWithSpriteFrame(frame));
}

Sprite* Sprite::createWithSpriteFrameName(const std::string& name) {
    SpriteFrame* frame = SpriteFrameCache::get().find(name);
    if (frame) return createWithSpriteFrame(frame);
    logMissingPictureOnce(name, "No picture \"%s\" in any sheet", name.c_str());
    return createWithTexture(Texture::missing());
}

bool Sprite::init() { return initWithTexture(nullptr, Rect()); }
bool Sprite::initWithFile(const std::string& file) { return initWithTexture(textureOrTile(file)); }
bool Sprite::initWithTexture(Texture* texture) { return initWithTexture(texture, wholeOf(texture)); }

bool Sprite::initWithTexture(Texture* texture, const Rect& rect) {
    if (!Node::init()) return false;
    setAnchorPoint({0.5f, 0.5f});
    setTexture(texture);
    setTextureRect(rect);
    return true;
}

bool Sprite::initWithSpriteFrame(SpriteFrame* frame) {
    if (!frame || !initWithTexture(frame->getTexture(), frame->getRect())) return false;
    frame_ = frame;
    return true;
}

void Sprite::setTexture(Texture* texture) {
    const bool wasEmpty = !texture_;
    texture_ = texture;
    frame_ = nullptr;
    if (wasEmpty && texture)
        setTextureRect(wholeOf(texture));
    else
        updateTextureArea();
}

void Sprite::setTexture(const std::string& file) {
    setTexture(textureOrTile(file));
    setTextureRect(wholeOf(texture_));
}

void Sprite::setTextureRect(const Rect& rect) {
    rect_ = rect;
    frame_ = nullptr;
    updateTextureArea();
    setContentSize(rect.size);
}

void Sprite::setSpriteFrame(SpriteFrame* frame) {
    if (!frame) return assertion();
    const RefPtr<SpriteFrame> shown = frame;  // it may be held by nobody but the one before
    setTexture(frame->getTexture());
    setTextureRect(frame->getRect());
    frame_ = shown;
}

void Sprite::setSpriteFrame(const std::string& name) {
    SpriteFrame* frame = SpriteFrameCache::get().find(name);
    if (!frame) return logMissingPictureOnce(name, "No picture \"%s\" in any sheet", name.c_str());
    setSpriteFrame(frame);
}

void Sprite::setFlippedX(bool flipped) {
    flippedX_ = flipped;
    updateTextureArea();
}

void Sprite::setFlippedY(bool flipped) {
    flippedY_ = flipped;
    updateTextureArea();
}

void Sprite::updateTextureArea() {
    if (!texture_) return;
    const Size whole = texture_->getContentSize();
    area_ = {rect_.getMinX() / whole.width, rect_.getMinY() / whole.height, rect_.getMaxX() / whole.width,
             rect_.getMaxY() / whole.height};
    if (flippedX_) std::swap(area_.left, area_.right);
    if (flippedY_) std::swap(area_.top, area_.bottom);
}

void Sprite::noteWhereDrawn(const Renderer* renderer, const Mat4& transform) {
    wasOnScreen_ = renderer->reachesScreen(transform, getContentSize()).value_or(wasOnScreen_);
}

void Sprite::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    noteWhereDrawn(renderer, transform);
    if (!texture_ || !renderer->isWorthDrawing(getDisplayedOpacity())) return;
    drawQuad(renderer, getDrawState(), transform, {Vec2(), rect_.size}, area_,
             premultiplied(getDisplayedColor(), getDisplayedOpacity()));
}

}  // namespace engine
