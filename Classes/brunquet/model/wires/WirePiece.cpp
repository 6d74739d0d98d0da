#include "brunquet/model/wires/WirePiece.h"

namespace brunquet::model {

using namespace engine;

void WirePiece::createBody(const b2BodyDef& definition, const b2FixtureDef& fixture, ContactType type) {
    body_.create(world_.collisions, definition, this);
    physics::createFixture(body_, fixture);
    CONTACTS.setContactType(body_, type);
    CONTACTS.setContactOnlyWith(body_, {SHAPE});
}

void WirePiece::disconnectBody() {
    constexpr float FALLING_SECONDS = 1;
    while (b2JointEdge* edge = body_->GetJointList()) physics::destroyJoint(edge->joint);
    world_.calls.schedule(
        this, [this] { destroyBody(); }, FALLING_SECONDS);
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
    b2PolygonShape box;
    box.SetAsBox(LENGTH / 2, 0.05f);
    b2FixtureDef fixture;
    fixture.shape = &box;
    fixture.density = 32;

    auto* link = autoreleased(new WireLink(world, wire));
    link->createBody(definition, fixture, WIRE_LINK);
    return link;
}

WireObstacle* WireObstacle::create(World& world, const WireLink& link, float radius) {
    b2CircleShape circle;
    circle.m_radius = SCALE.toMeters(radius);
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = link.getBody()->GetWorldPoint({0, circle.m_radius});
    definition.angle = link.getBody()->GetAngle();
    definition.allowSleep = false;
    b2FixtureDef fixture;
    fixture.shape = &circle;
    fixture.friction = 1;
    fixture.density = 0.0025f;

    auto* ball = autoreleased(new WireObstacle(world, link.getWire()));
    ball->radius_ = radius;
    ball->createBody(definition, fixture, WIRE_OBSTACLE);

    b2MotorJointDef seat;
    seat.Initialize(link.getBody(), ball->getBody());
    seat.maxForce = seat.maxTorque = 1000;
    seat.correctionFactor = 0.3f;
    physics::createJoint(world.collisions->getWorld(), seat);
    return ball;
}

}  // namespace brunquet::model
