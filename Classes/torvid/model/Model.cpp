/*
 * Colours the background, creates the pub on the display and hangs its update on the world's loop,
 * with the time scaled by timeScale.
 */
#include "torvid/model/Model.h"

#include "muvex/utils/render/nodehelper.h"
#include "simulation/model/Display.h"

namespace torvid::model {

void Model::createWorld() {
    constexpr int NIGHT = 0x033D58;
    muvex::nodehelper::set(display().getBackground())->color(NIGHT);
    level_ = Level::create(display());
    getLoop()->addUpdatable(level_, [this](float dt) { level_->update(dt * timeScale); });
}

}  // namespace torvid::model
