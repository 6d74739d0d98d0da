#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

#include <vector>

namespace engine {

// Shapes drawn by code. Appending is cheap and the shapes stay until clear().
class DrawNode : public Node {
public:
    static DrawNode* create(float lineWidth = 2);
    explicit DrawNode(float lineWidth = 2);
    bool init() override;

    void setLineWidth(float width) { lineWidth_ = width; }

    // Thin lines and points, measured in the pixels of pictures.
    void drawLine(const Vec2& from, const Vec2& to, const ColorRgbaF& color);
    void drawRect(const Vec2& a, const Vec2& b, const ColorRgbaF& color);  // outline between opposite corners
    void drawPoly(const std::vector<Vec2>& points, bool closed, const ColorRgbaF& color);
    void drawCircle(const Vec2& center, float radius, float startRadians, int segments, bool lineToCenter,
                    const ColorRgbaF& color);
    void drawPoint(const Vec2& at, float size, const ColorRgbaF& color);

    // These share one buffer of triangles, which a subclass may recolour. Polygons are filled when they are convex.
    void drawDot(const Vec2& center, float radius, const ColorRgbaF& color);
    void drawSegment(const Vec2& from, const Vec2& to, float radius, const ColorRgbaF& color);  // round ends
    void drawSolidRect(const Vec2& a, const Vec2& b, const ColorRgbaF& color);
    void drawSolidCircle(const Vec2& center, float radius, float startRadians, int segments, const ColorRgbaF& color);
    void drawSolidPoly(const std::vector<Vec2>& points, const ColorRgbaF& color);
    void drawPolygon(const std::vector<Vec2>& points, const ColorRgbaF& fill, float borderWidth,
                     const ColorRgbaF& border);

    // Large shapes show steps at their edge. Along the outline of a convex shape this blends its colour into what lies
    // behind, over one pixel of the window at any scale.
    void softenEdge(const std::vector<Vec2>& outline, const ColorRgbaF& color);
    void drawSmoothCircle(const Vec2& center, float radius, int segments, const ColorRgbaF& color);
    void drawSmoothPolygon(const std::vector<Vec2>& points, const ColorRgbaF& fill, float borderWidth,
                           const ColorRgbaF& border);

    void clear();
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

protected:
    virtual ColorRgba getTint() const;  // what all colours on the node are multiplied by

    // A corner in the node's space with its own colour, not multiplied by alpha.
    struct Corner {
        Vec2 at;
        ColorRgba color;
    };
    // A corner of a soft edge, which lies so many pixels outside the shape.
    struct EdgeCorner {
        Vec2 at;
        Vec2 outwards;
        ColorRgba color;
    };
    std::vector<Corner> triangles_;
    std::vector<EdgeCorner> edges_;  // of what lies in triangles_
    std::vector<Corner> lines_;      // also triangles: thin lines and points, never recoloured

private:
    static void fill(std::vector<Corner>& out, const std::vector<Vec2>& points, const ColorRgbaF& color);
    static void stroke(std::vector<Corner>& out, std::vector<Vec2> points, bool closed, float width,
                       const ColorRgbaF& color);
    float getLineUnits() const;

    float lineWidth_ = 2;
};

}  // namespace engine
