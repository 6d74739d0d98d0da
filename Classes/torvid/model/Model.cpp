#include "torvid/model/Model.h"

#include "muvex/utils/render/nodehelper.h"
#include "simulation/model/Stage.h"

namespace torvid::model {

void Model::createWorld() {
    constexpr int NIGHT = 0x033D58;
    muvex::nodehelper::set(simulation::Stage::get().getBackground())->color(NIGHT);
    level_ = Level::create();
    getLoop()->addUpdatable(level_, [this](float dt) { level_->update(dt * timeScale); });
}

}  // namespace torvid::model
