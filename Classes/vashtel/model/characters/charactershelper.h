#pragma once

#include "vashtel/model/characters/CharacterDefinition.h"

#include <vector>

namespace vashtel {

// The characters of the shop, and the one who flies.
class charactershelper {
public:
    static void init();

    static std::vector<CharacterDefinition>& getCharacters() { return characters; }
    static CharacterDefinition* getCurrentCharacter() { return currentCharacter; }
    static void setCurrentCharacter(CharacterDefinition* character);  // one of getCharacters()

private:
    static std::vector<CharacterDefinition> characters;
    static CharacterDefinition* currentCharacter;
};

}  // namespace vashtel
