/*
 * Makes the bodies of links and balls and takes them away again. A piece goes at once through
 * destroyBody, or falls first: its joints are undone, and a timer ends it through endFall, where a
 * ball also bursts. The body goes before the picture in both cases.
 */
#include "brunquet/model/wires/WirePiece.h"

#include "engine/physics/Joints.h"

namespace brunquet::model {

using namespace engine;

void WirePiece::createBody(const b2BodyDef& definition, const b2Shape& shape, const physics::Material& material,
                           ContactType type) {
    body_.create(world_.collisions, definition, this);
    physics::addShape(body_, shape, material);
    CONTACTS.setContactType(body_, type);
    CONTACTS.setContactOnlyWith(body_, {SHAPE});
}

void WirePiece::disconnectBody() {
    // Undoing a joint takes it off the body's list, so the loop asks for the first one again each
    // time instead of walking on from one that is gone.
    constexpr float FALLING_SECONDS = 1;
    while (b2JointEdge* edge = body_->GetJointList()) physics::destroyJoint(edge->joint);
    world_.calls.schedule(
        this, [this] { endFall(); }, FALLING_SECONDS);
}

void WirePiece::destroyBody() {
    body_.destroy();
    removeFromView();
}

WireLink* WireLink::create(World& world, Wire* wire, const b2Vec2& centre, float angle) {
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = centre;
    definition.angle = angle;

    auto* link = autoreleased(new WireLink(world, wire));
    // Half sizes: the link is 0.5 by 0.1 metres and weighs 1.6 kilograms. The balls are so light
    // beside it that they hardly pull the wire out of shape.
    link->createBody(definition, physics::box({LENGTH / 2, 0.05f}), {.density = 32}, WIRE_LINK);
    return link;
}

WireObstacle* WireObstacle::create(World& world, const WireLink& link, float radius) {
    const b2CircleShape circle = physics::circle(SCALE.toMeters(radius));
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    // One radius from the link's middle, at right angles to the link, so the ball touches it
    // however it is tilted.
    definition.position = link.getBody()->GetWorldPoint({0, circle.m_radius});
    definition.angle = link.getBody()->GetAngle();
    definition.allowSleep = false;

    auto* ball = autoreleased(new WireObstacle(world, link.getWire()));
    ball->radius_ = radius;
    ball->createBody(definition, circle, {.density = 0.0025f, .friction = 1}, WIRE_OBSTACLE);

    physics::createSeat(link.getBody(), ball->getBody());
    return ball;
}

}  // namespace brunquet::model
