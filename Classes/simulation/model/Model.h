#pragma once

#include "common/app/PendingCalls.h"
#include "simulation/model/Image.h"

namespace muvex {
class CollisionWorld;
}

namespace simulation {

// What the models of the small scenes have in common.
class Model : public engine::Ref {
public:
    virtual void init() {}          // there is no stage yet
    virtual void createWorld() {}   // now there is
    virtual void destroyWorld() {}  // today's scenes last as long as their application
    virtual muvex::CollisionWorld* getCollisionWorld() const { return nullptr; }

    Image* addImage(const common::LevelFile::Image& drawn, int baseZOrder);  // and shows it

    // Once, after so many seconds, unless the model has gone by then.
    void schedule(engine::Ref* owner, std::function<void()> function, float delay);

private:
    common::PendingCalls cancellables_;
};

}  // namespace simulation
