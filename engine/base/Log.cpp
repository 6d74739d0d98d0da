/*
 * Formats log lines, prints them and passes them to an observer. The public functions differ in
 * the level they give; they all go through the write() that takes arguments, which builds the
 * line, to the one that sends it out. Errors go to stderr and the rest to stdout. Switching debug
 * lines off only stops the printing: the observer still gets them.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdarg>
#include <cstdio>
#include <memory>
#include <mutex>
#include <string_view>

namespace engine {

namespace {

// Lines may come from any thread, and before main().
struct Observer {
    std::recursive_mutex lock;  // the observer may log as well
    std::shared_ptr<std::function<void(LogLevel, const std::string&)>> function;
};

Observer& observer() {
    static auto& one = *new Observer;
    return one;
}

std::atomic<bool> printsDebugLines = true;

void write(LogLevel level, const std::string& line) {
    if (level != LogLevel::Debug || printsDebugLines)
        std::fprintf(level == LogLevel::Error ? stderr : stdout, "%s\n", line.c_str());
    std::lock_guard guard(observer().lock);
    // The local copy of the shared pointer keeps the function alive while it runs, even if it
    // calls setLogObserver and replaces itself.
    if (auto function = observer().function) (*function)(level, line);
}

void write(LogLevel level, const char* format, va_list arguments) {
    // The first vsnprintf, which only measures, uses up its argument list, so the second needs one
    // of its own.
    va_list again;
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);
    if (length < 0) return write(level, std::string(format));
    std::string line(static_cast<std::size_t>(length), '\0');
    // The size includes the terminating zero, which falls on the one that the string keeps behind
    // its text.
    std::vsnprintf(line.data(), line.size() + 1, format, arguments);
    write(level, line);
}

// "Classes/muvex/utils/Assertion" from wherever the sources lie; the bare name of a function.
std::string placeOf(std::string_view file) {
    if (auto at = file.rfind("Classes/"); at != std::string_view::npos) file.remove_prefix(at);
    while (file.starts_with("../")) file.remove_prefix(3);
    // Only a dot after the last slash starts an ending: "../a.b/c" becomes "a.b/c", and
    // "../a/b.cpp" becomes "a/b".
    if (auto dot = file.rfind('.'); dot != std::string_view::npos && file.find('/', dot) == std::string_view::npos)
        file = file.substr(0, dot);
    return std::string(file);
}

}  // namespace

void log(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    write(LogLevel::Debug, format, arguments);
    va_end(arguments);
}

void logError(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    write(LogLevel::Error, format, arguments);
    va_end(arguments);
}

void tellPlayer(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    write(LogLevel::Notice, format, arguments);
    va_end(arguments);
}

void assertion(const SourcePlace& where) {
    logError("%s function:%s line:%d", placeOf(where.file).c_str(), where.function, where.line);
}

void setPrintsDebugLines(bool on) { printsDebugLines = on; }

void setLogObserver(std::function<void(LogLevel, const std::string& line)> function) {
    std::lock_guard guard(observer().lock);
    // An empty function is stored as null, so write() has a single test for having no observer.
    observer().function =
        function ? std::make_shared<std::function<void(LogLevel, const std::string&)>>(std::move(function)) : nullptr;
}

}  // namespace engine
