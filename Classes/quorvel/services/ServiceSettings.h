#pragma once

#include <string>

namespace quorvel {

// Addresses and keys of what lies outside the game: pages for the player's browser, and the server that knows the time.
// They stand in the file "services.txt", so that a build for another maker needs no new program.
class ServiceSettings {
public:
    static std::string get(const std::string& name);  // empty when the file doesn't say
};

}  // namespace quorvel
