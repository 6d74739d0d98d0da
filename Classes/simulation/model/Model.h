#pragma once

#include "common/app/PendingCalls.h"
#include "simulation/model/Image.h"

namespace muvex {
class CollisionWorld;
}

namespace simulation {

class Display;

// What the models of the small scenes have in common.
class Model : public engine::Ref {
public:
    virtual void init() {}                                     // there is no display yet
    void setDisplay(Display* display) { display_ = display; }  // before the world is made
    virtual void createWorld() {}
    virtual void destroyWorld() {}  // today's scenes last as long as their application
    virtual muvex::CollisionWorld* getCollisionWorld() const { return nullptr; }

    Image* addImage(const common::LevelFile::Image& drawn, int baseZOrder);  // and shows it

    // Once, after so many seconds, unless the model has gone by then.
    void schedule(engine::Ref* owner, std::function<void()> function, float delay);

protected:
    Display& display() const { return *display_; }

private:
    Display* display_ = nullptr;
    common::PendingCalls cancellables_;
};

}  // namespace simulation
