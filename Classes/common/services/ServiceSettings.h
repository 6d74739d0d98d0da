#pragma once

#include <string>

namespace common {

// Addresses and keys of what lies outside a game: pages for the player's browser, and servers. They stand in the file
// "services.txt" among the game's content or in its store folder, so that a publisher needs no new program:
//
//     services
//     -PrivacyPolicyPage https://...
//
// No game ships with an address. Without one nothing is requested or opened, and a button or prompt that exists only
// for it stays away: ask has() before building it.
class ServiceSettings {
public:
    static std::string get(const std::string& name);  // empty when the file doesn't say, or there is none
    static bool has(const std::string& name) { return !get(name).empty(); }

    // The server's address followed by the path, which begins with "/". Empty without a server: then don't ask.
    static std::string url(const std::string& host, const std::string& path);
    static bool open(const std::string& page);  // in the player's browser; false without an address
};

}  // namespace common
