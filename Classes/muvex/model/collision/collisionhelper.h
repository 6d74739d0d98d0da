#pragma once

#include "muvex/model/collision/BodyDefinition.h"
#include "muvex/utils/render/nodehelper.h"

namespace muvex {

class CollisionEntity;

// The node builder for collision entities: everything that nodes can do, and their bodies.
class collisionhelper : public nodehelper {
public:
    constexpr collisionhelper() = default;

    static collisionhelper instance;

    static collisionhelper* set(CollisionEntity* entity);

    collisionhelper* synctoview();    // the picture goes where the body is
    collisionhelper* syncfromview();  // the body goes where the picture is
    collisionhelper* holder(int collisionType);
    RoundBodyDefinition newroundbody();  // in the session's collision world

    engine::Node* getNode() override;
    void clearNode() override { entity_ = nullptr; }

private:
    CollisionEntity* entity_ = nullptr;
};

}  // namespace muvex
