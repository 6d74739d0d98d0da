/*
 * Cuts a polygon into triangles and hands them to the renderer with matching texture coordinates
 * and one tint. setTexturePolygon() fills the corners, setTexture() sets the picture, and both end
 * in calculateTextureCoordinates(), which keeps one coordinate per corner. onDraw() reads the two
 * lists side by side, so they must stay equally long.
 */
#include "muvex/view/FilledPolygon.h"

#include "engine/render/Quad.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/Triangulate.h"

#include <algorithm>
#include <bit>

namespace muvex {

using namespace engine;

FilledPolygon* FilledPolygon::create(Texture* texture, const std::vector<Vec2>& points, bool determineBounds) {
    auto* polygon = autoreleased(new FilledPolygon);
    return polygon->init(texture, points, determineBounds) ? polygon : nullptr;
}

bool FilledPolygon::init(Texture* texture, const std::vector<Vec2>& points, bool determineBounds) {
    if (!Node::init()) return false;
    // The texture comes first, since setTexturePolygon() ends by dividing the corners by its size.
    // The pass made here finds no corners yet.
    setTexture(texture ? texture : Texture::missing());
    setTexturePolygon(points, determineBounds);
    updateColor();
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
        // The upper edge never counts as lower than zero: x from 2 to 5 gives a width of 3, but x
        // from -5 to -2 gives 0 + 5 = 5.
        setContentSize(
            {std::max(0.0f, bounds.getMaxX()) - bounds.getMinX(), std::max(0.0f, bounds.getMaxY()) - bounds.getMinY()});
    }
    calculateTextureCoordinates();
}

void FilledPolygon::setTexture(Texture* texture) {
    if (texture_ == texture || !texture) return;
    texture_ = texture;
    const auto isPowerOfTwo = [](int pixels) { return std::has_single_bit(static_cast<unsigned>(pixels)); };
    if (isPowerOfTwo(texture->getPixelsWide()) && isPowerOfTwo(texture->getPixelsHigh())) {
        // Both settings change the texture itself, so they also hold wherever else it is drawn.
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
        // Adding the origin back keeps the picture where the given points put it, although the
        // corners were shifted. With 64 pixels at a contentScale of 2, wide is 32, so x = 48 gives
        // 1.5, halfway through the second repeat.
        const Vec2 point = corner + boundsOrigin_;
        textureCoordinates_.emplace_back(point.x / wide, 1 - point.y / high);
    }
}

void FilledPolygon::updateColor() { color_ = premultiplied(getDisplayedColor(), getDisplayedOpacity()); }

void FilledPolygon::draw(Renderer*, const Mat4& transform, uint32_t flags) {
    if (!vertices_.empty()) onDraw(transform, flags);
}

void FilledPolygon::onDraw(const Mat4& transform, uint32_t) {
    const DrawState state{texture_, blend_, getProgramState()};
    Vertex* out = Renderer::get().addTriangles(state, static_cast<int>(vertices_.size() / 3));
    for (size_t i = 0; i < vertices_.size(); ++i) {
        const Vec2 at = transform.transformPoint(vertices_[i]);
        out[i] = {at.x, at.y, 0, color_, textureCoordinates_[i].x, textureCoordinates_[i].y};
    }
}

}  // namespace muvex
