#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Application;
}

namespace games {

struct Game {
    const char* name;
    bool landscape;
    std::unique_ptr<engine::Application> (*make)();
};

// Every game that the library holds; the first one is the one that is launched.
const std::vector<Game>& all();
const Game* find(const std::string& name);  // null when there is none

}  // namespace games
