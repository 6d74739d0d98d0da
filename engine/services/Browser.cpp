#include "engine/services/Browser.h"

#include "engine/base/Log.h"

#include <spawn.h>
#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <thread>

namespace engine {

namespace {

bool logOnly = false;

bool isAllowed(const std::string& url) {
    for (const char* scheme : {"http://", "https://", "mailto:", "market://"})
        if (strncasecmp(url.c_str(), scheme, std::strlen(scheme)) == 0) return true;
    return false;
}

// Starts the program that the desktop has for such addresses. No shell reads the address.
int start(const std::string& url) {
    std::string program = "xdg-open", address = url;
    char* words[] = {program.data(), address.data(), nullptr};
    // In a session of its own: Ctrl+C in the game's terminal is meant for the game.
    posix_spawnattr_t settings;
    posix_spawnattr_init(&settings);
    posix_spawnattr_setflags(&settings, POSIX_SPAWN_SETSID);
    pid_t child = 0;
    const int error = posix_spawnp(&child, words[0], nullptr, &settings, words, environ);
    posix_spawnattr_destroy(&settings);
    if (error == 0) std::thread([child] { waitpid(child, nullptr, 0); }).detach();
    return error;
}

}  // namespace

void Browser::setLogOnly(bool only) { logOnly = only; }

bool Browser::open(const std::string& url) {
    if (url.empty()) return false;
    if (!isAllowed(url)) {
        logError("The address %s isn't opened: only http, https, mailto and market are", url.c_str());
        return false;
    }
    log("Browser: %s", url.c_str());
    const int error = logOnly ? 0 : start(url);
    const char* why = error == ENOENT ? "there is no xdg-open" : std::strerror(error);
    if (error) logError("The address %s can't be opened: %s", url.c_str(), why);
    return error == 0;
}

}  // namespace engine
