#pragma once

namespace quorvel {

namespace character {
class Definition;
}

// Who rides on the player's shapes.
class ChosenCharacter {
public:
    virtual void loadCharacterDefinition() = 0;
    virtual character::Definition* getCharacterDefinition() const = 0;  // null before that

protected:
    ~ChosenCharacter() = default;
};

namespace flow {
ChosenCharacter* chosenCharacter();
}

}  // namespace quorvel
