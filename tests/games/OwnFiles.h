#pragma once

#include "pilots/cockpit/Player.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

// Files that a game finds in place of its own, from its next start on.
class OwnFiles {
public:
    explicit OwnFiles(pilots::Player& player) {
        player.settings.assets.insert(player.settings.assets.begin(), folder_);
    }
    ~OwnFiles() { std::filesystem::remove_all(folder_); }

    void write(const std::string& path, const std::string& text) const {
        std::filesystem::create_directories((folder_ / path).parent_path());
        std::ofstream(folder_ / path) << text;
    }

private:
    std::filesystem::path folder_ = std::filesystem::temp_directory_path() / ("own-files-" + std::to_string(getpid()));
};
