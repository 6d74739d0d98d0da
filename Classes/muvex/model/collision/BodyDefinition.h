#pragma once

#include "engine/math/Vec2.h"

#include <vector>

class b2Body;
class b2Shape;

namespace muvex {

class CollisionEntity;
class CollisionWorld;

// What every kind of body can be told. Settings at or below their "not set" value leave Box2D's own.
class BodyDefinition {
public:
    explicit BodyDefinition(CollisionWorld* world) : world_(world) {}
    virtual ~BodyDefinition() = default;

    // Makes the body at the entity's place and gives it to the entity in place of an earlier one.
    virtual void build(CollisionEntity* entity) = 0;

protected:
    void build(CollisionEntity* entity, const b2Shape& shape, float angularDamping);

    CollisionWorld* world_;
    float damping_ = 0.2f;
    float angularDamping_ = -1;  // round bodies only
    float density_ = 0.5f;
    float restitution_ = 0;
    float friction_ = 0.2f;
    bool bullet_ = false;
    bool dynamic_ = true;
    bool fixedRotation_ = false;
    int holder_ = -1;  // 0 and above: the body's collision type
};

// The settings of one kind of body; each returns the definition, so that they chain.
template <typename Kind>
class FluentBodyDefinition : public BodyDefinition {
public:
    using BodyDefinition::BodyDefinition;

    Kind& damping(float value) { return set(damping_, value); }
    Kind& angularDamping(float value) { return set(angularDamping_, value); }
    Kind& density(float value) { return set(density_, value); }
    Kind& restitution(float value) { return set(restitution_, value); }
    Kind& friction(float value) { return set(friction_, value); }
    Kind& setBullet(bool value) { return set(bullet_, value); }
    Kind& setDynamic(bool value) { return set(dynamic_, value); }
    Kind& setFixedRotation(bool value) { return set(fixedRotation_, value); }
    Kind& setHolder(int collisionType) { return set(holder_, collisionType); }

private:
    template <typename T>
    Kind& set(T& member, T value) {
        member = value;
        return static_cast<Kind&>(*this);
    }
};

class RoundBodyDefinition : public FluentBodyDefinition<RoundBodyDefinition> {
public:
    using FluentBodyDefinition::FluentBodyDefinition;

    RoundBodyDefinition& radius(float units);  // 0: half the entity's width
    void build(CollisionEntity* entity) override;

private:
    float radius_ = 0;
};

class BoxBodyDefinition : public FluentBodyDefinition<BoxBodyDefinition> {
public:
    using FluentBodyDefinition::FluentBodyDefinition;

    BoxBodyDefinition& size(float width, float height);  // width 0: both from the entity
    void build(CollisionEntity* entity) override;

private:
    float width_ = 0;
    float height_ = 0;
};

// A chain of links hung between two fixed points.
class BridgeDefinition {
public:
    explicit BridgeDefinition(CollisionWorld* world) : world_(world) {}

    BridgeDefinition& from(const engine::Vec2& point);
    BridgeDefinition& to(const engine::Vec2& point);
    BridgeDefinition& linkLength(float metres);
    BridgeDefinition& lengthRatio(float ratio);  // links made, as a share of those that fit: above 1 it sags

    std::vector<b2Body*> build();  // the links in order; none when not even one fits

private:
    CollisionWorld* world_;
    engine::Vec2 from_;
    engine::Vec2 to_;
    float linkLength_ = 0;
    float lengthRatio_ = 0;
};

}  // namespace muvex
