#include "vashtel/view/prompts/notificationhelper.h"

#include "common/app/GameServices.h"
#include "vashtel/view/prompts/CrossPromotedGameShareNotification.h"
#include "vashtel/view/prompts/Invitations.h"

namespace vashtel {

muvex::AtomicRef<ShareNotificationManager*> notificationhelper::menuNotificationWidget;
muvex::AtomicRef<ShareNotificationManager*> notificationhelper::gameOverNotificationWidget;

void notificationhelper::init() {
    menuNotificationWidget = ShareNotificationManager::create();
    menuNotificationWidget->addNotification(engine::autoreleased(new CrossPromotedGameShareNotification(1)));

    gameOverNotificationWidget = ShareNotificationManager::create();
    for (auto* invitation : std::initializer_list<ShareNotification*>{
             new CrossPromotedGameShareNotification(12), new RateShareNotification, new FbLikeShareNotification,
             new TwitterShareNotification, new GetThemeShareNotification, new LeaderboardShareNotification,
             new GetCharacterShareNotification, new VideoAdShareNotification}) {
        gameOverNotificationWidget->addNotification(engine::autoreleased(invitation));
    }
    common::GameServices::atEnd([] {
        menuNotificationWidget.reset();
        gameOverNotificationWidget.reset();
    });
}

}  // namespace vashtel
