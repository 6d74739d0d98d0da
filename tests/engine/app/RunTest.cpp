/*
 * Drives whole programs offscreen: a small game played by scripts, and empty runs that need only a
 * view or a setting. A play writes its script into a folder, starts the game, carries the script
 * out and gathers exit code, picture and stored values, which must be the same for the same script
 * and seed. The exit code also tells of failed scripts and of unexpected error lines. The view
 * tests open runs of several window sizes and check which part of the design is seen.
 */
#include "engine/app/Run.h"

#include "engine/actions/GroupActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/app/Application.h"
#include "engine/app/Director.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/KeyValueStore.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"
#include "tests/Folder.h"
#include "tests/Picture.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

using namespace engine;

namespace {

// Stars by chance, and a stored count of the touches.
class SmallGame : public Application {
public:
    // Builds the scene from two sources of chance, uniformFloat for the places and std::rand for
    // the drift, so a repeatable picture needs both to start alike.
    bool didFinishLaunching() override {
        auto& director = Director::get();
        director.setView(View::create("Small"));
        director.getView()->setDesignResolution(320, 480);
        Scene* scene = Scene::create();
        scene->addChild(GradientLayer::create(ColorRgba(20, 40, 90, 255), ColorRgba(200, 120, 90, 255)));
        for (int i = 0; i < 20; ++i) {
            Sprite* star = Sprite::create("loading/smallDiamond.png");
            star->setPosition(uniformFloat(0, 320), uniformFloat(0, 480));
            star->runAction(RepeatForever::create(MoveBy::create(1, Vec2(float(std::rand() % 30), 10))));
            scene->addChild(star);
        }
        TouchListener* listener = TouchListener::create();
        listener->onTouchBegan = [](Touch* touch, Event*) {
            auto& store = KeyValueStore::get();
            store.setInt("touches", store.getInt("touches") + 1);
            // The text holds the clock as well as the place, so two plays store the same only when
            // their clocks ran alike.
            store.setString("last", std::to_string(touch->getLocation().x) + " at " + std::to_string(Clock::millis()));
            return false;
        };
        director.getInput().add(listener, scene);
        director.runWithScene(scene);
        return true;
    }
    void didEnterBackground() override {}
    void willEnterForeground() override {}
};

// Gives an empty string for a file that isn't there, as after a script that saves no picture.
std::string readAll(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

struct Outcome {
    int exitCode = 0;
    std::string picture;
    std::string stored;
    bool operator==(const Outcome&) const = default;
};

// Plays SmallGame once with a store of its own, so the count of touches starts anew. The folder is
// made before the run and therefore outlives it.
Outcome play(const std::string& script, std::uint32_t seed = 1) {
    Folder folder;
    std::ofstream(folder.path + "script") << script;
    // Scripts name end.png without a folder, and it is looked for in this one afterwards.
    std::filesystem::current_path(folder.path);
    std::srand(1);
    engine::Run run(
        {.assets = {TEST_ASSETS "/shared"}, .store = folder.path + "store", .offscreen = true, .seed = seed});
    EXPECT_TRUE(run.start([] { return std::make_unique<SmallGame>(); }));
    run.script(folder.path + "script");
    Outcome outcome;
    // The stored values are read while the run is still open; the exit code and the picture file
    // are taken after the close.
    outcome.stored = KeyValueStore::get().getString("last") + ", " + KeyValueStore::get().getString("touches");
    run.close();
    outcome.exitCode = run.exitCode();
    outcome.picture = readAll(folder.path + "end.png");
    return outcome;
}

TEST(Run, TheSameScriptAndSeedGiveTheSamePictureAndStoredValues) {
    const std::string script =
        "# a tap, a drag and a pause\nwait 20\ntap 100 200\npress 10 20\nmove 200 300 12\nrelease\nbackground 30\n"
        "key back\nwait 30\npicture end.png\n";
    const Outcome first = play(script);
    EXPECT_EQ(first.exitCode, 0);
    // Two missing pictures would compare equal too, as both would be empty strings, so the size is
    // checked first.
    EXPECT_GT(first.picture.size(), 1000u);
    // The tap and the press each begin one touch, which makes two.
    EXPECT_THAT(first.stored, testing::EndsWith(", 2"));
    EXPECT_EQ(first, play(script));
    EXPECT_NE(first.picture, play(script, 2).picture);
}

TEST(Run, ScriptsThatCantBeCarriedOutFail) {
    // Among the mistakes are an unknown command, a missing number, a word in place of a number, an
    // unregistered function, a path that can't be written and numbers out of range. Each has to
    // show in the exit code.
    for (const char* script : {"jump 10", "tap 10", "wait soon", "call nobody", "picture /nowhere/at/all.png",
                               "wait 1e30", "wait -1", "background 9e9", "press 1 1 77", "tap 1e20 0", "key 1e20"})
        EXPECT_EQ(play(script).exitCode, 1) << script;
    // quit ends the script, so the bad line after it is not reached.
    EXPECT_EQ(play("wait 5\nquit\ncall nobody").exitCode, 0);
}

TEST(Run, AFolderIsNoScript) {
    Folder folder;
    // On POSIX systems a folder can be opened for reading although its bytes can't be read, so a
    // successful open alone doesn't make a script.
    engine::Run run({.offscreen = true});
    ASSERT_TRUE(run.startEmpty());
    EXPECT_FALSE(run.script(folder.path));
}

TEST(Run, ScriptsHaveSeveralFingersAndGiveCallsTheirWords) {
    // The finger comes last, and for a move the frames stand before it: move 60 60 2 1 takes
    // finger 1 to its goal in 2 frames. Without a number it is the first finger.
    EXPECT_THAT(play("press 10 10\npress 50 50 1\nmove 60 60 2 1\nrelease 1\nrelease\nwait 1").stored,
                testing::EndsWith(", 2"));

    std::string heard;
    // Registers both functions anew for each play, since they go with the run; the last check of
    // this test shows that.
    const auto call = [&](const std::string& words) {
        // What the function returns decides the outcome: the argument 0 gives false, and the
        // script fails although the call was made.
        DeveloperFunctions::addWithArgument("level",
                                            [&](const std::string& said) { return heard = said, said != "0"; });
        DeveloperFunctions::addWithNumber("lap", 0, 10, [&](int lap) { heard = std::to_string(lap); });
        return play("call " + words).exitCode;
    };
    // The upper end of the range is allowed, and lap without a number hears 0. Spaces before an
    // argument are dropped, the one inside it stays.
    for (const auto& [words, expected] : {std::pair("level  far away", "far away"), {"lap 10", "10"}, {"lap", "0"}}) {
        EXPECT_EQ(call(words), 0) << words;
        EXPECT_EQ(heard, expected);
    }
    // First the function itself refuses; then the number is too high, too low, followed by a
    // letter, or too big for an int.
    for (const char* words : {"level 0", "lap 11", "lap -1", "lap 2x", "lap 99999999999"})
        EXPECT_EQ(call(words), 1) << words;
    EXPECT_EQ(play("call lap 1").exitCode, 1) << "it went with the run before";
}

TEST(Run, TheDevicesLanguageIsASetting) {
    for (const auto& [set, seen] : {std::pair("de", "de"), {"", "en"}}) {
        engine::Run run({.language = set, .offscreen = true});
        ASSERT_TRUE(run.startEmpty());
        EXPECT_EQ(Application::get()->getCurrentLanguageCode(), seen);
    }
}

TEST(Run, TheSystemsLanguageStandsInTheEnvironment) {
    // LC_ALL outweighs LC_MESSAGES, and that one LANG. LANGUAGE is a list of wishes, so pl:de
    // gives pl, but under the C locale it isn't heard and the answer is en. Territory, encoding
    // and modifier are cut off: pt_BR@euro gives pt.
    const struct {
        const char *all, *messages, *lang, *wishes, *seen;
    } CASES[] = {
        {"", "", "de_AT.UTF-8", "", "de"},    {"fr_FR.UTF-8", "it_IT", "de_DE", "", "fr"},
        {"", "it_IT", "de_DE", "", "it"},     {"", "", "de_DE", "pl:de", "pl"},
        {"C.UTF-8", "", "de_DE", "pl", "en"}, {"", "", "", "", "en"},
        {"POSIX", "", "de_DE", "", "en"},     {"", "", "pt_BR@euro", "", "pt"},
    };
    for (const auto& one : CASES) {
        setenv("LC_ALL", one.all, true);
        setenv("LC_MESSAGES", one.messages, true);
        setenv("LANG", one.lang, true);
        setenv("LANGUAGE", one.wishes, true);
        EXPECT_EQ(Application::getSystemLanguage(), one.seen) << one.all << one.messages << one.lang << one.wishes;
    }
}

TEST(Run, UnexpectedErrorLinesCount) {
    engine::Run run({.offscreen = true, .allowedErrors = {"harmless"}});
    // An allowed text may match any part of a line: harmless lies within this one, so it leaves
    // the exit code alone and stays out of errors().
    logError("a harmless one");
    EXPECT_EQ(run.exitCode(), 0);
    logError("a real one");
    EXPECT_EQ(run.exitCode(), 1);
    EXPECT_THAT(run.errors(), testing::ElementsAre(testing::HasSubstr("a real one")));
}

TEST(View, FillsTheWindowAndCropsTheDesign) {
    struct Case {
        int width, height;
        Size design;
        Rect visible;
    };
    // The larger of the two scales counts, so the window is filled and the design loses its edges.
    // For 360x640 the scales are 360 / 320 = 1.125 and 640 / 480 = 1.333; at 1.333 the window
    // shows 270 of the 320 units and cuts off 25 on either side.
    const Case cases[] = {
        {640, 960, {320, 480}, {0, 0, 320, 480}},
        {360, 640, {320, 480}, {25, 0, 270, 480}},
        {960, 640, {320, 480}, {0, 400.0f / 3, 320, 640.0f / 3}},
        {960, 640, {480, 320}, {0, 0, 480, 320}},
    };
    for (auto& [width, height, design, visible] : cases) {
        engine::Run run({.width = width, .height = height, .offscreen = true});
        ASSERT_TRUE(run.startEmpty(design.width, design.height));
        const View& view = *Director::get().getView();
        const Rect seen = view.getVisibleRect();
        EXPECT_NEAR(seen.origin.x, visible.origin.x, 1e-3);
        EXPECT_NEAR(seen.origin.y, visible.origin.y, 1e-3);
        EXPECT_NEAR(seen.size.width, visible.size.width, 1e-3);
        EXPECT_NEAR(seen.size.height, visible.size.height, 1e-3);
        EXPECT_EQ(view.getSafeAreaRect(), seen);
        // Window y runs down and design y runs up, so the window's upper right corner is the
        // greatest x and y of the visible part.
        const Vec2 corner = view.toDesign(float(width), 0);
        EXPECT_NEAR(corner.x, visible.getMaxX(), 1e-3);
        EXPECT_NEAR(corner.y, visible.getMaxY(), 1e-3);
    }
}

// The same scene in four windows: a frame round the visible part, one round the safe part, a picture and a text.
TEST(View, ShowsOneSceneInManyWindows) {
    struct Window {
        const char* name;
        int width, height;
        float safeTop, safeBottom;
    };
    for (auto [name, width, height, safeTop, safeBottom] : {Window{"window-640x960", 640, 960, 0, 0},
                                                            {"window-360x640", 360, 640, 0, 0},
                                                            {"window-960x640", 960, 640, 0, 0},
                                                            {"window-640x960-safe", 640, 960, 80, 40}}) {
        // The run lives for one pass of the loop and is gone before the next window opens, so the
        // view and the nodes below are good only within the pass.
        engine::Run run({.width = width,
                         .height = height,
                         .safeTop = safeTop,
                         .safeBottom = safeBottom,
                         .assets = {TEST_ASSETS "/shared"},
                         .offscreen = true});
        Scene* scene = run.startEmpty();
        ASSERT_TRUE(scene);
        const View& view = *Director::get().getView();
        scene->addChild(GradientLayer::create(ColorRgba(30, 60, 120, 255), ColorRgba(230, 160, 110, 255)));
        for (auto [rect, color] : {std::pair{view.getVisibleRect(), ColorRgba(255, 90, 90, 255)},
                                   {view.getSafeAreaRect(), ColorRgba(255, 255, 255, 90)}}) {
            // Eight units less each way, moved by 4, leave a rim of 4 on every side, which shows
            // where the rectangle ends.
            ColorLayer* layer = ColorLayer::create(color, rect.size.width - 8, rect.size.height - 8);
            layer->setPosition(rect.origin + Vec2(4, 4));
            scene->addChild(layer);
        }
        Sprite* sprite = Sprite::create("loading/circle.png");
        sprite->setPosition(160, 240);
        sprite->setScale(6);
        scene->addChild(sprite);
        Label* label = Label::create("One scene", "fonts/GameSans-Bold.ttf", 24);
        label->setPosition(160, 180);
        scene->addChild(label);
        expectPicture(run.picture(), name);
        EXPECT_TRUE(run.errors().empty());
    }
}

}  // namespace
