#pragma once

#include "brunquet/model/World.h"
#include "common/physics/OwnedBody.h"
#include "engine/physics/Shapes.h"

namespace brunquet::model {

class Wire;

// A link of a wire or a ball on it. Only the bird can touch them.
class WirePiece : public engine::Ref {
public:
    b2Body* getBody() const { return body_; }  // null once it is gone
    Wire* getWire() const { return wire_; }

    void disconnectBody();  // it falls, and is gone a second later
    virtual void endFall() { destroyBody(); }
    void destroyBody();  // and its picture

protected:
    WirePiece(World& world, Wire* wire) : world_(world), wire_(wire) {}
    void createBody(const b2BodyDef& definition, const b2Shape& shape, const engine::physics::Material& material,
                    ContactType type);
    virtual void removeFromView() = 0;

    World& world_;

private:
    Wire* wire_;
    common::OwnedBody body_;
};

class WireLink : public WirePiece {
public:
    static constexpr float LENGTH = 0.5f;  // metres

    static WireLink* create(World& world, Wire* wire, const b2Vec2& centre, float angle);

private:
    using WirePiece::WirePiece;
    void removeFromView() override { world_.display->removeWireLinkFromView(this); }
};

class WireObstacle : public WirePiece {
public:
    static WireObstacle* create(World& world, const WireLink& link, float radius);  // rides on top of the link

    void endFall() override {
        world_.display->wireObstacleBursts(this);
        destroyBody();
    }
    float getRadius() const { return radius_; }  // units

private:
    using WirePiece::WirePiece;
    void removeFromView() override { world_.display->removeWireObstacleFromView(this); }

    float radius_ = 0;
};

}  // namespace brunquet::model
