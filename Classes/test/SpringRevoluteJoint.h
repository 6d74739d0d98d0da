#pragma once

#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "test/Prototype.h"

class b2RevoluteJoint;

namespace test {

// A sled that is pushed sideways. On it stands a lever, which swings up to 30° and is pulled upright by a spring.
class SpringRevoluteJoint : public Prototype {
public:
    void init() override;

    const b2Body* getSled() const { return sled_; }
    const b2Body* getLever() const { return lever_; }

private:
    void onTouchMoved(const engine::Touch& touch) override;
    void createBodies();
    void wrapAroundScreen();

    engine::RefPtr<muvex::MainGameLoop> loop_;
    engine::RefPtr<muvex::CollisionWorld> world_;
    b2Body* sled_ = nullptr;
    b2Body* lever_ = nullptr;
    b2RevoluteJoint* hinge_ = nullptr;
};

}  // namespace test
