#pragma once

#include "engine/base/Ref.h"
#include "vashtel/model/GameMode.h"

namespace vashtel {

class CharacterDefinition;

// The coins that the player has earned, and what can be bought with them.
class CoinManager : public engine::Ref {
public:
    static int EVENT_COINCOUNT_CHANGED;
    static int EVENT_CHARACTER_BOUGHT;
    static int EVENT_THEME_BOUGHT;  // the sender is an engine::IntObject: the theme

    static CoinManager* create(int themePrice = 50);  // with the stored balance

    int getCoinCount() const { return coinCount_; }
    int getThemePrice() const { return themePrice_; }
    void addCoin() { addCoins(1); }
    void addCoins(int count);
    void fireCoinChangeEvent();
    // Coins that the player has earned and will only see arrive: they are kept from now on. A negative count ends that
    // for those that are paid.
    void promiseCoins(int count);
    void persistCoins();

    void buyCharacter(CharacterDefinition* character);  // who is neither owned nor too dear
    void buyTheme(int theme, bool free);                // tells the player when the coins are too few
    int keepSurpriseTheme();  // one that the player lacks is his from now on; -1 when he has them all
    bool tryBuyGameMode(GameMode mode);

    // How many the player could buy now.
    int getNumberOfCharactersAvailableForPurchase() const;
    int getNumberOfAvailableThemesForPurchase() const;
    int getNumberOfAvailableItemsForPurchase() const;

    void addCoinAnimation(float delay);  // one coin flies off the middle of the screen

private:
    void keepTheme(int theme);

    int themePrice_ = 0;
    int coinCount_ = 0;
    int promised_ = 0;
    bool persistPending_ = false;
};

}  // namespace vashtel
