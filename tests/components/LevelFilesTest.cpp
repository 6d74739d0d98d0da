/*
 * Writes small level and drawing texts to files, reads them back and checks the geometry, the
 * order and the errors that come out. Levels are scaled to the width of the screen, while drawings
 * keep their units and are only moved. The fixture counts the error lines it expects, so a test
 * calls expectOneLine() after each faulty text, and TearDown() fails on a line that was not
 * announced.
 */
#include "common/scene/ArtboardFile.h"
#include "common/scene/LevelFile.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "muvex/utils/render/nodehelper.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

#include <numbers>

namespace {

struct LevelFilesTest : Stage {
    // A static value that one of the tests changes, so it is set anew for each.
    LevelFilesTest() { muvex::nodehelper::vs = {320, 568}; }

    static common::LevelFile* level(const std::string& text, const common::LevelFile::Settings& settings = {}) {
        engine::Files::get().writeText("levels/one/level.txt", text);
        return common::LevelFile::create("levels/one", settings);
    }
    static std::optional<common::ArtboardFile> drawing(const std::string& text) {
        engine::Files::get().writeText("drawing.txt", text);
        return common::ArtboardFile::read("drawing.txt",
                                          {{"index", muvex::parser::ParsableEntityPropertyMappingType::INTEGER}});
    }
    static std::string names(const auto& all) {
        std::string row;
        for (const auto& one : all) row += one->name;
        return row;
    }
    // Exactly one line must have come since the last call. Forgetting what was logged lets the
    // same file report again, as the loop over faulty levels needs.
    void expectOneLine(const std::string& text) {
        ASSERT_THAT(run.errors(), testing::SizeIs(++lines));
        engine::forgetLoggedErrors();
        EXPECT_THAT(run.errors().back(), testing::HasSubstr(text));
    }
    void TearDown() override { EXPECT_THAT(run.errors(), testing::SizeIs(lines)); }

    const std::string frame = "view -bounds 2 0 0 640 960\n";
    std::size_t lines = 0;
};

}  // namespace

TEST_F(LevelFilesTest, ALevelIsFittedToTheWidthAndSnapsToTopAndBottom) {
    // The view is 640 wide and the screen 320, so everything is halved: 960 becomes 480, which
    // leaves 88 of the 568 in height. Unsnapped images get half of that, y = 200 / 2 + 44 = 144,
    // the one at the bottom 100 and the one at the top 188. In the last case the corners are
    // swapped: the first gives the origin, 300 / 2 and 260 / 2 + 44, and the size stays positive.
    const std::pair<const char*, engine::Rect> cases[] = {
        {"-rect 2 100 200 300 260", {50, 144, 100, 30}},
        {"-rect 2 100 200 300 260 -snap bottom", {50, 100, 100, 30}},
        {"-rect 2 100 200 300 260 -snap top", {50, 188, 100, 30}},
        {"-rect 2 100 200 300 260 -snap topLeft -relative other", {50, 144, 100, 30}},
        {"-rect 2 300 260 100 200", {150, 174, 100, 30}},
    };
    for (const auto& [properties, rect] : cases) {
        EXPECT_EQ(level(frame + "image -name a -zOrder 3 " + properties)->images[0]->rect, rect) << properties;
    }

    muvex::nodehelper::vs = {320, 426};  // a tablet sees no more of the width
    const auto* file = level(frame + "image -name a -rect 2 0 0 640 60 -zOrder -3 -boxPhysics -imageless\n" +
                             "wayPoints -name walk -points 2 320 480 0 480");
    const auto* image = file->getImage("a");
    EXPECT_EQ(image->rect.size.width, 320);
    EXPECT_EQ(image->designRect, engine::Rect(0, 0, 640, 60));
    EXPECT_EQ(image->getFilePath(), "levels/one/a.png");
    EXPECT_TRUE(image->zOrder == -3 && image->boxPhysics && image->imageless && !image->placeholder);
    // The halved view is now taller than the screen, so the shift is (426 - 480) / 2 = -27 and y =
    // 480 / 2 - 27 = 213.
    EXPECT_THAT(file->getWaypoints("walk")->points, testing::ElementsAre(engine::Vec2(160, 213), engine::Vec2(0, 213)));
}

TEST_F(LevelFilesTest, KindsAreReadOneAfterTheOther) {
    const std::string text = frame +
                             "divider -name d -rect 2 0 0 1 1  image -name i -rect 2 0 0 1 1\n"
                             "line -name l -points 1 0 0  wayPoints -name w -points 1 0 0";
    // The order comes from the kinds, not from the text: waypoints precede lines although the line
    // is written first. With the settings below, images come before dividers and lines are left
    // out.
    EXPECT_EQ(names(level(text)->images) + names(level(text)->waypoints), "iwl");
    const auto* other = level(text, {{"image", "divider"}, {"wayPoints"}});
    EXPECT_EQ(names(other->images) + names(other->waypoints), "idw");
}

TEST_F(LevelFilesTest, WhatCannotBeReadIsNamedOnceAndLeftOut) {
    EXPECT_EQ(names(common::LevelFile::create("nowhere")->images), "");
    expectOneLine("nowhere/level.txt");
    const std::string good = " image -name good -rect 2 0 0 1 1";
    // Without a usable view the whole level is empty, whereas a bad entry costs only itself. 3e38
    // still fits in a float, so it can be read as a number and is turned down all the same.
    const std::pair<std::string, const char*> levels[] = {
        {good, ""},
        {"view -bounds 2 5 0 5 9" + good, ""},
        {"view -bounds 2 25 0 615 3e38" + good, ""},
        {frame + "image -name cut -rect 1 0 0" + good, "good"},
        {frame + "image -name far -rect 2 128 3e38 191 447" + good, "good"},
        {frame + "line -name empty -points 0" + good, "good"},
    };
    for (const auto& [text, left] : levels) {
        const auto* file = level(text);
        EXPECT_EQ(names(file->images) + names(file->waypoints), left) << text;
        expectOneLine("levels/one/level.txt");
    }

    // The limit is applied without an error line, or the next count would be off.
    EXPECT_EQ(level(frame + good + " -zOrder 2147483647")->images[0]->zOrder, 100'000) << "games add to it";

    EXPECT_FALSE(drawing("layer -name a -bounds 2 0 0 1 -1"));
    expectOneLine("drawing.txt");
    for (const std::string bad : {"layer -name bad -bounds 1 0 0", "path -name bad",
                                  "layer -name bad -bounds 2 0 0 1 -1 -path p -rectangle 2 0 0 1 1"}) {
        const auto file = drawing("artboard -bounds 2 0 0 9 -9 " + bad + " layer -name good -bounds 2 0 0 1 -1");
        EXPECT_EQ(file->layers.size() + file->paths.size(), 1u) << bad;
        expectOneLine("bad");
    }
}

TEST_F(LevelFilesTest, ADrawingCountsFromTheLowerLeftCornerOfItsArtboard) {
    using engine::Size;
    using engine::Vec2;
    // The artboard's lower left corner, (100, -1080), is taken off each position: 110, -1060
    // becomes 10, 20. The door has no path, so its bounds count and its rectangle is ignored; for
    // the sign it is the other way round. Its side from the first corner to the second is 40 long
    // and gives the width, the next one, 10 long, the height. The second corner gives the
    // position, 200 - 100 and -1000 + 1080.
    const auto file = drawing(
        "artboard -bounds 2 100 0 2020 -1080\n"
        "layer -name door -bounds 2 100 0 1060 -540 -rectangle 3 0 0 1 1 2 2 -index 7 -points 1 110 -1060\n"
        "layer -name sign -path arrow -bounds 2 0 0 1 -1 -rectangle 4 200 -960 200 -1000 190 -1000 190 -960\n"
        "path -name walk -points 2 100 -1080 500 -900");
    ASSERT_TRUE(file);
    EXPECT_EQ(file->size, Size(1920, 1080));
    const auto &door = file->layers.at(0), &sign = file->layers.at(1);
    EXPECT_EQ(std::tuple(door.picture, door.position, door.size, door.angle),
              std::tuple("door", Vec2(0, 540), Size(960, 540), 0));
    EXPECT_EQ(door.entity->getInt("index"), 7);
    EXPECT_THAT(door.points, testing::ElementsAre(Vec2(10, 20)));
    EXPECT_EQ(std::tuple(sign.picture, sign.position, sign.size), std::tuple("arrow", Vec2(100, 80), Size(40, 10)));
    EXPECT_FLOAT_EQ(sign.angle, -std::numbers::pi_v<float> / 2);
    EXPECT_THAT(file->paths.at(0).points, testing::ElementsAre(Vec2(0, 0), Vec2(400, 180)));
}
