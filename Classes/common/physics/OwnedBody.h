#pragma once

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionWorld.h"

namespace common {

// The body of one thing in a game. It goes with the thing, and keeps its world alive until then.
class OwnedBody {
public:
    OwnedBody() = default;
    ~OwnedBody() { destroy(); }
    OwnedBody(const OwnedBody&) = delete;
    OwnedBody& operator=(const OwnedBody&) = delete;

    // In place of the one that it had. `owner` is what contacts and rays report; it isn't retained.
    b2Body* create(muvex::CollisionWorld* world, const b2BodyDef& definition, engine::Ref* owner);
    void destroy();  // does nothing without a body

    b2Body* get() const { return body_; }  // null before `create` and after `destroy`
    operator b2Body*() const { return body_; }
    b2Body* operator->() const { return body_; }

private:
    engine::RefPtr<muvex::CollisionWorld> world_;
    b2Body* body_ = nullptr;
};

}  // namespace common
