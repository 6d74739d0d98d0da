#pragma once

#include <string>

namespace wistomere {

// A line of a story. Its clue stands between "<hint>" and "</hint>" in the language file.
struct Narration {
    std::string text;
    int clueBegin = 0;  // characters, not bytes
    int clueEnd = 0;

    // A key can't hold blanks, so a whole sentence is looked up by its first four words ("there-was-a-king"), and is
    // its own text where no language has them.
    static Narration lookUp(const std::string& section, const std::string& key);
    static Narration parse(std::string marked);

    bool isClue(int character) const { return character >= clueBegin && character < clueEnd; }
};

std::string withLineBreaks(std::string text);  // in place of each "#"

}  // namespace wistomere
