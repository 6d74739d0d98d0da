/*
 * Checks that a picture, particle file or sheet that is absent, empty or cut leaves exactly one
 * error line, which names it. Each case has a fresh folder as its only asset root and a run of its
 * own, so no case sees the files or the log of another.
 */
#include "engine/app/Run.h"
#include "engine/scene/ParticleEmitter.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/spritehelper.h"
#include "pelkin/SheetLoader.h"
#include "tests/Folder.h"

#include <gmock/gmock.h>

namespace {

using namespace engine;

void loadSheet() {
    pelkin::SheetLoader::load({"sheet"}, [](pelkin::SheetLoader* sheets) { sheets->registerFrames(); });
}

// Three ways to a sprite by the same name; together they may still log just one line.
void usePicture(const std::string& name) {
    muvex::spritehelper::newsprite(name);
    Sprite::create(name);
    Sprite::createWithSpriteFrameName(name);
}

TEST(BrokenFiles, CostOneLineHoweverOftenTheyAreUsed) {
    const Bytes pixel = encodePng({1, 1, {255, 255, 255, 255}});
    const std::string png(pixel.begin(), pixel.end());
    const auto useFrames = [] { usePicture("bird.png"), usePicture("wing.png"); };
    const struct {
        std::map<std::string, std::string> files;
        const char* named;
        bool isSheet;
        std::function<void()> use;
    } cases[] = {
        {{}, "bird.png", false, [] { usePicture("bird.png"); }},
        {{{"bird.png", ""}}, "bird.png", false, [] { usePicture("bird.png"); }},
        {{{"bird.png", png.substr(0, 20)}}, "bird.png", false, [] { usePicture("bird.png"); }},
        {{{"rain.plist", "<plist><di"}}, "rain.plist", false, [] { ParticleEmitter::create("rain.plist"); }},
        {{}, "sheet.png", true, useFrames},
        {{{"sheet.png", png}, {"sheet.plist", "<plist><di"}}, "sheet.plist", true, useFrames},
    };
    for (const auto& [files, named, isSheet, use] : cases) {
        Folder folder;
        for (const auto& [name, content] : files) folder.write(name, content);
        // Declared after the folder, so the run ends before its files are removed.
        engine::Run run({.assets = {folder.path}, .offscreen = true});
        ASSERT_TRUE(run.startEmpty());
        if (isSheet) loadSheet();
        run.frames(5);
        use();
        use();
        // For a sheet the one line names the sheet's file: the frames bird.png and wing.png, which
        // can't be found without it, must not add lines of their own.
        EXPECT_THAT(run.errors(), testing::ElementsAre(testing::HasSubstr(named)));
    }
}

}  // namespace
