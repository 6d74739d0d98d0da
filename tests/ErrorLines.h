#pragma once

#include "engine/base/Log.h"

#include <string>
#include <utility>
#include <vector>

// The error lines written during its life.
class ErrorLines {
public:
    ErrorLines() {
        engine::setLogObserver([this](engine::LogLevel level, const std::string& line) {
            if (level == engine::LogLevel::Error) lines_.push_back(line);
        });
    }
    ~ErrorLines() { engine::setLogObserver({}); }

    std::size_t count() const { return lines_.size(); }
    const std::vector<std::string>& all() const { return lines_; }
    // How many came since the last call.
    std::size_t fresh() { return lines_.size() - std::exchange(seen_, lines_.size()); }
    std::vector<std::string> take() { return seen_ = 0, std::exchange(lines_, {}); }  // and forgets them

private:
    std::vector<std::string> lines_;
    std::size_t seen_ = 0;
};

// The lines of any level that contain a word, written during its life. The log has one observer at a time.
struct LogLines : std::vector<std::string> {
    explicit LogLines(std::string word) {
        engine::setLogObserver([this, word](engine::LogLevel, const std::string& line) {
            if (line.find(word) != line.npos) push_back(line);
        });
    }
    ~LogLines() { engine::setLogObserver({}); }
    LogLines(const LogLines&) = delete;
};
