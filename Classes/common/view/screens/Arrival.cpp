/*
 * Puts an invisible node in front of a screen's other children to hold back touches and the back
 * key until it removes itself.
 */
#include "common/view/screens/Arrival.h"

#include "engine/scene/Node.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace common {

void answerAfter(engine::Node* screen, float seconds) {
    constexpr int IN_FRONT = 1'000'000;
    engine::Node* shield = engine::Node::create();
    muvex::nodehelper::set(shield)->name("arriving")->zorder(IN_FRONT)->add(screen)->swallowalltouches();
    muvex::backkey::waits(shield);
    // The shield's own removal is what ends the wait.
    muvex::actionhelper::newaction()->sequence()->delay(seconds)->removeself()->end()->run(shield);
}

}  // namespace common
