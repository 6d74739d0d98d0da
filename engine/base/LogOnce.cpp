/*
 * Passes on the first error line about a name and drops the later ones; both logging functions
 * share one set of names, and clearing it also lifts the silence about pictures that a lost sheet
 * brings.
 */
#include "engine/base/LogOnce.h"

#include "engine/base/Log.h"

#include <cstdarg>
#include <cstdio>
#include <set>

namespace engine {

namespace {

struct Logged {
    std::set<std::string> files;
    bool sheetIsLost = false;

    void add(const std::string& file, const char* format, va_list arguments) {
        if (!files.insert(file).second) return;
        char line[1024];
        std::vsnprintf(line, sizeof line, format, arguments);
        // The text is finished: a percent sign in it must not be read as a format again.
        logError("%s", line);
    }
};

Logged& logged() {
    static auto& all = *new Logged;  // files are read up to the very end
    return all;
}

}  // namespace

void logErrorOnce(const std::string& file, const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    logged().add(file, format, arguments);
    va_end(arguments);
}

void logMissingPictureOnce(const std::string& picture, const char* format, ...) {
    if (logged().sheetIsLost) return;
    va_list arguments;
    va_start(arguments, format);
    logged().add(picture, format, arguments);
    va_end(arguments);
}

void setSheetIsLost() { logged().sheetIsLost = true; }

void forgetLoggedErrors() { logged() = {}; }

}  // namespace engine
