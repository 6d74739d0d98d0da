#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// Functions for developers that a game offers by name, for scripts to call.
class DeveloperFunctions {
public:
    static void add(const std::string& name, std::function<void()> function);
    // One that takes a word, as in "call level 17", and gives false when the word makes no sense.
    static void addWithArgument(const std::string& name, std::function<bool(const std::string&)> function);
    // One that takes a whole number within the range. No word counts as 0.
    static void addWithNumber(const std::string& name, int least, int most, std::function<void(int)> function);
    static void clear();  // they end with their game

    static bool call(const std::string& name, const std::string& argument = "");  // false when it can't be done
    static std::vector<std::string> names();
};

}  // namespace engine
