#pragma once

#include <string>
#include <vector>

namespace dreskel {

// One of the game's animals, and its picture.
struct AnimalDef {
    static const std::vector<AnimalDef> definitions;

    AnimalDef(const char* name);  // with the picture of that name in "animals/"
    AnimalDef(std::string name, std::string imagePath) : name(std::move(name)), imagePath(std::move(imagePath)) {}

    std::string name;
    std::string imagePath;
};

}  // namespace dreskel
