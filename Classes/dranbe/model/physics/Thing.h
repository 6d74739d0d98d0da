#pragma once

#include "dranbe/model/physics/Physics.h"
#include "muvex/model/collision/CollisionWorld.h"

namespace dranbe::model {

// Something of a level that has one body in the physics world.
class Thing : public engine::Ref {
public:
    ~Thing() override;
    virtual void destroy();  // its body and what listens to its contacts

    b2Body* body = nullptr;

protected:
    static b2BodyDef bodyAt(const Vec2& position, b2BodyType type);  // weightless and lightly damped

private:
    RefPtr<muvex::CollisionWorld> world_ = b2::world();  // lives as long as a body in it is known
};

}  // namespace dranbe::model
