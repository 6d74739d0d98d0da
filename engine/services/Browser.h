#pragma once

#include <string>

namespace engine {

// Opens a page, a mail or a game in the store (market://details?id=…) in the player's own program. False for anything
// else. In a scripted run it is only logged.
class Browser {
public:
    static bool open(const std::string& url);
    static void setLogOnly(bool logOnly);
};

}  // namespace engine
