/*
 * Draws nodes into textures, moves and scales lists of points in place, and computes boxes around
 * points and nodes. Both picture functions share one helper that opens and closes the texture
 * around a drawing callback. Much of the point work starts from getRectFromPoints, whose answer
 * for an empty list is a marker, so its users here test for emptiness themselves.
 */
#include "muvex/utils/RenderUtils.h"

#include "engine/app/Director.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using namespace engine;

namespace {

// Runs draw between begin and end on a texture cleared to transparent. Without a texture, draw is
// not run and the result is null.
template <class Draw>
RenderTexture* drawn(int width, int height, Draw draw) {
    auto* texture = RenderTexture::create(static_cast<float>(width), static_cast<float>(height));
    if (!Assertion::make(texture != nullptr)) return nullptr;
    texture->beginWithClear(0, 0, 0, 0);
    draw();
    texture->end();
    return texture;
}

Rect spanning(const Vec2& low, const Vec2& high) { return {low, Size(high - low)}; }

// With colorToo false the colour flags keep their present values; they are not switched off.
void cascade(Node* node, bool enabled, bool colorToo) {
    if (colorToo) node->setCascadeColorEnabled(enabled);
    node->setCascadeOpacityEnabled(enabled);
    const RefVector<Node> children = node->getChildren();  // a changed colour may change the children
    for (const auto& child : children) cascade(child, enabled, colorToo);
}

}  // namespace

Texture* RenderUtils::initTexture(const std::string& file) {
    auto* texture = TextureCache::get().add(file);
    Assertion::make(texture != nullptr);
    return texture;
}

RenderTexture* RenderUtils::createRenderTexture(int width, int height, const ArrayList<Node*>& nodes) {
    return drawn(width, height, [&] {
        for (Node* node : nodes) node->visit();
    });
}

RenderTexture* RenderUtils::createRenderTexture(int width, int height, const Vec2& anchor, Node* node) {
    const Vec2 position = node->getPosition();
    const Vec2 middle(static_cast<float>(width / 2), static_cast<float>(height / 2));
    // Shifts the node so that the anchor's share of its size falls on the middle: 100 by 100 with
    // a node of 40 by 20 and anchor (0.5, 0.5) gives (30, 40). The old position is put back after
    // drawing.
    node->setPosition(middle - anchor * Vec2(node->getContentSize()));
    auto* texture = drawn(width, height, [node] { node->visit(); });
    node->setPosition(position);
    return texture;
}

// Fills all bits below the highest one, then adds 1. Subtracting first lets powers of two stay: 8
// gives 8, 5 gives 8. The shifts cover results up to 2^32, and 0 wraps round to 0.
uint64_t RenderUtils::getNextPOT(uint64_t n) {
    --n;
    for (const int shift : {1, 2, 4, 8, 16}) n |= n >> shift;
    return n + 1;
}

Vec2 RenderUtils::transformToEngineCoord(const Vec2& pixels) {
    return pixels / Director::get().getContentScaleFactor();
}

void RenderUtils::offsetPoints(Points& points, const Vec2& offset) {
    for (auto& point : points) point += offset;
}

void RenderUtils::offsetNodes(const ArrayList<Node*>& nodes, const Vec2& offset) {
    for (Node* node : nodes) node->setPosition(node->getPosition() + offset);
}

void RenderUtils::scalePoints(Points& points, float factor) { scalePoints(points, factor, Vec2()); }

void RenderUtils::scalePoints(Points& points, float factor, const Vec2& center) {
    for (auto& point : points) point = scalePointBy(point, center, factor);
}

void RenderUtils::stwPoints(Points& points, float width) {
    const Rect box = getRectFromPoints(points);
    // Emptiness is tested first, so an empty list does not trip the assertion. The width test
    // prevents a division by zero.
    if (points.empty() || !Assertion::make(box.size.width > 0)) return;
    scalePoints(points, width / box.size.width, box.getCenter());
}

void RenderUtils::offsetPointsToPivot(Points& points, const Vec2& anchor) {
    if (points.empty()) return;
    const Rect box = getRectFromPoints(points);
    // A box at (10, 20) of 40 by 20 with anchor (0.5, 0.5) moves every point by (−30, −30).
    offsetPoints(points, -(box.origin + anchor * Vec2(box.size)));
}

void RenderUtils::floorPoints(Points& points) {
    for (auto& point : points) point = {std::floor(point.x), std::floor(point.y)};
}

void RenderUtils::rotatePoints(Points& points, float angle, const Vec2& pivot) {
    for (auto& point : points) MathUtils::rotatePointAround(point, angle, pivot);
}

Rect RenderUtils::getRectFromPoints(const Points& points) {
    if (points.empty()) return {10000, 10000, -10000, -10000};  // callers know it by this
    Vec2 low = points.front(), high = low;
    for (const auto& point : points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return spanning(low, high);
}

Vec2 RenderUtils::getCenter(const Points& points) {
    return points.empty() ? Vec2() : getRectFromPoints(points).getCenter();
}

Vec2 RenderUtils::minPoint(const Points& points) { return points.empty() ? Vec2() : getRectFromPoints(points).origin; }

Vec2 RenderUtils::getClosestPoint(const Points& points, const Vec2& point) {
    float best = 10'000'000;  // squared, so it reaches about 3162 units
    Vec2 closest;
    for (const auto& candidate : points) {
        const float distance = candidate.distanceSquared(point);
        // On a tie the earlier point wins. If no candidate comes under the limit, the default Vec2
        // is returned.
        if (distance >= best) continue;
        best = distance;
        closest = candidate;
    }
    return closest;
}

// grid must not be 0. With grid 10, (14, −15) becomes (10, −20).
Vec2 RenderUtils::snapToGrid(const Vec2& point, float grid) {
    return {MathUtils::round(point.x / grid) * grid, MathUtils::round(point.y / grid) * grid};
}

Vec2 RenderUtils::scalePointBy(const Vec2& point, const Vec2& pivot, float factor) {
    return pivot + (point - pivot) * factor;
}

Rect RenderUtils::scaleRectBy(const Rect& rect, const Vec2& pivot, float factor, bool relative) {
    const Vec2 low = rect.origin, high = low + Vec2(rect.size);
    // For a rectangle at (10, 10) of 20 by 20, relative pivot (0.5, 0.5) and factor 2, the center
    // is (20, 20) and the result runs from (0, 0) to (40, 40).
    const Vec2 center = relative ? low + pivot * Vec2(rect.size) : pivot;
    return spanning(scalePointBy(low, center, factor), scalePointBy(high, center, factor));
}

void RenderUtils::mergeBox(Rect& box, const Rect& other) { box = box.unionWith(other); }

Rect RenderUtils::getBoundingBox(const std::vector<Node*>& nodes) {
    if (nodes.empty()) return {};
    // Starts from a real box, since starting from an empty one could pull its origin into the
    // union.
    Rect box = nodes.front()->getBoundingBox();
    for (const Node* node : nodes) mergeBox(box, node->getBoundingBox());
    return box;
}

void RenderUtils::addMargin(Rect& rect, const Size& margin) {
    rect.origin += Vec2(margin);
    // Twice the margin, because the origin has already moved in by one and the far side must as
    // well.
    rect.size = rect.size - margin * 2;
}

void RenderUtils::setEnableRecursiveCascading(Node* node, bool enabled) { cascade(node, enabled, true); }

void RenderUtils::setEnableRecursiveOpacityCascading(Node* node, bool enabled) { cascade(node, enabled, false); }

}  // namespace muvex
