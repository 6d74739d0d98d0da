#include "quorvel/view/boxes/LoadingBox.h"

#include "muvex/utils/stringhelper.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/Panel.h"

namespace quorvel {

using muvex::stringhelper;

void LoadingBox::show() {
    Panel panel("loading");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    panel.makeModal();
    panel.display->shakeWhenClickedOutside = false;
    panel.display->rolloutOffset = running::scene()->getPosition() * -1.0f;
    panel.open(stringhelper::get("paused", "loading"), stringhelper::get("paused", "loading-details"));
}

}  // namespace quorvel
