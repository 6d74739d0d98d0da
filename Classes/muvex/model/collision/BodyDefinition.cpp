#include "muvex/model/collision/BodyDefinition.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/utils/MathUtils.h"

#include <cmath>
#include <limits>

namespace muvex {

void BodyDefinition::build(CollisionEntity* entity, const b2Shape& shape, float angularDamping) {
    entity->freeBody();

    b2BodyDef definition;
    definition.type = dynamic_ ? b2_dynamicBody : b2_staticBody;
    definition.position = toPhysics(entity->getPosition());
    // With the sign of the view, unlike the sync of every frame: tuned starts depend on it.
    definition.angle = MathUtils::toRad(entity->getRotation());
    definition.bullet = bullet_;
    definition.fixedRotation = fixedRotation_;
    if (damping_ > 0) definition.linearDamping = damping_;
    if (angularDamping >= 0) definition.angularDamping = angularDamping;
    b2Body* body = engine::physics::createBody(world_->getWorld(), definition);
    if (!body) return;
    if (holder_ >= 0) CollisionEntityHolder::attach(body, entity, holder_);

    b2FixtureDef fixture;
    fixture.shape = &shape;
    if (density_ > 0) fixture.density = density_;
    if (friction_ > 0) fixture.friction = friction_;
    if (restitution_ > 0) fixture.restitution = restitution_;
    engine::physics::createFixture(body, fixture);
    entity->adoptBody(body);
}

RoundBodyDefinition& RoundBodyDefinition::radius(float units) {
    radius_ = units;
    return *this;
}

void RoundBodyDefinition::build(CollisionEntity* entity) {
    if (radius_ == 0) radius_ = entity->getContentSize().width * entity->getScaleX() * 0.5f;
    b2CircleShape circle;
    circle.m_radius = radius_ * viewToPhysics;
    BodyDefinition::build(entity, circle, angularDamping_);
}

BoxBodyDefinition& BoxBodyDefinition::size(float width, float height) {
    width_ = width;
    height_ = height;
    return *this;
}

void BoxBodyDefinition::build(CollisionEntity* entity) {
    if (width_ == 0) {
        width_ = entity->getContentSize().width * entity->getScaleX();
        height_ = entity->getContentSize().height * entity->getScaleY();
    }
    b2PolygonShape box;
    box.SetAsBox(width_ * viewToPhysics / 2, height_ * viewToPhysics / 2);
    BodyDefinition::build(entity, box, -1);
}

BridgeDefinition& BridgeDefinition::from(const engine::Vec2& point) {
    from_ = point;
    return *this;
}

BridgeDefinition& BridgeDefinition::to(const engine::Vec2& point) {
    to_ = point;
    return *this;
}

BridgeDefinition& BridgeDefinition::linkLength(float metres) {
    linkLength_ = metres;
    return *this;
}

BridgeDefinition& BridgeDefinition::lengthRatio(float ratio) {
    lengthRatio_ = ratio;
    return *this;
}

std::vector<b2Body*> BridgeDefinition::build() {
    const b2Vec2 begin = toPhysics(from_);
    const b2Vec2 end = toPhysics(to_);
    b2Vec2 direction = end - begin;
    const float length = direction.Normalize();
    b2World* world = world_->getWorld();
    if (linkLength_ <= 0 || !engine::physics::canChange(world)) return {};
    const int count = static_cast<int>(length / linkLength_ * lengthRatio_);

    b2PolygonShape shape;
    shape.SetAsBox(linkLength_ / 2, 0.025f);
    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.density = 20;
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.angle = std::atan2(direction.y, direction.x);

    auto join = [world](b2Body* a, b2Body* b, const b2Vec2& anchor) {
        b2RevoluteJointDef joint;
        joint.Initialize(a, b, anchor);
        engine::physics::createJoint(world, joint);
    };

    std::vector<b2Body*> links;
    b2Body* previous = world_->getGroundBody();
    for (int i = 0; i < count; ++i) {
        const float distance = linkLength_ * static_cast<float>(i);
        definition.position = begin + (distance + linkLength_ / 2) * direction;
        b2Body* link = engine::physics::createBody(world, definition);
        engine::physics::createFixture(link, fixture);
        join(previous, link, begin + distance * direction);
        links.push_back(link);
        previous = link;
    }
    if (links.empty()) return links;

    engine::physics::setTransform(previous, {end.x - linkLength_ / 2, end.y}, 0);
    join(previous, world_->getGroundBody(), end);
    return links;
}

}  // namespace muvex
