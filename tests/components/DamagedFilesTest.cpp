// A file that is gone, empty or cut costs exactly one error line, which names it, however often it is read.
#include "common/model/Languages.h"
#include "common/scene/LevelFile.h"
#include "common/scene/Scene.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/render/SpriteFrame.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/stringhelper.h"
#include "tests/ErrorLines.h"
#include "tests/Folder.h"
#include "tests/components/ComponentStage.h"

#include <filesystem>
#include <fstream>

namespace {

namespace fs = std::filesystem;
using engine::Files;
using testing::ElementsAre;
using testing::HasSubstr;

// The room holds the files as they are on disk, damaged or not, while built remembers each as it
// was first put. The packing list is written from built, so a file that was cut later no longer
// has its listed size.
struct DamagedFiles : ComponentStage {
    DamagedFiles() {
        put("lang/en", "menu\n-play Play\n-quit Quit\nlevel\n-won Won\n");
        put("lang/fr", "menu\n-play Jouer\n-quit Quitter\nlevel\n-won Gagné\n");
        put("hill/level.txt",
            "view\n-bounds 2 0 0 384 667\nimage\n-name place\n-rect 2 0 0 9 9\n-imageless\n"
            "wayPoints\n-name road\n-points 2 1 2 30 40\n");
        put("figure.json", R"({"bones": [{"name": "root"}], "slots": [{"name": "body", "bone": "root"}]})");
        // Copies of shared files, so that a test can damage them in the room.
        for (const char* file : {"scenes/language/scene.txt", "spritesheet/block0.plist", "spritesheet/block0.png"}) {
            put(file, Files::get().readText(file));
        }
    }
    void put(const std::string& file, const std::string& content) {
        room.write(file, content);
        // Keeps the first content: a later put() of the same name changes only the file on disk.
        built.try_emplace(file, content);
    }
    // As at a new start. The shared files lie behind the room, and stand in for those that it has lost.
    void openRoom(bool withPackingList) {
        // Opened in both cases, which empties the list of an earlier call even when nothing is
        // written.
        std::ofstream list(room.path + ".sizes");
        for (const auto& [file, content] : built) {
            // Size in bytes, then the name: "42 lang/en".
            if (withPackingList) list << content.size() << ' ' << file << '\n';
        }
        Files::get().setAssetRoots({room.path, TEST_ASSETS "/shared"});
    }
    static void speakFrench() { common::Languages::setLanguage("fr", {"GameSans-Bold"}); }

    Folder room;
    std::map<std::string, std::string> built;
};

TEST_F(DamagedFiles, EachGetsOneLineThatNamesIt) {
    const std::pair<std::string, void (*)()> readers[] = {
        {"lang/en", speakFrench},
        {"lang/fr", speakFrench},
        {"scenes/language/scene.txt", [] { common::Scene::create("scenes/language"); }},
        {"hill/level.txt", [] { common::LevelFile::create("hill"); }},
        {"figure.json", [] { engine::SkeletonNode::create("figure.json", "spritesheet/block0.plist"); }},
        {"spritesheet/block0.plist", [] { engine::readSheet("spritesheet/block0.plist"); }},
    };
    for (const auto& [file, read] : readers) {
        const std::string whole = built[file];
        // Large steps at first and single bytes near the end, where a cut is hardest to notice:
        // for 42 bytes it keeps 0, 6, 11, 15 and so on, then each length from 36. The last round,
        // with kept equal to the size, removes the file instead.
        for (std::size_t kept = 0; kept <= whole.size(); kept += 1 + (whole.size() - kept) / 8) {
            kept < whole.size() ? put(file, whole.substr(0, kept)) : void(fs::remove(room.path + file));
            openRoom(true);
            // Made after the room is opened and before the first read, so it covers both reads.
            const ErrorLines errors;
            read();
            read();
            EXPECT_THAT(errors.all(), ElementsAre(HasSubstr(file))) << kept << " bytes";
        }
        // Made whole again for the readers that follow, since some share files: the skeleton needs
        // the sheet's plist too, and French is read with the English texts.
        put(file, whole);
    }
}

TEST_F(DamagedFiles, WhatIsLoadedDoesntDependOnTheLog) {
    openRoom(true);
    const ErrorLines errors;
    // Lines about these names are in the log before anything is read. The loader must not take
    // them for a sign that the files are broken.
    for (const char* file : {"spritesheet/block0.plist", "spritesheet/block0.png", "lang/en"})
        engine::logErrorOnce(file, "%s: another matter", file);
    EXPECT_NE(engine::readSheet("spritesheet/block0.plist").size(), 0u);
}

// Here no sizes give a cut file away, so the readers have to find the damage in the content and
// say where it is: a line number, or the first text or property that is lacking.
TEST_F(DamagedFiles, WithoutAPackingListTheReaderSaysWhatIsWrong) {
    const struct {
        std::string file, content, line;
    } cases[] = {
        {"lang/fr", "menu\n-play Jouer\n", "lang/fr lacks texts, from \"quit\" in \"menu\" on"},
        {"lang/fr", "menu\n-play Jouer\n-quit Quitter\n", "lang/fr lacks texts, from \"won\" in \"level\" on"},
        {"lang/fr", "menu\n-play Jouer\n-quit", "lang/fr, line 3"},
        {"hut/scene.txt", "view -bounds 2 0 0 384 667\nimage -name a -rect 2 0 0", "hut/scene.txt, line 2"},
        {"hut/scene.txt", "view -bounds 2 0 0 384 667\nimage -name a -rect 2 0 0 9 9\n",
         "hut/scene.txt: image lacks -zOrder"},
        {"hut/scene.txt", "view -bounds 2 0 0 384 667\nimage -name a -re", "hut/scene.txt, line 2"},
    };
    for (const auto& one : cases) {
        put(one.file, one.content);
        openRoom(false);
        const ErrorLines errors;
        one.file == "lang/fr" ? speakFrench() : void(common::Scene::create("hut"));
        EXPECT_THAT(errors.all(), ElementsAre(HasSubstr(one.line)));
    }
    // From the last French case, whose file broke off in its third line: the text read before that
    // stays French, and one that never came is taken from English.
    EXPECT_EQ(muvex::stringhelper::get("menu", "play"), "Jouer");
    EXPECT_EQ(muvex::stringhelper::get("level", "won"), "Won");
}

}  // namespace
