#pragma once

#include "engine/math/Color.h"
#include "engine/math/Mat4.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <box2d/b2_collision.h>
#include <box2d/b2_draw.h>

#include <vector>

namespace engine {
class DrawNode;
}

namespace muvex {

// Draws what Box2D sees, for developers: outlines, and bodies filled with half their colour. Install one in the
// physics world with the flags of what to show, and put a Box2dDebugScreenObject into the view.
class PhysicsDebugDraw : public b2Draw {
public:
    explicit PhysicsDebugDraw(float ratio = 1);  // drawing units for each metre
    ~PhysicsDebugDraw() override;
    void initShader();  // makes what it draws with anew; the constructor has done so

    void DrawPolygon(const b2Vec2* vertices, int32 count, const b2Color& color) override;
    void DrawSolidPolygon(const b2Vec2* vertices, int32 count, const b2Color& color) override;
    void DrawCircle(const b2Vec2& center, float radius, const b2Color& color) override;
    void DrawSolidCircle(const b2Vec2& center, float radius, const b2Vec2& axis, const b2Color& color) override;
    void DrawSegment(const b2Vec2& p1, const b2Vec2& p2, const b2Color& color) override;
    void DrawTransform(const b2Transform& xf) override;
    void DrawPoint(const b2Vec2& p, float size, const b2Color& color) override;
    virtual void DrawString(int, int, const char*, ...) {}
    virtual void DrawAABB(b2AABB* aabb, const b2Color& color);

    // Where the drawing appears, for whichever world draws now.
    static engine::Mat4 transform;

private:
    engine::Vec2 scaled(const b2Vec2& point) const { return {point.x * ratio_, point.y * ratio_}; }
    std::vector<engine::Vec2> circle(const b2Vec2& center, float radius) const;
    void outline(const std::vector<engine::Vec2>& corners, const b2Color& color);
    void fill(const std::vector<engine::Vec2>& corners, const b2Color& color);
    void show();

    float ratio_;
    AtomicRef<engine::DrawNode*> pen_;
};

}  // namespace muvex
