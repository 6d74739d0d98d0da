/*
 * Remembers by file name what has been reported, so that repeated failures don't fill the log.
 * Both complaining functions end in Complaints::add, which logs a name's first complaint and drops
 * the others. The notes about cut files and a lost sheet share the same object, and
 * forgetComplaints resets all of it.
 */
#include "engine/base/Complaints.h"

#include "engine/base/Log.h"

#include <cstdarg>
#include <cstdio>
#include <set>

namespace engine {

namespace {

struct Complaints {
    std::set<std::string> files;
    std::set<std::string> cut;
    bool sheetIsLost = false;

    void add(const std::string& file, const char* format, va_list arguments) {
        // insert() tells whether the name is new, which makes the check and the note one step.
        if (!files.insert(file).second) return;
        char line[1024];
        std::vsnprintf(line, sizeof line, format, arguments);
        logError("%s", line);
    }
};

Complaints& complaints() {
    static auto& all = *new Complaints;  // files are read up to the very end
    return all;
}

}  // namespace

void complain(const std::string& file, const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    complaints().add(file, format, arguments);
    va_end(arguments);
}

void complainOfPicture(const std::string& file, const char* format, ...) {
    // Leaves before the name is noted, so hasHadItsLine stays false for a picture passed over
    // here.
    if (complaints().sheetIsLost) return;
    va_list arguments;
    va_start(arguments, format);
    complaints().add(file, format, arguments);
    va_end(arguments);
}

void noteLostSheet() { complaints().sheetIsLost = true; }

bool hasHadItsLine(const std::string& file) { return complaints().files.contains(file); }

void noteCut(const std::string& file) { complaints().cut.insert(file); }

bool isKnownToBeCut(const std::string& file) { return complaints().cut.contains(file); }

void forgetComplaints() { complaints() = {}; }

}  // namespace engine
