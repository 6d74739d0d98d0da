/*
 * Lays out scenes from short texts for screens of several shapes and checks where their pictures
 * end up, which ones are left out and how they are found by name. Most texts are put together by
 * view and image(), then parse() writes them to the one scene file and reads them back for a
 * target size. Expected rectangles follow from the design of 384 x 667 and the target. Errors that
 * a text provokes are either allowed beforehand or counted.
 */
#include "common/scene/Scene.h"
#include "common/scene/SceneParser.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "muvex/utils/render/nodehelper.h"
#include "tests/ErrorLines.h"
#include "tests/muvex/MeasuredStage.h"

#include <gmock/gmock.h>

using common::SceneParser;
using engine::Rect;
using engine::Size;
using engine::Vec2;
using testing::ElementsAre;

namespace {

struct SceneTest : MeasuredStage {
    SceneParser* parse(const std::string& text, const Size& target) {
        // Each call overwrites the same file, so a test can parse one text after another.
        engine::Files::get().writeText("scenes/panel/scene.txt", text);
        return SceneParser::create("scenes/panel", target, 1);
    }
};

void expectNear(const Rect& a, const Rect& b, const std::string& what) {
    // Adds the shift of the origin to the difference in size, so the two together must stay below
    // 0.01.
    EXPECT_LT((a.origin - b.origin).length() + Vec2(a.size - b.size).length(), 0.01f)
        << what << ": " << a.origin.x << ", " << a.origin.y << ", " << a.size.width << " x " << a.size.height;
}

const std::string view = "view\n-bounds 2\n0 0\n384 667\n";

// Takes the rect as left, bottom, right and top. The extra settings in more are added as they are,
// so each needs its own line end.
std::string image(const std::string& name, const std::string& rect, const std::string& more = "") {
    return "image\n-name " + name + "\n-rect 2\n" + rect + "\n-zOrder 3\n" + more;
}

}  // namespace

TEST_F(SceneTest, PicturesKeepTheirDistanceToTheEdgeThatTheyAreSnappedTo) {
    const std::string text = view + image("middle", "182 323 202 343") +
                             image("low", "182 10 202 30", "-snap bottom\n") +
                             image("high", "374 657 384 667", "-snap topRight\n") +
                             image("wide", "0 0 384 10", "-snap bottomLeft\n-stretch yes\n");
    // As designed, at twice the size; then on a taller and on a wider screen.
    auto* same = parse(text, {768, 1334});
    // Both sides are doubled, so all numbers are too: 182 becomes 364, 323 becomes 646 and a side
    // of 20 becomes 40.
    expectNear(same->getImage("middle")->rect, {364, 646, 40, 40}, "middle");
    expectNear(same->getImage("low")->rect, {364, 20, 40, 40}, "low");
    EXPECT_EQ(same->scale, 2);

    // The width fits at scale 1 and the height is twice the design's. The unsnapped picture moves
    // up by half of the spare 667: 323 + 333.5 = 656.5. Snapped ones keep their size, but their
    // distance to the edge doubles: 10 above the bottom becomes 20, and 667 - 657 = 10 below the
    // top becomes 1334 - 20 = 1314. The stretched one grows from 10 to 20 in height.
    auto* tall = parse(text, {384, 1334});
    expectNear(tall->getImage("middle")->rect, {182, 656.5f, 20, 20}, "middle");
    expectNear(tall->getImage("low")->rect, {182, 20, 20, 20}, "low");
    expectNear(tall->getImage("high")->rect, {374, 1314, 10, 10}, "high");
    expectNear(tall->getImage("wide")->rect, {0, 0, 384, 20}, "wide");

    // Here the height sets the scale of 1 and the spare width of 384 is halved: 182 + 192 = 374.
    auto* broad = parse(text, {768, 667});
    expectNear(broad->getImage("middle")->rect, {374, 323, 20, 20}, "the design is shown at its full height");
}

TEST_F(SceneTest, APictureMayStandBesideAnother) {
    auto* scene = parse(view + image("house", "100 100 120 120", "-snap bottomLeft\n") +
                            image("door", "130 105 135 110", "-relative house\n"),
                        {768, 1334});
    // The door lies (30, 5) from the house in the design, which is (60, 10) at scale 2, wherever
    // the house itself has been snapped to.
    const Rect house = scene->getImage("house")->rect;
    expectNear(scene->getImage("door")->rect, {house.origin + Vec2(60, 10), Size(10, 10)}, "door");

    run.allowError("image rail has no area");
    scene = parse(view + image("house", "100 100 120 120") + image("rail", "130 105 135 105", "-relative house\n"),
                  {768, 1334});
    expectNear(scene->getImage("rail")->rect, {scene->getImage("house")->rect.origin + Vec2(60, 10), Size(10, 0)},
               "one without a height goes to its place all the same");
}

TEST_F(SceneTest, AStretchedPictureStaysStretchedBesideAnother) {
    // The neighbour's distance to the bottom doubles from 10 to 20 and takes the bar along; the
    // bar's own height of 10 is stretched to 20, while its width stays 100.
    auto* tall = parse(view + image("low", "0 10 20 30", "-snap bottomLeft\n") +
                           image("bar", "20 10 120 20", "-stretch yes\n-relative low\n"),
                       {384, 1334});
    expectNear(tall->getImage("bar")->rect, {20, 20, 100, 20}, "bar");
}

TEST_F(SceneTest, WhatReachesFarBeyondTheScreenIsLeftOut) {
    const std::string near = image("near", "0 0 1e-4 1e-4");
    const std::pair<std::string, std::size_t> cases[] = {
        {view + near + image("mask", "90 2147483646 550 815"), 1},
        {"view -bounds 2 0 0 0.001 0.001\n" + near + image("mask", "90 600 550 815"), 1},
        {"view -bounds 2 25 0 3e38 960\n" + near, 0},
    };
    for (const auto& [text, left] : cases) {
        // Forgets the errors of the case before, so that each case is counted from a clean start.
        engine::forgetLoggedErrors();
        const ErrorLines errors;
        EXPECT_EQ(parse(text, {320, 480})->images.size(), left) << text;
        EXPECT_EQ(errors.count(), 1u) << text;
    }
}

TEST_F(SceneTest, PicturesAreFoundByWholeNames) {
    engine::Files::get().writeText(
        "scenes/panel/scene.txt",
        view + image("btn", "0 0 10 10") + image("btnOk", "0 0 10 10") + image("btn", "0 0 20 20", "-placeholder\n"));
    auto* scene = common::Scene::create("scenes/panel");
    // A name must match as a whole, so btnOk is not among the pictures called btn. Those with
    // equal names are numbered from 0 in the order of the file, and a number past the last gives
    // null.
    EXPECT_EQ(scene->getImages("btn").size(), 2u);
    EXPECT_TRUE(scene->getImage("btn", 1)->placeholder);
    EXPECT_EQ(scene->getImage("btn", 2), nullptr);
    EXPECT_EQ(scene->getImagesRegExp("btn.*").size(), 3u);
    // An expression has to cover the whole name too: "Ok" alone does not find btnOk.
    EXPECT_EQ(scene->getImagesRegExp("Ok").size(), 0u);
    EXPECT_EQ(scene->getImage("btnOk")->filePath, "scenes/panel/btnOk.png");
    EXPECT_EQ(scene->getImage("btnOk")->zOrder, 3);
}

TEST_F(SceneTest, WhatIsWrongInAFileIsReportedAndLeftOut) {
    for (const char* line : {"Scene not found: scenes/none/scene.txt", "no view with two corners",
                             "lacks its name or its rect", "stands beside the missing cat"})
        run.allowError(line);
    EXPECT_TRUE(common::Scene::create("scenes/none")->images.empty());
    EXPECT_TRUE(parse("view\n-bounds 1\n0 0\n" + image("a", "0 0 1 1"), {384, 667})->images.empty());
    // One picture has no rect and the other names a neighbour that is not there; one of the two
    // remains.
    auto* scene = parse(view + "image\n-name a\n-zOrder 1\n" + image("b", "0 0 1 1", "-relative cat\n"), {384, 667});
    EXPECT_EQ(scene->images.size(), 1u);
}
