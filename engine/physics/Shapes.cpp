/*
 * Builds Box2D circles and boxes and hands them, with a material's numbers, to createFixture,
 * which does the checking.
 */
#include "engine/physics/Shapes.h"

namespace engine::physics {

b2CircleShape circle(float radius, const b2Vec2& center) {
    b2CircleShape shape;
    shape.m_radius = radius;
    shape.m_p = center;
    return shape;
}

b2PolygonShape box(const b2Vec2& halfSize, const b2Vec2& center) {
    b2PolygonShape shape;
    shape.SetAsBox(halfSize.x, halfSize.y, center, 0);
    return shape;
}

b2Fixture* addShape(b2Body* body, const b2Shape& shape, const Material& material) {
    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.density = material.density;
    fixture.friction = material.friction;
    fixture.restitution = material.restitution;
    // Box2D lets two fixtures meet when their categories and masks overlap; with no bits set, none
    // do. The density still counts.
    if (!material.solid) fixture.filter.categoryBits = fixture.filter.maskBits = 0;
    return createFixture(body, fixture);
}

}  // namespace engine::physics
