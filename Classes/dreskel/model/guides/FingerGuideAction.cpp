/*
 * Starts the guide for any racer, but sets up the picture of a finger, at 70 percent of the
 * visible width and height, only for one that isn't a rival.
 */
#include "dreskel/model/guides/FingerGuideAction.h"

#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/spritehelper.h"

namespace dreskel {

void FingerGuideAction::start() {
    GuideAction::start();
    if (dynamic_cast<RivalPlayer*>(getPlayer())) return;

    muvex::spritehelper::set(finger_.get())
        ->init("Gameplay/Tutorial/fingerGuide.png")
        ->setaliastextparameters()
        ->name("finger");
    finger_->hook().pos(muvex::VisibleRect::percent(0.7f, 0.7f)).view(muvex::viewlayer::plain);
}

}  // namespace dreskel
