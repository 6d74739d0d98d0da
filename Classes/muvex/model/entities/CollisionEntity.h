#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <box2d/b2_fixture.h>

#include <set>

class b2Body;
class b2World;

namespace muvex {

class CollisionEntityHolder;

// A screen object with at most one physics body. While it is updated, the picture follows the body.
class CollisionEntity : public ScreenObject {
public:
    static CollisionEntity* create();
    ~CollisionEntity() override;

    void update(float dt) override;
    void refresh() override {}

    virtual void freeBody();
    virtual void removeMe() {}
    virtual void setBody(b2Body* body);  // ends an earlier one
    virtual b2Body* getBody() { return body_; }

    // Switches the first fixture's collisions off, and back on as they were.
    virtual void setCollisionEnabled(bool enabled);

    virtual void setBodyPosition(const engine::Vec2& position);  // units
    virtual void moveBody(float dx, float dy);                   // units
    virtual void setBodyRotation(float angle);                   // radians, counter-clockwise

    virtual void syncPhysicsWithView();  // the picture goes where the body is
    virtual void syncViewWithPhysics();  // the body goes where the picture is

    // Runs inside a physics step: freeBody() may be called here, but nothing else that makes, moves or ends bodies
    // and joints.
    virtual void handleCollision(CollisionEntityHolder*, b2Body*) {}

    // Takes the body as it is and leaves an earlier one alone.
    void adoptBody(b2Body* body);
    // The physics world ends: no entity keeps a body of it.
    static void forgetBodiesOf(b2World* world);

private:
    static std::set<CollisionEntity*>& withBody();

    b2Body* body_ = nullptr;
    b2Filter savedFilter_;
};

}  // namespace muvex
