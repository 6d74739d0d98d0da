#include "muvex/view/FilledPolygon.h"

#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/Triangulate.h"

#include <bit>

namespace muvex {

using namespace engine;

FilledPolygon* FilledPolygon::create(Texture* texture, const std::vector<Vec2>& points, bool determineBounds) {
    auto* polygon = autoreleased(new FilledPolygon);
    return polygon->init(texture, points, determineBounds) ? polygon : nullptr;
}

bool FilledPolygon::init(Texture* texture, const std::vector<Vec2>& points, bool determineBounds) {
    if (!Node::init()) return false;
    setTexture(texture ? texture : Texture::missing());
    setTexturePolygon(points, determineBounds);
    return true;
}

void FilledPolygon::setTexturePolygon(const std::vector<Vec2>& points, bool determineBounds) {
    determineBounds_ = determineBounds;
    vertices_.clear();
    Triangulate::Process(points, vertices_);

    boundsOrigin_ = {};
    if (determineBounds && !vertices_.empty()) {
        const Rect bounds = RenderUtils::getRectFromPoints(vertices_);
        boundsOrigin_ = bounds.origin;
        RenderUtils::offsetPoints(vertices_, -boundsOrigin_);
        setContentSize(bounds.size);
    }
    calculateTextureCoordinates();
}

void FilledPolygon::setTexture(Texture* texture) {
    if (texture_ == texture || !texture) return;
    texture_ = texture;
    const auto isPowerOfTwo = [](int pixels) { return std::has_single_bit(static_cast<unsigned>(pixels)); };
    if (isPowerOfTwo(texture->getPixelsWide()) && isPowerOfTwo(texture->getPixelsHigh())) {
        texture->setFilter(Texture::Filter::Smooth);
        texture->setRepeat(true);
    }
    calculateTextureCoordinates();
}

void FilledPolygon::calculateTextureCoordinates() {
    const float pixelsPerUnit = Screen::get().contentScale;
    const float wide = static_cast<float>(texture_->getPixelsWide()) / pixelsPerUnit;
    const float high = static_cast<float>(texture_->getPixelsHigh()) / pixelsPerUnit;
    textureCoordinates_.clear();
    for (const Vec2& corner : vertices_) {
        const Vec2 point = corner + boundsOrigin_;
        textureCoordinates_.emplace_back(point.x / wide, 1 - point.y / high);
    }
}

void FilledPolygon::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (vertices_.empty()) return;

    const int alpha = getDisplayedOpacity();
    const ColorRgb& tint = getDisplayedColor();
    const ColorRgba color(tint.r * alpha / 255, tint.g * alpha / 255, tint.b * alpha / 255, alpha);
    const DrawState state{texture_, blend_, getProgramState()};
    Vertex* out = renderer->addTriangles(state, static_cast<int>(vertices_.size() / 3));
    for (size_t i = 0; i < vertices_.size(); ++i) {
        const Vec2 at = transform.transformPoint(vertices_[i]);
        out[i] = {at.x, at.y, 0, color, textureCoordinates_[i].x, textureCoordinates_[i].y};
    }
}

}  // namespace muvex
