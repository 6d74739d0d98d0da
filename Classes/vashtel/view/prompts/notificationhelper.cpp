/*
 * Sets up the two groups of invitations, one for the menu and one for the game-over screen, and
 * drops them when the game ends. init() must have run before the getters give a manager.
 */
#include "vashtel/view/prompts/notificationhelper.h"

#include "common/app/GameServices.h"
#include "vashtel/view/prompts/CrossPromotedGameShareNotification.h"
#include "vashtel/view/prompts/Invitations.h"

namespace vashtel {

namespace {

ShareNotification* newCrossPromotion(int frequency) {
    auto* invitation = new CrossPromotedGameShareNotification;
    // The constructor leaves the frequency at 0, so it has to be set here, before init() restores
    // the stored state.
    invitation->setFrequency(frequency);
    return invitation;
}

// It takes them over.
ShareNotificationManager* createManagerOf(std::initializer_list<ShareNotification*> invitations) {
    auto* manager = ShareNotificationManager::create();
    for (ShareNotification* invitation : invitations) {
        invitation->init();
        // The manager's reference keeps the invitation alive after the autorelease.
        manager->addNotification(engine::autoreleased(invitation));
    }
    return manager;
}

}  // namespace

muvex::AtomicRef<ShareNotificationManager*> notificationhelper::menuNotificationWidget;
muvex::AtomicRef<ShareNotificationManager*> notificationhelper::gameOverNotificationWidget;

void notificationhelper::init() {
    menuNotificationWidget = createManagerOf({newCrossPromotion(1)});
    gameOverNotificationWidget =
        createManagerOf({newCrossPromotion(12), new RateShareNotification, new FbLikeShareNotification,
                         new TwitterShareNotification, new GetThemeShareNotification, new LeaderboardShareNotification,
                         new GetCharacterShareNotification, new VideoAdShareNotification});
    // Static references would otherwise last until the program's statics are destroyed, later than
    // the objects they hold should live.
    common::GameServices::atEnd([] {
        menuNotificationWidget.reset();
        gameOverNotificationWidget.reset();
    });
}

}  // namespace vashtel
