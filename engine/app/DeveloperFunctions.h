#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// Functions for developers that a game offers by name, for scripts to call.
class DeveloperFunctions {
public:
    static void add(const std::string& name, std::function<void()> function);
    static bool call(const std::string& name);  // false when there is none
    static std::vector<std::string> names();
};

}  // namespace engine
