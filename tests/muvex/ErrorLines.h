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

    size_t count() const { return lines_.size(); }
    // How many came since the last call.
    size_t fresh() { return lines_.size() - std::exchange(seen_, lines_.size()); }

private:
    std::vector<std::string> lines_;
    size_t seen_ = 0;
};
