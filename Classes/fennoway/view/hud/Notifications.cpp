/*
 * Hands each text to a notification manager as a request on a screen layer of its own. The manager
 * decides when it is shown, the look registered in the constructor builds the banner, and the
 * layer is cleared away after the request is cancelled.
 */
#include "fennoway/view/hud/Notifications.h"

#include "fennoway/view/Palette.h"
#include "fennoway/view/screens/Screen.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace fennoway {

using common::modal::NotificationManager;
using common::modal::NotificationRequest;
using muvex::actionhelper;

Notifications::Notifications()
    : manager_(NotificationManager::create({.entrance = NotificationManager::Style::Entrance::Drop,
                                            .scale = 0.9f,
                                            .look = {.box = "small", .baseDarkerBy = 0, .liesOnPlay = true}})) {
    // The name has to match the one that show() passes to createRequest().
    manager_->registerNotification("achievement", nullptr, [](NotificationRequest* request, engine::Node* node) {
        engine::Node* banner = NotificationManager::createButton(request, node, "achievementIcon.png", rgb(0x27AAE1),
                                                                 request->getMessage());
        // Its way may begin and end on the screen, so it fades as well.
        muvex::nodehelper::set(banner)->cascadeOpacity(true)->opacity(0);
        actionhelper::newaction()->fadein(0.15f)->run(banner);
        request->addCancelListener([banner](auto*) { actionhelper::newaction()->fadeout(0.2f)->run(banner); });
    });
}

void Notifications::show(const std::string& text, float seconds, std::optional<float> below) {
    engine::Node* host = addScreenLayer(below ? 1 : Screen::Z_ORDER);
    // The layer's height is cut to `below`, so its top edge, where the banner comes in, lies at
    // that height instead of at the top of the screen.
    if (below) host->setContentSize({host->getContentSize().width, *below});
    NotificationRequest* request = manager_->createRequest("achievement", seconds, text, host);
    request->addCancelListener([](NotificationRequest* gone) {
        if (!gone->getParent()->isRunning()) return;
        // The layer waits for a second before it goes, which leaves the banner time for its fade
        // of 0.2 s.
        actionhelper::newaction()->sequence()->delay(1)->removeself()->end()->run(gone->getParent());
    });

    manager_->show(request);
}

std::string Notifications::getCurrentText() const {
    // There is no current request while nothing is shown, so it is tested before its message is
    // read.
    return manager_->getCurrent() ? manager_->getCurrent()->getMessage() : "";
}

}  // namespace fennoway
