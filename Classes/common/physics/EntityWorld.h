#pragma once

#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/ContactListener.h"

namespace common {

// A session's physics world in which both entities of every contact hear of it.
class EntityWorld : public muvex::CollisionWorld {
public:
    ~EntityWorld() override;
    void bootstrap() override;

    muvex::ContactListener* getContactListener() const { return contactListener_; }  // null before the bootstrap

private:
    engine::RefPtr<muvex::ContactListener> contactListener_;
};

}  // namespace common
