#pragma once

#include "engine/app/Application.h"
#include "engine/app/Run.h"

#include <memory>
#include <string>
#include <vector>

namespace games {

// Everything that is said about a game outside its own folder.
struct Game {
    std::string name;
    std::string title{};  // what the game calls itself; empty: its name with a capital letter
    bool landscape = false;
    std::vector<std::string> furtherRoots{};  // rooms of content/ that are searched after its own
    std::string what;                         // one line: what it is
    std::string how;                          // one line: how it is played
    std::unique_ptr<engine::Application> (*make)();

    // The screen turned its way, its assets, its name and icon for the window.
    engine::Run::Settings runSettings() const;
};

template <typename Application>
std::unique_ptr<engine::Application> make() {
    return std::make_unique<Application>();
}

// Puts a game on the list. Each game's Entry.cpp holds one.
struct Entry {
    explicit Entry(Game game);
};

// Every game that the program holds: the launched one, then the others by name.
const std::vector<Game>& all();
const Game* find(const std::string& name);  // null when there is none

}  // namespace games
