/*
 * Checks where Files looks for a name, and how it reads, writes and removes. A real folder on disk
 * holds two asset roots and a place for writing, and the error lines are counted to see that
 * failures are reported and harmless questions are not.
 */
#include "engine/files/Files.h"

#include "tests/ErrorLines.h"
#include "tests/Folder.h"

#include <filesystem>
#include <fstream>

using namespace engine;

namespace {

class FilesTest : public testing::Test {
protected:
    // Some folders end in a slash and some don't, and both must work.
    FilesTest() {
        files.setAssetRoots({folder.path + "game", folder.path + "shared/"});
        files.setWritableFolder(folder.path + "written/deep");
        files.setSearchPaths({"normal", "pictures/"});
    }
    // The content is the file's own name, so the text that is read tells which place won.
    void make(const std::string& name) { folder.write(name, name); }

    Folder folder;
    Files files;
    ErrorLines errors;
};

}  // namespace

// Each file that joins is found before all those that were there already.
TEST_F(FilesTest, LaterRootsAndPathsGiveWayToEarlierOnes) {
    // From the bottom up this is the order of search: the written folder, game, shared, in each of
    // them normal before pictures, and after all these the bare roots in the same order.
    const char* places[] = {"shared/block",
                            "game/block",
                            "written/deep/block",
                            "shared/pictures/block",
                            "shared/normal/block",
                            "game/pictures/block",
                            "game/normal/block",
                            "written/deep/pictures/block",
                            "written/deep/normal/block"};
    EXPECT_EQ(files.fullPath("block"), "");
    for (const char* place : places) {
        make(place);
        EXPECT_EQ(files.readText("block"), place);
        EXPECT_EQ(files.fullPath("block"), folder.path + place);
    }
    make("game/lang/en");
    EXPECT_EQ(files.readText("lang/en"), "game/lang/en");
    // A full path skips the search, else written/deep/normal/block would win here too.
    EXPECT_EQ(files.readText(folder.path + "game/block"), "game/block");
    files.setSearchPaths({"lang"});
    EXPECT_EQ(files.readText("en"), "game/lang/en");
    for (const char* name : {"EN", "lang", "", "/", "en/", "nowhere/en"}) EXPECT_FALSE(files.exists(name)) << name;
    EXPECT_EQ(errors.count(), 0u);
}

TEST_F(FilesTest, MissingFilesCostOneLineEach) {
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(files.readText("nowhere"), "");
        EXPECT_TRUE(files.readBytes("nothing").empty());
    }
    EXPECT_EQ(errors.count(), 2u);
}

TEST_F(FilesTest, WrittenFilesAreWholeAndStayInTheirFolder) {
    // The length is given because the text has a zero inside. Being shorter than the first one, it
    // would show any rest of the older file.
    const std::string text("a\0b\r\n", 5);
    EXPECT_TRUE(files.writeText("levels/one", "an older and longer text"));
    EXPECT_TRUE(files.writeText("levels/one", text));
    EXPECT_EQ(files.readText("levels/one"), text);
    // Going up is allowed as long as the path ends inside the folder.
    EXPECT_TRUE(files.writeBytes("levels/../empty", {}));
    EXPECT_EQ(files.readBytes("empty"), Bytes());
    EXPECT_EQ(errors.count(), 0u);

    for (const char* name : {"../one", "levels/../../one", "", ".", "levels"})
        EXPECT_FALSE(files.writeText(name, "x")) << name;
    EXPECT_EQ(errors.fresh(), 5u);
    std::size_t count = 0;  // nothing half written is left
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder.path)) count += entry.is_regular_file();
    // These are levels/one and empty. The refused names left nothing, neither inside the folder
    // nor beside it.
    EXPECT_EQ(count, 2u);

    const std::string path = files.fullPath("empty");
    EXPECT_TRUE(files.remove(path));
    EXPECT_FALSE(files.remove(path));
}
