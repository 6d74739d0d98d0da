/*
 * Builds the level in order of need: the loop, the world that takes it, and then the knob, whose
 * body is made in that world.
 */
#include "sandbox/model/Model.h"

namespace pelkin::model {

void Model::createLevel() {
    loop_ = muvex::MainGameLoop::createRunning();
    world_ = muvex::CollisionWorld::create(loop_);
    knob_ = engine::autoreleased(new Knob);
    knob_->createBody(world_);
}

}  // namespace pelkin::model
