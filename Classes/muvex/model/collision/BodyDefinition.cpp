/*
 * Turns collected settings into Box2D bodies. The round and box kinds work out their shape in
 * physics units and pass it to the shared build, which replaces the entity's body and applies the
 * settings that were given. The bridge stands apart: it supplies a function that makes one link,
 * lets hangChain place the links between the two points, and returns bodies that belong to no
 * entity.
 */
#include "muvex/model/collision/BodyDefinition.h"

#include "engine/physics/Joints.h"
#include "engine/physics/Shapes.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/utils/MathUtils.h"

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
    // Zero is a real setting here, unlike for the values tested with "above 0", so "not set" has
    // to be negative.
    if (angularDamping >= 0) definition.angularDamping = angularDamping;
    b2Body* body = engine::physics::createBody(world_->getWorld(), definition);
    // The earlier body is gone by now, so after a failure the entity is left without one.
    if (!body) return;
    if (holder_ >= 0) CollisionEntityHolder::attach(body, entity, holder_);

    engine::physics::Material material;
    if (density_ > 0) material.density = density_;
    if (friction_ > 0) material.friction = friction_;
    if (restitution_ > 0) material.restitution = restitution_;
    engine::physics::addShape(body, shape, material);
    entity->adoptBody(body);
}

RoundBodyDefinition& RoundBodyDefinition::radius(float units) {
    radius_ = units;
    return *this;
}

void RoundBodyDefinition::build(CollisionEntity* entity) {
    // A content width of 80 at scale 0.5 gives a radius of 20 view units, converted to physics
    // units below.
    if (radius_ == 0) radius_ = entity->getContentSize().width * entity->getScaleX() * 0.5f;
    BodyDefinition::build(entity, engine::physics::circle(radius_ * VIEW_TO_PHYSICS), angularDamping_);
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
    // The box is described by half its width and height, and the -1 leaves the angular damping
    // unset.
    BodyDefinition::build(entity, engine::physics::box(toPhysics({width_ / 2, height_ / 2})), -1);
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
    // Called for each link with its place and angle. The box takes half sizes, so a link is 0.05
    // thick; its length is already in physics units, while the end points below still need
    // converting.
    const auto makeLink = [this](const b2Vec2& center, float angle) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position = center;
        definition.angle = angle;
        b2Body* link = engine::physics::createBody(world_->getWorld(), definition);
        engine::physics::addShape(link, engine::physics::box({linkLength_ / 2, 0.025f}), {.density = 20});
        return link;
    };
    return engine::physics::hangChain(world_->getGroundBody(),
                                      {toPhysics(from_), toPhysics(to_), linkLength_, lengthRatio_}, makeLink);
}

}  // namespace muvex
