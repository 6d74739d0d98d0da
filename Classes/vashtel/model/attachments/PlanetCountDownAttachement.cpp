/*
 * Shrinks the cover from addCountDownNode() to the core's share of the radius; without a cover,
 * countDown() does nothing.
 */
#include "vashtel/model/attachments/PlanetCountDownAttachement.h"

#include "muvex/utils/render/ActionUtils.h"

namespace vashtel {

void PlanetCountDownAttachement::countDown(float seconds) {
    if (node_) muvex::actionhelper::newaction()->scaleto(seconds, getCoreShare())->easesinein()->run(node_);
}

}  // namespace vashtel
