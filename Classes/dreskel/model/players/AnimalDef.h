#pragma once

#include <string>
#include <vector>

namespace dreskel {

// One of the game's animals, with its picture and, smaller, that of the racer.
struct AnimalDef {
    static const std::vector<AnimalDef> definitions;
    static constexpr int SHEEP = 22;  // who races until another is chosen

    AnimalDef(const char* name);  // with the picture of that name in "animals/"
    AnimalDef(std::string name, std::string imagePath) : name(std::move(name)), imagePath(std::move(imagePath)) {}

    std::string name;
    std::string imagePath;
    std::string getRacerPath() const { return "Gameplay/Characters/" + imagePath.substr(imagePath.rfind('/') + 1); }
};

}  // namespace dreskel
