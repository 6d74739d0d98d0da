#pragma once

#include "common/app/PendingCalls.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "sandbox/model/Bodies.h"

namespace pelkin::model {

// A world without gravity with the knob in it. It stands still until somebody sets it running on the loop.
class Model : public engine::Ref {
public:
    void createLevel();

    muvex::CollisionWorld* getCollisionWorld() const { return world_; }
    muvex::MainGameLoop* getLoop() const { return loop_; }
    const common::ContactFilter& getContactFilter() const { return CONTACTS; }
    Knob* getKnob() const { return knob_; }

    void schedule(engine::Ref* owner, std::function<void()> function, float seconds) {
        calls_.schedule(owner, std::move(function), seconds);
    }

private:
    engine::RefPtr<muvex::MainGameLoop> loop_;
    engine::RefPtr<muvex::CollisionWorld> world_;
    engine::RefPtr<Knob> knob_;
    common::PendingCalls calls_;
};

}  // namespace pelkin::model
