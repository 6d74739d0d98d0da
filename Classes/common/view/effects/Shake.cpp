/*
 * Each jolt goes up to 5 units sideways and back by the same way, so the moves add up to nothing
 * after 0.3 seconds.
 */
#include "common/view/effects/Shake.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"

namespace common {

void shakeSideways(engine::Node* node) {
    auto* jolts = muvex::actionhelper::newaction()->sequence();
    for (int i = 0; i < 3; ++i) {
        const engine::Vec2 way(static_cast<float>(engine::uniformInt(-5, 5)), 0);
        jolts->moveby(0.05f, way)->moveby(0.05f, -way);
    }
    jolts->end()->run(node);
}

}  // namespace common
