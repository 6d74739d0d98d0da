#pragma once

#include "engine/base/SourcePlace.h"

#include <functional>
#include <string>

namespace engine {

enum class LogLevel { Debug, Notice, Error };

// One line each, printf-like.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);
[[gnu::format(printf, 1, 2)]] void logError(const char* format, ...);
[[gnu::format(printf, 1, 2)]] void tellPlayer(const char* format, ...);  // no fault, but printed in any case

// A state that should not occur. Writes the error line "%s function:%s line:%d" for the place of the
// call and goes on; it never stops the program. The file is named from Classes/ on, without extension.
void assertion(const SourcePlace& where = SourcePlace::current());

// Debug lines are printed only while this is on, as it is at first.
void setPrintsDebugLines(bool on);

// Sees every line after it is written; an empty function ends that. The host collects error lines with it.
void setLogObserver(std::function<void(LogLevel, const std::string& line)> observer);

}  // namespace engine
