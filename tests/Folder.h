#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

// With the folders that lead to it.
inline void writeFile(const std::filesystem::path& path, const std::string& content) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << content;
}

// A fresh folder that goes with the test. Its path ends in "/".
struct Folder {
    Folder() : path(testing::TempDir() + "test-XXXXXX") {
        EXPECT_TRUE(mkdtemp(path.data()));
        path += '/';
    }
    ~Folder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    Folder(const Folder&) = delete;

    void write(const std::string& name, const std::string& content) const { writeFile(path + name, content); }

    std::string path;
};
