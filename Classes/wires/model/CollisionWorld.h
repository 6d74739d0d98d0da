#pragma once

#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/ContactListener.h"

namespace wires {

// The physics of the player, the wires and the walls. Both sides of every contact hear of it.
class CollisionWorld : public muvex::CollisionWorld {
public:
    ~CollisionWorld() override;
    void bootstrap() override;

private:
    engine::RefPtr<muvex::ContactListener> contactListener_;
};

}  // namespace wires
