/*
 * Shows a faint, flattened burst on a holder that sinks and then removes itself from the view.
 */
#include "lumotrine/model/ball/Puff.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

namespace lumotrine {

void showPuff(const Puff& puff, const engine::Vec2& at) {
    const common::Effect* effect = wires::running::model().getEffectManager()->createEffect(puff.effect, true);
    if (!effect) return;

    auto* holder = muvex::ScreenObject::create();
    holder->hook().pos(at).view();
    muvex::nodehelper::set(effect->getNode())->opacity(puff.opacity)->stw(puff.width)->yScaleBy(0.5f)->add(holder);
    // The holder moves, not the effect's own node, and its removal comes last in the sequence, so
    // it takes the burst with it once the sinking is over.
    muvex::actionhelper* sink = muvex::actionhelper::newaction()->sequence();
    sink->moveby(puff.seconds, engine::Vec2(0, -puff.sink))->easeexpout()->removefromview()->end()->run(holder);
}

}  // namespace lumotrine
