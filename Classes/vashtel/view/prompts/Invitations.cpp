/*
 * Decides for each simple invitation whether it has anything to offer, what its strip shows and
 * where a tap leads. Drawing starts from the shared icon and text, after which the icon is shrunk
 * and, for themes and characters, a count is added. The taps go to a service page or to one of the
 * flow's screens.
 */
#include "vashtel/view/prompts/Invitations.h"

#include "common/services/ServiceSettings.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/characters/charactershelper.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/shop/ShopButtons.h"

#include <algorithm>

namespace vashtel {

namespace {

// A share of the strip's height.
void shrinkIcon(Node* icon, float share) {
    // The icon must already have its parent. On a strip 40 high, a share of 0.75 makes it 30 high.
    nodehelper::set(icon)->sth(share * icon->getParent()->getContentSize().height);
}

}  // namespace

// The same page name serves the check and the opening, so the two cannot drift apart.
bool PageShareNotification::isAvailable() const { return common::ServiceSettings::has(settings_.page); }
void PageShareNotification::performAction() { common::ServiceSettings::open(settings_.page); }

void VideoAdShareNotification::drawOn(Node* panel) {
    Node* film = addIconAndText(panel, "Watch a video ad for coins", "ui/film.png");
    shrinkIcon(film, 0.8f);
    // A hundred blinks in a hundred seconds, one each second.
    actionhelper::newaction()->blink(100, 100)->run(film);
}

void VideoAdShareNotification::performAction() { flow()->showVideoAd(); }

bool GetThemeShareNotification::isAvailable() const { return !themeshelper::getAllNotBought().empty(); }

void GetThemeShareNotification::drawOn(Node* panel) {
    shrinkIcon(addIconAndText(panel, "Get a new theme!", "widgets/buttons/brush.png"), 0.75f);
    // Handed over as a function along with the event, so the number can be asked for anew after a
    // purchase.
    const auto count = [] { return running::model()->getCoinManager()->getNumberOfAvailableThemesForPurchase(); };
    shop::addCountBubble(panel, CoinManager::EVENT_THEME_BOUGHT, count, {0.9f, 1}, false);
}

void GetThemeShareNotification::performAction() { flow()->showThemeSelection(); }

bool GetCharacterShareNotification::isAvailable() const {
    // all_of() is true for an empty list, so without characters the invitation stays away as well.
    return !std::ranges::all_of(charactershelper::getCharacters(), &CharacterDefinition::bought);
}

void GetCharacterShareNotification::drawOn(Node* panel) {
    shrinkIcon(addIconAndText(panel, "Get a new character!", "entities/player1.png"), 0.75f);
    const auto count = [] { return running::model()->getCoinManager()->getNumberOfCharactersAvailableForPurchase(); };
    shop::addCountBubble(panel, CoinManager::EVENT_CHARACTER_BOUGHT, count, {0.9f, 1}, false);
}

void GetCharacterShareNotification::performAction() { flow()->showCharacterSelection(); }

}  // namespace vashtel
