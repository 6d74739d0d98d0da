#include "sandbox/model/Model.h"

namespace pelkin::model {

void Model::createLevel() {
    loop_ = engine::autoreleased(new muvex::MainGameLoop);
    loop_->init();
    world_ = engine::autoreleased(new muvex::CollisionWorld);
    world_->init(loop_);
    world_->setGravity({0, 0});
    knob_ = engine::autoreleased(new Knob);
    knob_->createBody(world_);
}

}  // namespace pelkin::model
