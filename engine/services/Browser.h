#pragma once

#include <string>

namespace engine {

// Opens a page or a mail in the player's own program. Only http, https and mailto; false for anything else.
// In a scripted run it is only logged.
class Browser {
public:
    static bool open(const std::string& url);
    static void setLogOnly(bool logOnly);
};

}  // namespace engine
