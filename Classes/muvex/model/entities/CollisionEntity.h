#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <box2d/b2_fixture.h>

class b2Body;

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

    // Runs inside a physics step: don't make, move or end bodies and joints here.
    virtual void handleCollision(CollisionEntityHolder*, b2Body*) {}

protected:
    b2Body* body_ = nullptr;

private:
    friend class CollisionWorld;
    b2Filter savedFilter_;
};

}  // namespace muvex
