/*
 * Drives the running bar game frame by frame and checks its guests, the beer glass, the timelines
 * and the level files. Most tests call open() first and then read the live model and scene through
 * the static accessors, so they see each change as the frames pass. The test with broken files
 * starts a separate player for each case instead, because each needs its own folder of assets.
 */
#include "tests/Game.h"
#include "torvid/Mvc.h"

#include <gmock/gmock.h>

#include <random>

namespace {

using namespace torvid;
using namespace torvid::model;
using engine::Vec2;
using Guest = engine::RefPtr<ActionObject>;

struct Bar : GameTest {
    Bar() : GameTest("torvid") {}

    // A successful start isn't enough: guests() and world() follow pointers without a check, so
    // they may only be used once this has returned true.
    bool open() {
        return start() && until([] { return Mvc::model() != nullptr; });
    }
    // This is the live list. It shifts when the front guest leaves, so keep a Guest to follow one
    // person and an index to follow a place in the queue.
    static const auto& guests() { return Mvc::model()->getLevel()->getGuests(); }
    static engine::Node* world() { return Mvc::layer()->getWorldNode(); }
    static long count(const std::string& name) {
        return std::ranges::count(world()->getChildren(), name, &engine::Node::getName);
    }
    bool untilIs(const Guest& guest, const char* state) {
        return until([&] { return guest->state == state; }, 30);
    }
};

TEST_F(Bar, AGuestOrdersGetsHisBeerAndCarriesItOut) {
    ASSERT_TRUE(open());
    // The counted reference keeps him readable after he has left the list, which the loop further
    // down relies on.
    Guest guest = guests().front();
    std::vector<std::string> states, animations;
    // Notes changes only: a state that lasts a hundred frames is listed once, while one that comes
    // back later is listed again, as "standIdle" and "walk" are below.
    const auto note = [](auto& list, const std::string& now) {
        if (!now.empty() && (list.empty() || list.back() != now)) list.push_back(now);
    };
    run().afterEachFrame([&](double) {
        note(states, guest->state);
        if (const auto* playing = guest->getNode()->getPlaying()) note(animations, playing->name);
    });

    ASSERT_TRUE(untilIs(guest, state::ORDER_READY));
    const engine::RefPtr<engine::Node> beer = find("beerGlass");
    ASSERT_TRUE(beer);
    seconds(0.5f);
    const Vec2 onCounter = beer->getPosition();
    ASSERT_TRUE(untilIs(guest, state::ORDER_FULFILLED));
    EXPECT_LT(beer->getPosition().distance(onCounter), 3) << "it has slid to where his hand comes";

    ASSERT_TRUE(until([&] { return !guests().contains(guest); }, 20));
    // The callback follows guest in every frame, so it has to go before guest.reset() leaves that
    // pointer null.
    run().afterEachFrame({});
    // The bartender takes the order in the frame in which it is given.
    EXPECT_THAT(states,
                testing::ElementsAre("stand", "approachingCounter", "orderReceived", "orderReady", "orderFullfilled"));
    EXPECT_THAT(animations, testing::ElementsAre("stand", "walk", "standIdle", "faceForward", "waveForward",
                                                 "standForward", "clapHeels", "faceSideways", "standIdle", "walk"));
    guest.reset();
    run().frames(2);
    EXPECT_GT(beer->getPositionX(), 160) << "it waits out of sight";
    // The test's own reference to the glass allows this question even after the scene has dropped
    // it.
    EXPECT_TRUE(until([&] { return !beer->getParent(); }, 20));
}

TEST_F(Bar, RunsForTenMinutesOnANarrowPhoneWithoutAJamWhoeverIsHurried) {
    settings.width = 270;
    settings.height = 585;
    ASSERT_TRUE(open());
    // A fixed seed gives the same taps in each run of the test.
    std::mt19937 chance(3);
    int served = 0, waited = 0;
    // Only compared, never followed, since this guest may be gone by the next moment.
    const ActionObject* first = guests().front();
    for (int moment = 0; moment < 1200; ++moment) {
        seconds(0.5f);
        // One moment in twenty brings a tap, so about 60 in the 1200 moments, which make up ten
        // minutes.
        if (chance() % 20 == 0) tap(guests()[chance() % guests().size()]->getNode()->convertToWorldSpace({0, 80}));
        // The exchange stores the present front guest and returns the one before. If they differ,
        // somebody has left and the wait starts again; 60 moments of half a second are the thirty
        // seconds allowed.
        if (std::exchange(first, guests().front()) != guests().front()) ++served, waited = 0;
        ASSERT_LT(++waited, 60) << "nobody has left for half a minute";

        for (std::size_t i = 1; i < guests().size(); ++i) {
            const float ahead = guests()[i - 1]->getNode()->getPositionX(),
                        own = guests()[i]->getNode()->getPositionX();
            // The guest with the lower index walks ahead. Pairs are left out while the rear one is
            // at -110 or less or the front one at 110 or more, so they may overlap there.
            if (own > -110 && ahead < 110) {
                ASSERT_GT(ahead - own, 25) << "one treads on the other";
            }
        }
    }
    EXPECT_GT(served, 50);
    EXPECT_LE(count("guest"), 7);
    EXPECT_LE(count("beerGlass"), 3);
}

TEST_F(Bar, ATouchedGuestFlashesAndWalksTwiceAsFast) {
    ASSERT_TRUE(open());
    const Guest guest = guests().front();
    const engine::Node* figure = guest->getNode();
    ASSERT_TRUE(until([&] { return figure->getPositionX() > -120; }));
    // Six frames are a tenth of a second, hence the factor: 5 units in six frames make a pace of
    // 50.
    const auto pace = [&] {
        const float before = figure->getPositionX();
        run().frames(6);
        return (figure->getPositionX() - before) * 10;
    };

    // A tap beside him comes first, to show that the ordinary pace of 50 stays as it is.
    tap(Vec2(160, 440));
    EXPECT_NEAR(pace(), 50, 1);
    tap(figure->convertToWorldSpace({0, 140}));  // his face
    EXPECT_NEAR(pace(), 100, 1);
    EXPECT_LT(figure->getColor().r, 220);
    tap(figure->convertToWorldSpace({0, 80}));
    EXPECT_NEAR(pace(), 100, 1) << "it doesn't add up";
    seconds(1);
    EXPECT_EQ(figure->getColor(), engine::ColorRgb::WHITE);
    EXPECT_EQ(guests()[1]->speed, 1);
}

TEST_F(Bar, PeopleWearTheirColoursAndKeepBlinking) {
    ASSERT_TRUE(open());
    ASSERT_TRUE(untilIs(guests().front(), state::ORDER_FULFILLED));  // the bartender is on his second timeline
    engine::SkeletonNode* guest = guests()[1]->getNode();
    const auto colorOf = [&](const char* slot) { return guest->findSlot(slot)->color; };
    EXPECT_EQ(colorOf("leftLowerLeg"), engine::ColorRgbaF(engine::ColorRgb(0x28, 0x46, 0x59)));
    EXPECT_EQ(colorOf("rightUpperArm"), colorOf("torso"));
    EXPECT_NE(colorOf("torso"), colorOf("head"));
    EXPECT_EQ(colorOf("rightHand"), engine::ColorRgbaF(1, 1, 1, 1));

    for (auto* figure : {guest, static_cast<engine::SkeletonNode*>(find("bartender"))}) {
        // A reference, so that the conditions below see the eye move; a copy would keep its first
        // value.
        const float& open = figure->findBone("leftEye")->scale.y;
        EXPECT_TRUE(until([&] { return open < 0.2f; }, 2));
        EXPECT_TRUE(until([&] { return open == 1; }, 0.5f));
    }
}

TEST_F(Bar, AScriptWaitsAtItsConditionAndUndoesItsStatesBackwards) {
    ASSERT_TRUE(open());
    // This actor stands outside the level, and his timeline moves only by the advance() calls
    // below, so the times are exact.
    const Guest actor = ActionObject::create(Skeleton::create("skeleton"));
    bool may = false;
    ActionTimelineBuilder script(actor);
    script.createState("first");
    script.createAnimation("clapHeels", ActionTimelineBuilder::ONCE, 0);  // 1.125 s
    script.createState("waiting");
    script.createCondition([&](bool) { return may; });
    script.createState("last");
    const engine::RefPtr timeline = script.build();

    timeline->advance(1.1f);
    EXPECT_EQ(actor->state, "first");
    // 1.1 + 0.05 = 1.15 s is past the end of the animation at 1.125 s, and the step back to 1.05 s
    // is before it again, so "waiting" must be undone.
    timeline->advance(0.05f);
    timeline->advance(-0.1f);
    EXPECT_EQ(actor->state, "first");
    // Five seconds would reach far beyond the script's end, but the condition holds it at
    // "waiting".
    timeline->advance(5);
    EXPECT_EQ(actor->state, "waiting");
    EXPECT_FALSE(timeline->isDone());
    may = true;
    timeline->advance(0.01f);
    EXPECT_EQ(actor->state, "last");
    EXPECT_TRUE(timeline->isDone());
}

TEST_F(Bar, ItsFourthTypeOfContactIsListedLastButOne) {
    ASSERT_TRUE(open());
    EXPECT_EQ(Mvc::model()->getContactFilter()->getBit(2), 0x1000);
    EXPECT_EQ(Mvc::model()->getContactFilter()->getBit(4), 0x0010);
}

constexpr const char* LEVEL = "levels/levelRegularBar/level.txt";
// Strings rather than literals, so that + can join them, and each ends its own line. A test leaves
// one out or replaces it to get a different level. In the way, the count 3 is followed by three
// pairs of x and y.
const std::string VIEW = "view -bounds 2 0 0 320 480\n";
const std::string COUNTER = "image -name counter -rect 2 130 70 320 210 -zOrder 1\n";
const std::string GLASS = "image -name beerGlass -rect 2 0 0 23 24 -zOrder 2\n";
const std::string WAY = "wayPoints -name way -points 3 -40 66 230 66 430 66\n";

TEST_F(Bar, ThreeWaypointsAreEnough) {
    provide(LEVEL, VIEW + COUNTER + GLASS + WAY);
    ASSERT_TRUE(open());
    seconds(1);
    EXPECT_TRUE(untilIs(guests()[1], state::ORDER_FULFILLED));
}

TEST_F(Bar, WithABrokenFileItStaysShutAndSaysWhyOnce) {
    // In turn: an empty level, one without its view, counter or glass, a way of two points, one
    // that turns back from 400 to 200, one that promises three points but breaks off in the
    // second, and then damaged skeletons and atlases.
    const std::pair<const char*, std::string> broken[] = {
        {LEVEL, ""},
        {LEVEL, COUNTER + GLASS + WAY},
        {LEVEL, VIEW + GLASS + WAY},
        {LEVEL, VIEW + COUNTER + WAY},
        {LEVEL, VIEW + COUNTER + GLASS + "wayPoints -name way -points 2 0 66 400 66"},
        {LEVEL, VIEW + COUNTER + GLASS + "wayPoints -name way -points 3 0 66 400 66 200 66"},
        {LEVEL, VIEW + COUNTER + GLASS + "wayPoints -name way -points 3 0 66 20"},
        {"skeleton/skeleton.json", "{\"bones\": ["},
        {"skeleton/bartender-skeleton.json", "{\"bones\": ["},
        {"skeleton/skeleton.atlas", ""},
        {"skeleton/bartender-skeleton.atlas", "<plist><dict><key>fra"},
    };
    for (const auto& [path, text] : broken) {
        SCOPED_TRACE(text);
        pilots::Player player("torvid");
        const Folder own;
        // The folder goes to the front of the list, so that its broken file is found before the
        // good one.
        player.settings.assets.insert(player.settings.assets.begin(), own.path);
        own.write(path, text);
        ASSERT_TRUE(player.start());
        // Twenty seconds and a tap give an error time to repeat itself; the last check accepts
        // exactly one line, and it must name the file.
        player.seconds(20);
        player.tap(Vec2(160, 150));
        EXPECT_TRUE(player.find("sign"));
        EXPECT_FALSE(player.find("guest"));
        EXPECT_THAT(player.errors(), testing::ElementsAre(testing::HasSubstr(path)));
    }
}

}  // namespace
