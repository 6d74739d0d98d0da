#pragma once

#include "common/physics/ContactFilter.h"
#include "common/physics/OwnedBody.h"
#include "common/physics/Scale.h"

// The things that a sandbox can hold.
namespace pelkin::model {

inline constexpr common::Scale SCALE{32};
inline constexpr common::ContactFilter CONTACTS({.types = 5, .onlyWithSetsLastType = true});

// Anything with a body.
class Shape : public engine::Ref {
public:
    b2Body* getBody() const { return body_; }  // null until a kind of shape has made one
    engine::Vec2 getPosition() const { return SCALE.fromMeters(body_->GetPosition()); }
    virtual void createBody(muvex::CollisionWorld*) {}
    void destroyBody();

protected:
    common::OwnedBody body_;
};

// A large loose box at the origin.
class Knob : public Shape {
public:
    void createBody(muvex::CollisionWorld* world) override;
};

class Wall : public Shape {
public:
    static constexpr int CONTACT_TYPE = 1;

    Wall(const engine::Vec2& start, const engine::Vec2& end) : start_(start), end_(end) {}
    void createBody(muvex::CollisionWorld* world) override;

private:
    engine::Vec2 start_;
    engine::Vec2 end_;
};

}  // namespace pelkin::model
