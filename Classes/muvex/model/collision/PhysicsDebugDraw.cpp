/*
 * Box2D hands over shapes in metres, and each is scaled by the ratio, put into one pen and
 * rendered at once under the shared transform. Solid shapes are built from the same two steps as
 * the rest, a fill and then an outline. Nothing is kept between shapes.
 */
#include "muvex/model/collision/PhysicsDebugDraw.h"

#include "engine/scene/DrawNode.h"

#include <numbers>

namespace muvex {

using engine::ColorRgbaF;
using engine::Vec2;

namespace {

constexpr int CIRCLE_CORNERS = 16;
constexpr float AXIS_LENGTH = 0.4f;  // metres

ColorRgbaF lineColor(const b2Color& color) { return {color.r, color.g, color.b, 1}; }
// The alpha passed in is ignored: (0.8, 0.4, 0.4) gives (0.4, 0.2, 0.2) at half opacity.
ColorRgbaF fillColor(const b2Color& color) { return {color.r / 2, color.g / 2, color.b / 2, 0.5f}; }

}  // namespace

// Read anew for each shape, so it has to be set before the world starts drawing.
engine::Mat4 PhysicsDebugDraw::transform;

PhysicsDebugDraw::PhysicsDebugDraw(float ratio) : ratio_(ratio) { initShader(); }

PhysicsDebugDraw::~PhysicsDebugDraw() = default;

void PhysicsDebugDraw::initShader() { pen_ = engine::DrawNode::create(1); }

void PhysicsDebugDraw::show() {
    pen_->draw(&engine::Renderer::get(), transform, 0);
    // Otherwise the pen would carry this shape into the next draw.
    pen_->clear();
}

void PhysicsDebugDraw::outline(const std::vector<Vec2>& corners, const b2Color& color) {
    pen_->drawPoly(corners, true, lineColor(color));
    show();
}

void PhysicsDebugDraw::fill(const std::vector<Vec2>& corners, const b2Color& color) {
    pen_->drawSolidPoly(corners, fillColor(color));
    show();
}

std::vector<Vec2> PhysicsDebugDraw::circle(const b2Vec2& center, float radius) const {
    std::vector<Vec2> corners;
    for (int i = 0; i < CIRCLE_CORNERS; ++i) {
        // Corners lie 22.5 degrees apart, starting to the right of the centre. They sit on the
        // circle, so the edges between them run up to 2% of the radius inside it.
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / CIRCLE_CORNERS;
        // The radius is in metres too and needs the ratio: at 32, a radius of 0.5 puts corner 0 16
        // units to the right.
        corners.push_back(scaled(center) + Vec2::forAngle(angle) * radius * ratio_);
    }
    return corners;
}

void PhysicsDebugDraw::DrawPolygon(const b2Vec2* vertices, int32 count, const b2Color& color) {
    std::vector<Vec2> corners;
    for (int32 i = 0; i < count; ++i) corners.push_back(scaled(vertices[i]));
    outline(corners, color);
}

void PhysicsDebugDraw::DrawSolidPolygon(const b2Vec2* vertices, int32 count, const b2Color& color) {
    std::vector<Vec2> corners;
    for (int32 i = 0; i < count; ++i) corners.push_back(scaled(vertices[i]));
    fill(corners, color);
    // Comes second so that the line lies over the fill.
    outline(corners, color);
}

void PhysicsDebugDraw::DrawCircle(const b2Vec2& center, float radius, const b2Color& color) {
    outline(circle(center, radius), color);
}

void PhysicsDebugDraw::DrawSolidCircle(const b2Vec2& center, float radius, const b2Vec2& axis, const b2Color& color) {
    const auto corners = circle(center, radius);
    fill(corners, color);
    outline(corners, color);
    // The spoke from centre to rim shows how far the body has turned. It stays in metres, because
    // DrawSegment does the scaling.
    DrawSegment(center, center + radius * axis, color);
}

void PhysicsDebugDraw::DrawSegment(const b2Vec2& p1, const b2Vec2& p2, const b2Color& color) {
    pen_->drawLine(scaled(p1), scaled(p2), lineColor(color));
    show();
}

void PhysicsDebugDraw::DrawTransform(const b2Transform& xf) {
    // Red is the body's x axis, green its y axis.
    DrawSegment(xf.p, xf.p + AXIS_LENGTH * xf.q.GetXAxis(), b2Color(1, 0, 0));
    DrawSegment(xf.p, xf.p + AXIS_LENGTH * xf.q.GetYAxis(), b2Color(0, 1, 0));
}

// The size that Box2D asks for is ignored.
void PhysicsDebugDraw::DrawPoint(const b2Vec2& p, float, const b2Color& color) {
    pen_->drawPoint(scaled(p), 1, lineColor(color));
    show();
}

void PhysicsDebugDraw::DrawAABB(b2AABB* aabb, const b2Color& color) {
    pen_->drawRect(scaled(aabb->lowerBound), scaled(aabb->upperBound), lineColor(color));
    show();
}

}  // namespace muvex
