/*
 * Turns shapes into coloured triangles at the moment they are asked for, in the node's own space,
 * and keeps them for drawing. Most calls come down to two helpers, one that fans out a filled
 * shape and one that lays a band along points. Soft edges are stored apart, because their width is
 * one pixel of the window and so depends on the transform when they are drawn. Drawing tints the
 * stored colours on the way out, so fading the node leaves the buffers as they are.
 */
#include "engine/scene/DrawNode.h"

#include "engine/render/Quad.h"
#include "engine/render/Screen.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float FULL_TURN = 2 * std::numbers::pi_v<float>;

// So many that a round shape looks round: even ones, for both of its halves.
int segmentsOf(float radius) {
    // The clamp is on half the count, so the result runs from 8 to 64: a radius of 16 gives 2 * 14
    // = 28, while one of 100 would give 35, is held at 32 and ends at 64.
    return 2 * static_cast<int>(std::fmin(std::fmax(3.5f * std::sqrt(std::abs(radius)), 4), 32));
}

ColorRgba bytesOf(const ColorRgbaF& color) {
    const auto byte = [](float part) { return static_cast<int>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

std::vector<Vec2> circle(const Vec2& center, float radius, float startRadians, int segments) {
    // Fewer than three points would enclose nothing, and drawCircle relies on there being a first
    // point.
    segments = std::clamp(segments, 3, 1000);
    std::vector<Vec2> points(static_cast<std::size_t>(segments));
    for (int i = 0; i < segments; ++i)
        points[static_cast<std::size_t>(i)] =
            center +
            Vec2::forAngle(startRadians + FULL_TURN * static_cast<float>(i) / static_cast<float>(segments)) * radius;
    return points;
}

// To the left of the way along the points, as far as a line beside them at a distance of 1 is; a sharp corner isn't
// drawn out without end.
Vec2 sidewaysAt(const std::vector<Vec2>& points, std::size_t i, bool closed) {
    // Without this floor the divisor would reach 0 where the line turns straight back. With it, a
    // corner reaches at most about 2.8 times the distance.
    constexpr float SHARPEST = 0.25f;
    const std::size_t count = points.size();
    const auto sideways = [&](std::size_t from) {
        return (points[(from + 1) % count] - points[from]).normalized().perpendicular();
    };
    const Vec2 before = i > 0 || closed ? sideways((i + count - 1) % count) : sideways(i);
    const Vec2 after = i + 1 < count || closed ? sideways(i) : before;
    // The sum points along the middle of the corner, and the division stretches it so that both
    // neighbouring lines keep their distance. On a straight run the length is 2 / 2 = 1; at a
    // right angle the dot product is 0 and the length about 1.41.
    return (before + after) / std::max(1 + before.dot(after), SHARPEST);
}

bool runsClockwise(const std::vector<Vec2>& outline) {
    float area = 0;
    // Twice the signed area: the square (0,0), (1,0), (1,1), (0,1) sums to 2, and the same corners
    // in reverse to -2.
    for (std::size_t i = 0; i < outline.size(); ++i) area += outline[i].cross(outline[(i + 1) % outline.size()]);
    return area < 0;
}

std::vector<Vec2> grownBy(const std::vector<Vec2>& outline, float distance) {
    // The left of the way is outside only on a clockwise outline. Turning the sign lets a positive
    // distance grow the shape and a negative one shrink it, either way round.
    if (!runsClockwise(outline)) distance = -distance;
    std::vector<Vec2> grown;
    for (std::size_t i = 0; i < outline.size(); ++i)
        grown.push_back(outline[i] + sidewaysAt(outline, i, true) * distance);
    return grown;
}

}  // namespace

DrawNode* DrawNode::create(float lineWidth) {
    auto* node = new DrawNode(lineWidth);
    return created(node, node->init());
}

DrawNode::DrawNode(float lineWidth) : lineWidth_(lineWidth) {}

bool DrawNode::init() { return Node::init(); }

void DrawNode::fill(std::vector<Corner>& out, const std::vector<Vec2>& points, const ColorRgbaF& color) {
    const ColorRgba bytes = bytesOf(color);
    // A fan from the first point: five points give three triangles, fewer than three give none.
    for (std::size_t i = 2; i < points.size(); ++i)
        for (const Vec2& point : {points[0], points[i - 1], points[i]}) out.push_back({point, bytes});
}

// A band along the points. Neighbouring pieces share their ends, so that a clear colour covers each place once.
void DrawNode::stroke(std::vector<Corner>& out, std::vector<Vec2> points, bool closed, float width,
                      const ColorRgbaF& color) {
    // Equal neighbours have no direction between them, which sidewaysAt needs at each point.
    const auto repeats = std::unique(points.begin(), points.end());
    points.erase(repeats, points.end());
    if (closed && points.size() > 1 && points.front() == points.back()) points.pop_back();
    const std::size_t count = points.size();
    if (count < 2 || !(width > 0)) return;
    // Closing a line of two points would run back over it and lay a clear colour down twice.
    if (count == 2) closed = false;

    const ColorRgba bytes = bytesOf(color);
    for (std::size_t i = 0; i + (closed ? 0 : 1) < count; ++i) {
        const std::size_t next = (i + 1) % count;
        const Vec2 from = sidewaysAt(points, i, closed) * (width / 2),
                   to = sidewaysAt(points, next, closed) * (width / 2);
        const Vec2 corners[] = {points[i] - from, points[i] + from, points[next] - to, points[next] + to};
        for (int corner : {0, 1, 2, 2, 1, 3}) out.push_back({corners[corner], bytes});
    }
}

// Thin lines are measured in the pixels of pictures.
float DrawNode::getLineUnits() const { return lineWidth_ / Screen::get().contentScale; }

void DrawNode::drawLine(const Vec2& from, const Vec2& to, const ColorRgbaF& color) {
    drawPoly({from, to}, false, color);
}

void DrawNode::drawRect(const Vec2& a, const Vec2& b, const ColorRgbaF& color) {
    drawPoly({a, {b.x, a.y}, b, {a.x, b.y}}, true, color);
}

void DrawNode::drawPoly(const std::vector<Vec2>& points, bool closed, const ColorRgbaF& color) {
    // The width is worked out now and goes into the corners, so a later setLineWidth leaves this
    // shape alone.
    stroke(lines_, points, closed, getLineUnits(), color);
}

void DrawNode::drawCircle(const Vec2& center, float radius, float startRadians, int segments, bool lineToCenter,
                          const ColorRgbaF& color) {
    const auto points = circle(center, radius, startRadians, segments);
    drawPoly(points, true, color);
    if (lineToCenter) drawLine(center, points.front(), color);
}

void DrawNode::drawPoint(const Vec2& at, float size, const ColorRgbaF& color) {
    const float half = size / Screen::get().contentScale / 2;
    fill(lines_, {at + Vec2(-half, -half), at + Vec2(half, -half), at + Vec2(half, half), at + Vec2(-half, half)},
         color);
}

void DrawNode::drawDot(const Vec2& center, float radius, const ColorRgbaF& color) {
    drawSolidCircle(center, radius, 0, segmentsOf(radius), color);
}

void DrawNode::drawSegment(const Vec2& from, const Vec2& to, float radius, const ColorRgbaF& color) {
    const float angle = (to - from).angle() + FULL_TURN / 4;
    const int segments = segmentsOf(radius);
    std::vector<Vec2> outline;
    for (int i = 0; i <= segments + 1; ++i) {
        // The outline goes half round the start point, then half round the end point. At the half
        // turn the same angle is used for both, which makes a long side: with 28 segments that is
        // i = 14 and i = 15, and 30 points in all. The even number from segmentsOf makes the half
        // turn exact.
        const bool atStart = i <= segments / 2;
        const float turned = FULL_TURN * static_cast<float>(atStart ? i : i - 1) / static_cast<float>(segments);
        outline.push_back((atStart ? from : to) + Vec2::forAngle(angle + turned) * radius);
    }
    drawSolidPoly(outline, color);
}

void DrawNode::drawSolidRect(const Vec2& a, const Vec2& b, const ColorRgbaF& color) {
    drawSolidPoly({a, {b.x, a.y}, b, {a.x, b.y}}, color);
}

void DrawNode::drawSolidCircle(const Vec2& center, float radius, float startRadians, int segments,
                               const ColorRgbaF& color) {
    drawSolidPoly(circle(center, radius, startRadians, segments), color);
}

void DrawNode::drawSolidPoly(const std::vector<Vec2>& points, const ColorRgbaF& color) {
    fill(triangles_, points, color);
}

void DrawNode::drawPolygon(const std::vector<Vec2>& points, const ColorRgbaF& fillColor, float borderWidth,
                           const ColorRgbaF& border) {
    drawSolidPoly(points, fillColor);
    // Appended after the filling to lie over it. The band is centred on the outline, so half of
    // the border reaches outside.
    stroke(triangles_, points, true, borderWidth, border);
}

void DrawNode::softenEdge(const std::vector<Vec2>& outline, const ColorRgbaF& color) {
    const std::size_t count = outline.size();
    const float side = runsClockwise(outline) ? 1 : -1;
    const ColorRgba inner = bytesOf(color), outer(inner.rgb(), 0);
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t next = (i + 1) % count;
        // Kept at the length for one pixel; draw multiplies it by the size of a pixel in node
        // units.
        const Vec2 from = sidewaysAt(outline, i, true) * side, to = sidewaysAt(outline, next, true) * side;
        const EdgeCorner corners[] = {
            {outline[i], {}, inner}, {outline[i], from, outer}, {outline[next], {}, inner}, {outline[next], to, outer}};
        for (int corner : {0, 1, 2, 2, 1, 3}) edges_.push_back(corners[corner]);
    }
}

void DrawNode::drawSmoothCircle(const Vec2& center, float radius, int segments, const ColorRgbaF& color) {
    const auto outline = circle(center, radius, 0, segments);
    drawSolidPoly(outline, color);
    softenEdge(outline, color);
}

void DrawNode::drawSmoothPolygon(const std::vector<Vec2>& points, const ColorRgbaF& fillColor, float borderWidth,
                                 const ColorRgbaF& border) {
    drawPolygon(points, fillColor, borderWidth, border);
    // The border's outer rim fades into the background, then the filling fades outwards over the
    // border's inner rim.
    softenEdge(grownBy(points, borderWidth / 2), border);
    softenEdge(grownBy(points, -borderWidth / 2), fillColor);
}

void DrawNode::clear() {
    triangles_.clear();
    edges_.clear();
    lines_.clear();
}

ColorRgba DrawNode::getTint() const { return ColorRgba(getDisplayedColor(), getDisplayedOpacity()); }

void DrawNode::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const ColorRgba tint = getTint();
    const int opacity = tint.a;
    if (!renderer->isWorthDrawing(opacity)) return;
    const bool plain = tint == ColorRgba(ColorRgb::WHITE, 255);
    const auto vertexAt = [&](const Vec2& place, const ColorRgba& own) {
        const ColorRgb shown =
            plain ? own.rgb() : ColorRgb(own.r * tint.r / 255, own.g * tint.g / 255, own.b * tint.b / 255);
        const Vec3 at = transform.transformPoint(Vec3(place.x, place.y, 0));
        return Vertex{at.x, at.y, at.z, premultiplied(shown, plain ? own.a : own.a * opacity / 255), 0, 0};
    };
    const auto addTriangles = [&](std::size_t corners) {
        return renderer->addTriangles({nullptr, Blend::Normal, getProgramState()}, static_cast<int>(corners / 3));
    };
    // In this order thin lines lie over solid shapes whatever the order of the calls, and soft
    // edges come after both.
    for (const auto* corners : {&triangles_, &lines_}) {
        if (corners->empty()) continue;
        Vertex* out = addTriangles(corners->size());
        for (const Corner& corner : *corners) *out++ = vertexAt(corner.at, corner.color);
    }
    if (edges_.empty()) return;
    // Subtracting the transformed origin takes out the shift and leaves what one unit along x
    // becomes.
    const Vec3 unit = transform.transformPoint(Vec3(1, 0, 0)) - transform.transformPoint(Vec3(0, 0, 0));
    // One pixel in node units: at a scale of 2 and 1.5 pixels per unit it is 1 / 3. The floor
    // keeps a node scaled down to nothing from dividing by zero.
    const float pixel = 1 / std::max(Vec2(unit.x, unit.y).length() * Screen::get().pixelsPerUnit, 0.001f);
    Vertex* out = addTriangles(edges_.size());
    for (const EdgeCorner& corner : edges_) *out++ = vertexAt(corner.at + corner.outwards * pixel, corner.color);
}

}  // namespace engine
