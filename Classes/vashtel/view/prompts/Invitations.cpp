#include "vashtel/view/prompts/Invitations.h"

#include "common/services/ServiceSettings.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/World.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/shop/ShopButtons.h"

namespace vashtel {

bool PageShareNotification::isAvailable() const { return common::ServiceSettings::has(settings_.page); }
void PageShareNotification::performAction() { common::ServiceSettings::open(settings_.page); }

void VideoAdShareNotification::drawOn(Node* panel) {
    Node* film = addIconAndText(panel, "Watch a video ad for coins", "ui/film.png");
    actionhelper::newaction()->blink(100, 100)->run(film);
}

void VideoAdShareNotification::performAction() { play::flow()->showVideoAd(); }

void GetThemeShareNotification::drawOn(Node* panel) {
    addIconAndText(panel, "Get a new theme!", "widgets/buttons/brush.png");
    const auto count = [] { return world::model()->getCoinManager()->getNumberOfAvailableThemesForPurchase(); };
    shop::addCountBubble(panel, CoinManager::EVENT_THEME_BOUGHT, count, {0.94f, 1}, false);
}

void GetThemeShareNotification::performAction() { play::flow()->showThemeSelection(); }

void GetCharacterShareNotification::drawOn(Node* panel) {
    addIconAndText(panel, "Get a new character!", "entities/player1.png");
    const auto count = [] { return world::model()->getCoinManager()->getNumberOfCharactersAvailableForPurchase(); };
    shop::addCountBubble(panel, CoinManager::EVENT_CHARACTER_BOUGHT, count, {0.94f, 1}, false);
}

void GetCharacterShareNotification::performAction() { play::flow()->showCharacterSelection(); }

}  // namespace vashtel
