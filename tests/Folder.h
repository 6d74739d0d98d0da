#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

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

    std::string path;
};
