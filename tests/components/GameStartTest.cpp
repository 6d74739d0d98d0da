/*
 * Starts a small game in a run of the engine, ends it and starts another in the same process to
 * see what carries over. Main puts up a loading scene whose callback creates the model, controller
 * and layer, so a test calls start() and then load() before it uses them. Parts of model and
 * controller write their names into a shared list as they are destroyed, which shows the order of
 * the end. The later tests run delayed calls, guarded callbacks and leaving screens on a bare
 * stage and compare the notes that these leave.
 */
#include "common/app/GameMain.h"
#include "common/app/Mvc.h"
#include "common/app/PendingCalls.h"
#include "common/model/modal/MessageRegistry.h"
#include "common/view/OnStage.h"
#include "common/view/WorldLayer.h"
#include "engine/files/Files.h"
#include "engine/render/SpriteFrame.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "tests/Patience.h"
#include "tests/Stage.h"
#include "tests/components/OneFrameSheet.h"

#include <gmock/gmock.h>

using engine::RefPtr;
using engine::Vec2;
using pelkin::LoadingScene;
using testing::ElementsAre;

namespace small_game {
namespace {

struct Model;
struct Controller;
using Mvc = common::Mvc<Model, Controller, common::WorldLayer>;

std::vector<std::string> ended;

// Parts of a model ask for the model up to their end.
struct Part : engine::Ref {
    explicit Part(std::string name) : name(std::move(name)) {}
    // The lookup happens during destruction: if the model has already been unset by then, the
    // entry reads "wall too late" and the comparison of names fails.
    ~Part() override { ended.push_back(Mvc::model() ? name : name + " too late"); }
    std::string name;
};

struct Model : engine::Ref {
    Part wall{"wall"};
};

struct Controller : engine::Ref {
    Part input{"input"};
};

class Main : public common::GameMain {
public:
    explicit Main(bool landscape) : landscape_(landscape) {}
    void createOrientation() override { landscape_ ? createLandscapeOrientation() : createPortraitOrientation(); }
    void init() override {
        startServices({.font = "GameSans-Bold"});
        // The sheets must exist before the loading scene asks for them. Each gets a frame with the
        // sheet's own name, which is what the tests look up in the frame cache.
        for (const char* sheet : {"own", "spritesheets/secondary0", "spritesheets/secondary1"})
            writeSheet(sheet, sheet);
        const LoadingScene::Settings loading{.colorA = 0xFDD209,
                                             .colorB = 0xF99B1F,
                                             .opaque = true,
                                             .tiles = {40, 80, -512},
                                             .sheets = {"own"},
                                             .languages = {}};
        showLoadingScene(loading, [](engine::Scene* scene) {
            Mvc::create();
            Mvc::layer()->initWithLift(25);
            Mvc::layer()->refreshBackground(false);
            scene->addChild(Mvc::layer());
        });
    }

private:
    bool landscape_;
};

struct GameStartTest : testing::Test {
    void start(int width, int height) {
        // The old run has to be closed and its errors checked before emplace() puts a new one in
        // its place.
        quit();
        run.emplace(engine::Run::Settings{
            .width = width, .height = height, .assets = {TEST_ASSETS "/shared"}, .offscreen = true});
        ASSERT_TRUE(run->start([&] { return std::make_unique<Main>(width > height); }));
    }
    void quit() {
        if (!run) return;
        run->close();
        EXPECT_THAT(run->errors(), testing::IsEmpty());
        run.reset();
    }
    void TearDown() override { quit(); }

    // Pictures are read on another thread, which has all the time that it needs.
    void waitFor(const std::function<bool()>& condition) {
        ASSERT_TRUE(waitPatiently(condition, [this] { run->frame(); }));
    }
    void load() {
        waitFor([] { return Mvc::model() != nullptr; });
    }
    void loadSecondarySheets() {
        bool loaded = false;
        LoadingScene::loadSecondarySpritesheet([&] { loaded = true; });
        waitFor([&] { return loaded; });
    }
    // As 0xRRGGBB; x and y are fractions of the screen, from its upper left corner.
    int colorAt(float x, float y) {
        const engine::Image picture = run->picture();
        // Four bytes a pixel, row by row from the top. Scaling by width - 1 and height - 1 keeps a
        // fraction of 1 on the last pixel: in a picture 360 wide, x = 1 is column 359.
        const auto* pixel =
            &picture.pixels[4 * (int(y * (picture.height - 1)) * picture.width + int(x * (picture.width - 1)))];
        return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
    }

    std::optional<engine::Run> run;
};

TEST_F(GameStartTest, ASecondGameInOneProcessStartsAsInANewOne) {
    start(640, 960);
    load();
    loadSecondarySheets();
    EXPECT_EQ(muvex::view::getSafeAreaSize(), engine::Size(320, 480));
    muvex::audiohelper::setsfxmuted(true);
    // Held through the restart, so that the second registry can't be given the address of the
    // first and look like the same one.
    const RefPtr firstMessages = common::modal::MessageRegistry::getInstance();
    run->background(60);

    start(960, 640);
    // Checked before load(), which would return at once if a model were left over from the first
    // run.
    EXPECT_FALSE(Mvc::model() || Mvc::controller() || Mvc::layer());
    EXPECT_EQ(muvex::view::getSafeAreaSize(), engine::Size(480, 320));
    EXPECT_FALSE(muvex::audiohelper::issfxmuted());
    EXPECT_EQ(muvex::timehelper::getActiveMillis(), 0);
    EXPECT_NE(common::modal::MessageRegistry::getInstance(), firstMessages.get());
    load();
    loadSecondarySheets();
    EXPECT_TRUE(engine::SpriteFrameCache::get().find("own"));
    EXPECT_TRUE(engine::SpriteFrameCache::get().find("spritesheets/secondary1"));
}

TEST_F(GameStartTest, AtTheEndWhatIsScheduledGoesFirstAndTheModelLast) {
    start(640, 960);
    load();
    muvex::EventScheduler::scheduleFunction([] { ADD_FAILURE(); }, 100, engine::autoreleased(new Part("ball")));
    // The list outlives each test, so names from earlier ends have to go first.
    ended.clear();
    quit();
    EXPECT_THAT(ended, ElementsAre("ball", "input", "wall"));
}

TEST_F(GameStartTest, TheWorldIsCentredOnATallScreenAndTheWipeAlsoCoversItsInterface) {
    start(360, 780);
    // The two loading colours have 0x09 and 0x1F as their blue byte, both below 0x20, while white
    // would give 0xFF.
    EXPECT_LT(colorAt(0.5f, 0) & 0xFF, 0x20) << "yellow, with no white showing through";
    load();
    const engine::Rect screen = muvex::view::getVisibleRect(true);
    ASSERT_GT(screen.origin.x, 0);
    const Vec2 middle = Mvc::layer()->getWorldNode()->convertToWorldSpace({0, 0});
    EXPECT_LT(middle.distance(screen.getCenter() + Vec2(0, 25)), 0.01f);

    auto* button = muvex::primitivehelper::newprimitive()->fillcolor({0, 0, 1, 1})->drawfillsquare({0, 0, 9, 9})->get();
    button->setCameraMask(common::WorldLayer::getUiCameraMask());
    Mvc::layer()->getUiNode()->addChild(button);
    // The button hangs from the interface node, so it has to stay in the lower left corner when
    // the world moves away.
    Mvc::layer()->getWorldNode()->setPosition(500, 500);
    // Still white, since the wipe lies over the button; 60 frames later the same pixel is the
    // button's blue.
    EXPECT_EQ(colorAt(0, 1), 0xFFFFFF);
    run->frames(60);
    EXPECT_EQ(colorAt(0, 1), 0x0000FF);
    for (const float y : {0.0f, 1.0f}) EXPECT_EQ(colorAt(1, y), common::WorldLayer::BACKGROUND_COLOR);
}

struct LaterTest : Stage {
    engine::Node* addScreen() {
        return muvex::nodehelper::set(engine::Node::create())->size({320, 480})->add(scene)->get();
    }
    std::function<void()> note(const char* what) {
        return [this, what] { happened.emplace_back(what); };
    }

    common::GameServices services{{}};
    std::vector<std::string> happened;
};

TEST_F(LaterTest, PendingCallsEndWithTheirOwner) {
    std::optional<common::PendingCalls> calls(std::in_place);
    calls->schedule(nullptr, note("soon"), 0);
    calls->schedule(nullptr, note("cancelled"), 1);
    const std::function<void()> old = calls->guard(note("old"));
    EXPECT_TRUE(happened.empty());
    run.frames(2);
    // Only "cancelled" is left: "soon" has run, and a guarded function isn't counted.
    EXPECT_EQ(calls->count(), 1u);

    // Ends the waiting calls and also disarms the functions guarded so far, so old() does nothing.
    // New calls can be added afterwards.
    calls->cancelAll();
    old();
    calls->schedule(nullptr, note("later"), 1);
    calls->schedule(nullptr, note("too late"), 2);
    const std::function<void(const char*)> answer = calls->guard([this](const char* text) { note(text)(); });
    answer("answer");
    run.frames(90);
    // After 90 frames "later" has run and "too late" is still waiting. It is dropped with its
    // owner, and answer() can still be called but passes nothing on.
    calls.reset();
    answer("late answer");
    run.frames(90);
    EXPECT_THAT(happened, ElementsAre("soon", "answer", "later"));
}

TEST_F(LaterTest, ADelayEndsWhenItsScreenLeavesTheStage) {
    engine::Node* screen = addScreen();
    common::callLater(screen, 0.5f, note("in time"));
    common::callLater(screen, 2, note("too late"));
    // 60 frames cover the delay of 0.5 but not that of 2, which would fall into the 120 frames
    // after the removal.
    run.frames(60);
    screen->removeFromParent();
    run.frames(120);
    EXPECT_THAT(happened, ElementsAre("in time"));
}

TEST_F(LaterTest, AScreenLeavesOnceAndHearsNothingMeanwhile) {
    engine::Node* screen = addScreen();
    muvex::buttonhelper::set(muvex::nodehelper::set(engine::Node::create())->size({320, 480})->add(screen)->get());
    muvex::buttonhelper::callback(note("button"))->registertouch();
    run.tap({160, 240});
    run.frames(30);
    // The finger goes down before the screen leaves and up afterwards; this press must not reach
    // the button's callback.
    run.press({160, 240});
    run.frame();
    LoadingScene::leave(screen, [&] { note(screen->getParent() ? "still there" : "left")(); });
    // A screen that is already leaving ignores a second request together with its callback, and
    // gets no second cover.
    LoadingScene::leave(screen, note("left twice"));
    EXPECT_EQ(scene->getChildrenCount(), 2u) << "the screen and one cover";
    run.release();
    run.frames(70);
    EXPECT_THAT(happened, ElementsAre("button", "left"));

    engine::Node* replaced = addScreen();
    // Here the screen is removed during the wipe by other means, so the callback is dropped
    // although the cover still runs to its end.
    LoadingScene::leave(replaced, note("left after its end"));
    replaced->removeFromParent();
    run.frames(70);
    EXPECT_EQ(happened.size(), 2u);
    EXPECT_EQ(scene->getChildrenCount(), 0u) << "the wipe clears all the same";
}

}  // namespace
}  // namespace small_game
