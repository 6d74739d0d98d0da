/*
 * Gives invitations their stored countdown and a common way to fill a strip before it rolls in.
 */
#include "vashtel/view/prompts/ShareNotification.h"

#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/view/prompts/ShareNotificationRequest.h"

#include <algorithm>

namespace vashtel {

ShareNotification::ShareNotification(Id id, int frequency)
    : Invitation({Key::NotificationCountdown, Key::NotificationFrequency}) {
    // Both must be set before init() restores the stored state.
    id_ = id;
    frequency_ = frequency;
}

void ShareNotification::notify(ShareNotificationRequest* request) {
    drawOn(request->getLayer());
    request->rollout();
}

Node* ShareNotification::addIconAndText(Node* panel, const char* text, const char* icon) {
    const Size size = panel->getContentSize();
    // On a strip 320 wide the text may take 200, which leaves the sides to the icon and the arrow.
    labelhelper::newlabel(10, text)
        ->name("label")
        ->scaleToMaxWidth(size.width * 0.8f - 56)
        ->add(panel)
        ->center(nullptr);
    return spritehelper::newsprite(icon)->name("icon")->sth(size.height)->add(panel)->posrparent({0.1f, 0.5f})->get();
}

}  // namespace vashtel
