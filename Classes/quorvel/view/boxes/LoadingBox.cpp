/*
 * Opens a modal waiting message that lets play go on and adds no button, so taking it away is left
 * to other code.
 */
#include "quorvel/view/boxes/LoadingBox.h"

#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/Panel.h"

namespace quorvel {

using muvex::stringhelper;

void LoadingBox::show() {
    Panel panel("loading");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    panel.makeModal();
    panel.display->shakeWhenClickedOutside = false;
    panel.open(stringhelper::get("paused", "loading"), stringhelper::get("paused", "loading-details"));
}

}  // namespace quorvel
