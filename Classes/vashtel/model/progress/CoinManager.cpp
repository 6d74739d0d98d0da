/*
 * Keeps the coin balance in memory, mirrors it to the store and spends it on characters, themes
 * and game modes. A payment is an addCoins call with a negative count: it notes the new balance
 * and tells the listeners, and only then is the purchase itself stored. Promised coins are part of
 * the stored number but not of the balance that can be spent. Writes to the device are gathered by
 * a pending flag, while a purchase flushes on its own.
 */
#include "vashtel/model/progress/CoinManager.h"

#include "engine/base/Dictionary.h"
#include "engine/base/Random.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/characters/charactershelper.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/model/themes/themeshelper.h"

#include <algorithm>

namespace vashtel {

using muvex::audiohelper;
using muvex::EventDispatcher;
using muvex::persistencehelper;

int CoinManager::EVENT_COINCOUNT_CHANGED = EventDispatcher::registerEventName();
int CoinManager::EVENT_CHARACTER_BOUGHT = EventDispatcher::registerEventName();
int CoinManager::EVENT_THEME_BOUGHT = EventDispatcher::registerEventName();

CoinManager* CoinManager::create(int themePrice) {
    auto* coins = engine::autoreleased(new CoinManager);
    coins->themePrice_ = themePrice;
    coins->coinCount_ = persistencehelper::key(Key::CoinCount)->getint();
    return coins;
}

// Only the upper end is capped. Whoever pays with a negative count must have compared price and
// balance before, or the balance drops below zero.
void CoinManager::addCoins(int count) {
    coinCount_ = std::min(coinCount_ + count, VSHAppSession::MOST_COINS);
    fireCoinChangeEvent();
}

// The balance itself doesn't change, so no event is sent.
void CoinManager::promiseCoins(int count) {
    if (count == 0) return;
    promised_ += count;
    persistCoins();
}

void CoinManager::fireCoinChangeEvent() {
    persistCoins();
    EventDispatcher::dispatchEvent(EVENT_COINCOUNT_CHANGED);
}

// The balance is noted at once, so that a purchase and its price reach the device together. A shower of coins is
// written once a frame.
void CoinManager::persistCoins() {
    // With a balance of 120 and 5 promised, 125 is stored while getCoinCount still gives 120.
    persistencehelper::key(Key::CoinCount)->setint(std::min(coinCount_ + promised_, VSHAppSession::MOST_COINS));
    // A flush that is already waiting takes the number just set along with it.
    if (std::exchange(persistPending_, true)) return;
    const auto write = [this] {
        persistencehelper::flush();
        persistPending_ = false;
    };
    muvex::EventScheduler::scheduleFunction(write, 0, this);
}

void CoinManager::buyCharacter(CharacterDefinition* character) {
    addCoins(-character->price);
    // The key is set before refreshBought, and the event follows both, so that its listeners find
    // the purchase done.
    persistencehelper::key(Key::CharacterIsBought)->index(character->index)->setbool(true)->flush();
    character->refreshBought();
    EventDispatcher::dispatchEvent(EVENT_CHARACTER_BOUGHT);
    audiohelper::playpath(soundhelper::buyCharacter, false);
}

void CoinManager::keepTheme(int theme) {
    persistencehelper::key(Key::ThemeIsBought)->index(theme)->setbool(true);
    persistencehelper::key(Key::ThemeIsActive)->index(theme)->setbool(true)->flush();
}

// Charges nothing and sends no event. When no theme is left, nothing is stored either.
int CoinManager::keepSurpriseTheme() {
    const std::vector<int> left = themeshelper::getAllNotBought();
    if (left.empty()) return -1;
    const int theme = engine::pickOne(left);
    keepTheme(theme);
    return theme;
}

void CoinManager::buyTheme(int theme, bool free) {
    // A balance equal to the price is enough: at a price of 50, 49 coins are refused and 50 leave
    // 0. A free theme skips both the check and the payment.
    if (!free && coinCount_ < themePrice_) {
        display().showNotEnoughCoins();
        audiohelper::playpath(soundhelper::errorSound, false);
        return;
    }
    if (!free) addCoins(-themePrice_);
    keepTheme(theme);
    themeshelper::setPalette(theme);
    themeshelper::setLockRandomSelection(true);
    EventDispatcher::dispatchEvent(EVENT_THEME_BOUGHT, engine::IntObject::create(theme));
    audiohelper::playpath(soundhelper::buyTheme, false);
}

bool CoinManager::tryBuyGameMode(GameMode mode) {
    auto* model = running::model();
    const int price = model->getGameModePrice(mode);
    // False means either that the mode is open already or that it is too dear; nothing is charged
    // in both cases.
    if (model->isGameModeEnabled(mode) || coinCount_ < price) return false;
    addCoins(-price);
    model->setGameModeEnabled(mode, true);
    persistencehelper::flush();
    return true;
}

int CoinManager::getNumberOfCharactersAvailableForPurchase() const {
    // Each character is measured against the whole balance: with 100 coins, two at 60 count as 2.
    const auto isAffordable = [this](const auto& one) { return !one.bought && one.price <= coinCount_; };
    return static_cast<int>(std::ranges::count_if(charactershelper::getCharacters(), isAffordable));
}

int CoinManager::getNumberOfAvailableThemesForPurchase() const {
    // Keeps the division below from dividing by zero. With 3 themes missing, 120 coins and a price
    // of 50, the result is min(3, 2) = 2.
    if (themePrice_ == 0) return 0;
    return std::min(static_cast<int>(themeshelper::getAllNotBought().size()), coinCount_ / themePrice_);
}

int CoinManager::getNumberOfAvailableItemsForPurchase() const {
    return getNumberOfCharactersAvailableForPurchase() + getNumberOfAvailableThemesForPurchase();
}

void CoinManager::addCoinAnimation(float delay) { display().showFlyingCoin(delay); }

}  // namespace vashtel
