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

private:
    std::vector<std::string> lines_;
    std::size_t seen_ = 0;
};
