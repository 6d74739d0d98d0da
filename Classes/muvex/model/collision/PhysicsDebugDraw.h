#pragma once

#include <box2d/b2_draw.h>

#include <vector>

namespace engine {
class ShaderProgram;
}

namespace muvex {

// Draws what Box2D sees, for developers: outlines, and bodies filled with half their colour.
class PhysicsDebugDraw : public b2Draw {
public:
    explicit PhysicsDebugDraw(float ratio = 1);  // drawing units per metre

    void initShader();

    void DrawPolygon(const b2Vec2* vertices, int32 count, const b2Color& color) override;
    void DrawSolidPolygon(const b2Vec2* vertices, int32 count, const b2Color& color) override;
    void DrawCircle(const b2Vec2& center, float radius, const b2Color& color) override;
    void DrawSolidCircle(const b2Vec2& center, float radius, const b2Vec2& axis, const b2Color& color) override;
    void DrawSegment(const b2Vec2& p1, const b2Vec2& p2, const b2Color& color) override;
    void DrawTransform(const b2Transform& xf) override;
    void DrawPoint(const b2Vec2& p, float size, const b2Color& color) override;
    virtual void DrawString(int, int, const char*, ...) {}
    virtual void DrawAABB(b2AABB* aabb, const b2Color& color);

private:
    float ratio_;
    engine::ShaderProgram* program_ = nullptr;
    int colorLocation_ = -1;
};

}  // namespace muvex
