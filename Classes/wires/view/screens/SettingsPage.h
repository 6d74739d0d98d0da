#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace wires {

// A page of the menu: sound, help, how often challengers come, and who made the game.
class SettingsPage {
public:
    static engine::Node* create(const engine::Size& size, engine::Node* menu);  // the help picture goes on the menu

    static std::string bandOf(int percent);  // the key of the words for so many challenges

private:
    static engine::Node* addButtonRow(engine::Node* title, engine::Node* menu);
    static void showHelp(engine::Node* menu);
    static void addFrequencySlider(engine::Node* above);
    static void addCredits(engine::Node* page);
};

}  // namespace wires
