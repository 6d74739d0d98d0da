/*
 * Keeps the table of characters and a pointer into it for the chosen one. init has to run first:
 * until then the table is empty and the pointer null. A new choice goes to the display and to
 * storage, from where the next init restores it.
 */
#include "vashtel/model/characters/charactershelper.h"

#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/progress/VSHAppSession.h"

namespace vashtel {

using muvex::persistencehelper;

std::vector<CharacterDefinition> charactershelper::characters;
CharacterDefinition* charactershelper::currentCharacter = nullptr;

void charactershelper::init() {
    characters = {
        {"Ghost", 200, 0, {246, 99, 92}, 30},    {"Droid", 300, 1, {85, 147, 48}, 33},
        {"Baby", 400, 2, {17, 53, 105}, 36},     {"Frankie", 400, 3, {204, 47, 30}, 30},
        {"Zombie", 500, 4, {124, 122, 197}, 30}, {"Electro", 500, 5, {69, 178, 157}, 37.5f},
        {"Sir", 600, 6, {102, 183, 236}, 39},    {"Breezy", 600, 7, {251, 85, 23}, 39},
        {"Mushy", 700, 8, {202, 50, 81}, 39},    {"Troll", 800, 9, {51, 77, 92}, 42, 20, 0.25f, 0.375f},
        {"Skarvo", 200, 0, {246, 99, 92}, 30},  // the ghost under another name
    };
    // This comes before the flags are read, so that index 0 is bought from the first run on. Both
    // entries with that index share the flag.
    persistencehelper::key(Key::CharacterIsBought)->index(0)->setbool(true);
    for (CharacterDefinition& character : characters) character.refreshBought();

    // The stored index serves as a place in the table, and at() throws if it is out of range.
    currentCharacter = &characters.at(persistencehelper::key(Key::CharacterSelectedIndex)->getint());
}

void charactershelper::setCurrentCharacter(CharacterDefinition* character) {
    currentCharacter = character;
    display().setShipIndex(character->index);
    persistencehelper::key(Key::CharacterSelectedIndex)->setint(character->index)->flush();
}

}  // namespace vashtel
