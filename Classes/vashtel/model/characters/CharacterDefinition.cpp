/*
 * Works out a character's picture and whether it can be bought. A purchase is left to the coin
 * manager, and the bought flag is read back from storage by index.
 */
#include "vashtel/model/characters/CharacterDefinition.h"

#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/progress/VSHAppSession.h"

namespace vashtel {

// Indices count from 0 and pictures from 1: index 0 gives entities/player1.png.
std::string CharacterDefinition::getImagePath() const { return "entities/player" + std::to_string(index + 1) + ".png"; }

bool CharacterDefinition::canBuy() const {
    return !bought && running::model()->getCoinManager()->getCoinCount() >= price;
}

void CharacterDefinition::tryBuy() {
    if (canBuy()) running::model()->getCoinManager()->buyCharacter(this);
}

void CharacterDefinition::refreshBought() {
    bought = muvex::persistencehelper::key(Key::CharacterIsBought)->index(index)->getbool();
}

}  // namespace vashtel
