/*
 * Lists the animals and derives the path of each picture from the animal's name.
 */
#include "dreskel/model/players/AnimalDef.h"

#include <cctype>

namespace dreskel {

// Animals are chosen by their position here. SHEEP is 22, so an entry put in before "sheep" would
// make it point at another animal.
const std::vector<AnimalDef> AnimalDef::definitions = {
    "bull", "bee",   "bunny",   "canary", "cat",   "chicken",  "cock",  "cow",    "dog", "donkey", "duck",  "fly",
    "goat", "Goose", "hamster", "hen",    "horse", "mosquito", "mouse", "parrot", "pig", "rat",    "sheep", "turkey",
};

AnimalDef::AnimalDef(const char* name) : name(name), imagePath("animals/" + this->name + ".png") {
    // Only the path is put in lower case: "Goose" keeps its name and gets "animals/goose.png".
    for (char& letter : imagePath) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
}

}  // namespace dreskel
