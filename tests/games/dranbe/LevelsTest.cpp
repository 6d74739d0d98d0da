/*
 * Runs levels through the real game, from recorded attempts on each screen to level files that are
 * damaged on purpose, and checks the rules they share: when the hand lets go, when the next
 * sausage comes, what boosts do and cost, and how the joints behave. Tests drive the game with
 * touches or steps and wait by polling a condition with a limit. Where a result hangs on exact
 * timing, the level is loaded with a fixed seed and the input is counted in frames. Damaged levels
 * are written through the game's file layer, so the next opening reads them.
 */
#include "SausageGame.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/render/SpriteFrame.h"

#include <regex>

namespace dranbe {
namespace {

using model::BoostType;
using model::LevelRecorder;

// The levels are dealt out to several tests for each screen, so that none of them takes long.
constexpr int SHARES = 4;
// The parameter holds two numbers: divided by SHARES it is the screen, and the remainder is the
// share. With four shares, 6 means screen 1 and rows 2, 6, 10 and so on.
struct RecordedTries : SausageGame, testing::WithParamInterface<int> {};

TEST_P(RecordedTries, WinTheirLevelsWhichLeaveNothingBehind) {
    const int screen = GetParam() / SHARES;
    flings.chooseScreen(screen);
    begin();
    // A copy, so that adding the boss levels doesn't lengthen the game's own list.
    auto rows = game()->getLevels();
    rows.insert(rows.end(), game()->getBossLevels().begin(), game()->getBossLevels().end());
    for (std::size_t i = GetParam() % SHARES; i < rows.size(); i += SHARES) {
        SCOPED_TRACE(rows[i].name);
        EXPECT_TRUE(muvex::stringhelper::contains("level", rows[i].name, false)) << "it has no title";
        const auto recorded = LevelRecorder::loadFromFiles(rows[i].name);
        // Stops here if a screen has no recording, before the index below would run past the end.
        ASSERT_EQ(recorded.size(), Flings::SCREENS);
        EXPECT_TRUE(flings.replay(rows[i].name, recorded[screen]));
        flings.touch();
        seconds(1.5f);  // the hand fetches the sausage
        if (find("do-you-likePanel")) tap("noButton");

        game()->unloadLevel();
        // Time for whatever still runs or fades to finish, before the bodies and nodes are
        // counted.
        seconds(3);
        EXPECT_EQ(b2::world()->getWorld()->GetBodyCount(), 2) << "only the ground and the floor";
        EXPECT_EQ(model::display()->getWorldNode()->getChildrenCount(), 0u);
    }
}
INSTANTIATE_TEST_SUITE_P(, RecordedTries, testing::Range(0, Flings::SCREENS* SHARES));

TEST_F(SausageGame, TheRecorderSavesAnAttemptAndReadsItBack) {
    begin();
    LevelRecorder recorder("attempt", 5);
    recorder.startLevel();
    run().frames(10);
    recorder.startInput();
    run().frames(30);
    recorder.stopInput();
    recorder.stopLevel();
    ASSERT_TRUE(recorder.saveStateToFile());

    // The saved attempt is put where loading looks for recordings, with a gap at state1. Only one
    // attempt is expected back, so what comes after a gap doesn't count.
    auto& files = engine::Files::get();
    for (const char* name : {"state0", "state2"})
        files.writeText(std::string("recorded/attempt/") + name, files.readText("attempt.steps"));
    // Steps are counted at two per frame: input starts after 10 frames, at step 20, and stops
    // after 40, at step 80. The 5 is the seed given to the recorder.
    EXPECT_EQ(LevelRecorder::loadFromFiles("attempt"), (std::vector{model::LevelRecordedState{{20, 80}, 5}}));
}

TEST_F(SausageGame, ABrokenLevelCostsOneLineAndLeavesThePlayerOnTheCards) {
    forgive("levels/levelTree/");
    beginWithWins(1);
    auto& files = engine::Files::get();
    const std::string path = "levels/levelTree/level.txt", whole = files.readText(path);
    // First an empty file, then one cut off before the camera and one cut off 16 characters from
    // the start of that word. The others are complete except for one bad line at the end, so the
    // parser gets through the good part before it meets the fault.
    const std::string broken[] = {
        "",
        whole.substr(0, whole.find("camera")),
        whole.substr(0, whole.find("camera") + 16),
        whole + "image -name nothing -rect 2 0 0 10 10\n",
        whole + "spike -name 2 -points 1 5 5\n",
        whole + "obstacle -name tree -rect 2 5 5 5 5 -relative leaf1\n",
        whole + "image -name tree -rect 2 0 0 9 9 -relative nobody\n",
        whole + "obstacle -name tree -rect 2 0 0 1e30 1e30\n",
    };
    for (const std::string& text : broken) {
        SCOPED_TRACE(text);
        files.writeText(path, text);
        // An error that was logged once is kept quiet afterwards; without forgetting, a message
        // that comes up again would not add its line.
        engine::forgetLoggedErrors();
        const std::size_t lines = errors().size();
        open("levelTree");
        EXPECT_EQ(errors().size(), lines + 1);
        seconds(1);
        EXPECT_TRUE(!level() && find("levelCardList") && !find("flyingBadge"));
    }
    // The same level has to open from its card once the file is whole, so a failed opening must
    // not leave anything that blocks it.
    files.writeText(path, whole);
    tap(centreOf(find("card1")));
    ASSERT_TRUE(untilShown("levelIntro"));
    EXPECT_EQ(levelName(), "levelTree");
}

TEST_F(SausageGame, ALevelGoesOnWithoutAnObstacleThatItsClassAsksFor) {
    forgive("no solid obstacle is named mace");
    begin();
    auto& files = engine::Files::get();
    const std::string path = "levels/levelMace/level.txt";
    // The dot doesn't match a line break, so exactly the mace's line goes and its neighbours stay.
    files.writeText(path, std::regex_replace(files.readText(path), std::regex("obstacle -name mace .*\n"), ""));
    open("levelMace");
    flings.play({200, 220});
    EXPECT_TRUE(level());
    EXPECT_EQ(errors().size(), 1u);
}

TEST_F(SausageGame, TheSentenceComesWordByWordAndOfTwoWithOneNameOnlyTheLastWaits) {
    begin();
    auto& files = engine::Files::get();
    const std::string path = "levels/levelEverything/level.txt";
    // $& stands for the matched line, so it is written twice and the level gets two obstacles
    // named word2.
    files.writeText(path, std::regex_replace(files.readText(path), std::regex("obstacle -name word2 .*\n"), "$&$&"));
    ASSERT_TRUE(engine::DeveloperFunctions::call("level", "levelEverything"));
    ASSERT_TRUE(until([] { return levelName() == "levelEverything"; }));
    const auto shown = [] {
        std::string marks;
        // Gives one mark for each obstacle, seven for six names because word2 counts twice: its
        // number if it is visible, else a dash.
        for (char number : std::string("123456")) {
            for (model::Obstacle* word : level()->levelHelper.getObstacles(std::string("word") + number))
                marks += model::display()->getObstacleNode(word)->isVisible() ? number : '-';
        }
        return marks;
    };
    // The looks come at 1.25, 1.75 and so on up to 4.25 seconds. The first word2 is there from the
    // start, as only the last of a name is kept back; that one joins in its turn, from 12----- to
    // 122----.
    seconds(0.75f);
    for (const char* sentence : {"-2-----", "12-----", "122----", "1223---", "12234--", "122345-", "1223456"}) {
        seconds(0.5f);
        EXPECT_EQ(shown(), sentence);
    }
}

TEST_F(SausageGame, TheHandHoldsOnForASecondAndEverySecondMissOffersABoost) {
    begin();
    open("levelCactus");
    const model::SausagePin* pin = level()->getPin();
    // Taps at a given number of physics steps after the hand has shown up, and tells whether that
    // released the sausage. Step 100 is too early and step 122 is late enough, so the hold has to
    // end in between.
    const auto tapAt = [&](int step) {
        until([&] { return b2::steps()->getStepCount() >= pin->getShowStep() + step; });
        flings.touch();
        run().frames(2);
        return pin->getSausage() == nullptr;
    };
    EXPECT_FALSE(tapAt(100));

    // The button must be missing before the first miss and after it, and appear after the second.
    // The index of the new sausage equals the misses so far.
    for (int misses = 1; misses <= 2; ++misses) {
        EXPECT_FALSE(find("boostButton"));
        EXPECT_TRUE(tapAt(122));
        ASSERT_TRUE(until([&] { return pin->getSausage(); }));
        EXPECT_EQ(pin->getSausage()->pinIndex, misses);
    }
    EXPECT_TRUE(find("boostButton"));
}

TEST_F(SausageGame, WhatIsThrownUpFliesHigherWithASausage) {
    begin();
    open("levelHat");
    seconds(1.1f);
    flings.touch();
    model::Sausage* sausage = level()->getPin()->getReleasedSausage();
    model::SausageSpike* tip = level()->getSpikes().front();
    sausage->attachToSpike(tip, sausage->getBodies()[6], tip->getSpikeLine());
    const b2Body* hat = level()->levelHelper.getObstacle("hat")->body;
    // The hat has to sink first and then rise; without the first wait, a rise from before the
    // sausage's weight came on could be taken for the throw.
    ASSERT_TRUE(until([&] { return hat->GetLinearVelocity().y < -1; }));
    ASSERT_TRUE(until([&] { return hat->GetLinearVelocity().y > 1; }));
    // Grows with the height of the picture: at 480 it is 1.1 * 17 = 18.7 m/s.
    const float fastestWithout = 1.1f * muvex::nodehelper::vs.height * 17 / 480;
    EXPECT_GT(hat->GetLinearVelocity().y, fastestWithout);
}

TEST_F(SausageGame, AWheelTurnsAsFastAfterManyRounds) {
    begin();
    for (const auto& [name, wheel] : {std::pair("levelWindMill", ""), {"levelClock", "secondArm"}}) {
        open(name);
        model::LevelHelper& things = level()->levelHelper;
        // An empty name stands for the first obstacle that has a body.
        b2Body* body = (*wheel ? things.getObstacle(wheel) : things.getFirstObstacleWithBody())->body;
        seconds(1);
        const float speed = body->GetAngularVelocity();
        // Adds a hundred full turns in the direction in which it already goes, instead of waiting
        // for them. A motor that steers by the angle would show a changed speed afterwards.
        engine::physics::setTransform(body, body->GetPosition(), body->GetAngle() + std::copysign(200 * b2_pi, speed));
        seconds(2);
        EXPECT_NEAR(body->GetAngularVelocity(), speed, 0.05f) << name;
    }
}

TEST_F(SausageGame, ASausageThatLiesWhereItThawsOrWasLetGoMakesRoomForTheNext) {
    begin();
    for (const bool thaws : {true, false}) {
        ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }, 2));
        seconds(3);
        model::Sausage* sausage = level()->getPin()->getSausage();
        sausage->setGravityScale(0);
        flings.touch();
        ASSERT_FALSE(level()->getPin()->getSausage());
        // Without gravity and with this much damping, the sausage comes to rest in the air, where
        // it neither falls out of the picture nor reaches a spike.
        sausage->setLinearDamping(20);
        if (thaws) {
            sausage->setFrozen(true);
            seconds(1);
            sausage->setFrozen(false);
        }
        const auto isReplaced = [&] {
            // Box2D puts resting bodies to sleep. Waking them at each poll makes sure the game
            // can't rely on sleep to notice that the sausage lies still.
            for (b2Body* body : sausage->getBodies()) body->SetAwake(true);  // as on whatever moves a little
            return level()->getPin()->getSausage() != nullptr;
        };
        EXPECT_TRUE(until(isReplaced, 4)) << thaws;
    }
}

TEST_F(SausageGame, ASausageThatTheWindTugsAtMakesRoomForTheNext) {
    begin();
    open("levelIgloo");
    seconds(1.2f);
    flings.touch();
    // Sees the sausage off first; otherwise the next wait would be met at once by the one still on
    // the pin.
    ASSERT_TRUE(until([] { return !level()->getPin()->getSausage(); }, 1));
    EXPECT_TRUE(until([] { return level()->getPin()->getSausage(); }, 8));
}

// Each tap pats a sausage that has come to lie where none can fling it.
TEST_F(SausageGame, WhoTapsOnIsBroughtTheNextSausageAllTheSame) {
    begin();
    for (const auto& [name, rhythm] :
         {std::pair("levelCannon", 45), {"levelCannon", 60}, {"levelBirthdayCake", 36}, {"levelBirthdayCake", 42}}) {
        SCOPED_TRACE(name + (" every " + std::to_string(rhythm)) + " frames");
        ASSERT_TRUE(flings.loadAfresh(name, 1));
        int flying = 0, longest = 0;
        // Up to 3600 frames, fewer if the level is won. Each touch is held for 6 frames, and the
        // next one begins a full rhythm after the last began: at 45 it is pressed on frame 45 and
        // released on 51.
        for (int frame = 0; frame < 60 * 60 && game()->isPlaying(); ++frame) {
            if (frame % rhythm == 0) run().press({40, 60});
            if (frame % rhythm == 6) run().release();
            run().frame();
            // Counts the frames in a row without a sausage on the pin; a new one sets it back to
            // zero.
            flying = level()->getPin()->getSausage() ? 0 : flying + 1;
            longest = std::max(longest, flying);
        }
        EXPECT_LT(longest, 10 * 60);
    }
}

// Slow as it is, it can still be flung from there.
TEST_F(SausageGame, ASausageThatSlidesAlongTheSpatulaIsLeftToFallOffItsEnd) {
    begin();
    // The number is how many frames the sausage hangs before the touch, chosen per level. With the
    // fixed seed and the 14 frames of holding, the slide is the same each time.
    for (const auto& [name, hangsFor] : {std::pair("levelFishHook", 92), {"levelSpider", 92}, {"levelSurfer", 158}}) {
        SCOPED_TRACE(name);
        ASSERT_TRUE(flings.loadAfresh(name, 1));
        run().frames(hangsFor);
        run().press({40, 60});
        run().frames(14);
        run().release();
        // A counted reference, because the game may drop its own while the lambda still asks for
        // the bodies.
        const RefPtr sausage = level()->getPin()->getReleasedSausage();
        float lastY = 0;
        const auto isReplaced = [&] {
            if (level()->getPin()->getSausage()) return true;
            // Remembers the last height before the replacement. The world's zero is mid-picture,
            // so below minus half the height means past the lower edge: -160 for a height of 320.
            lastY = b2::fromMeters(sausage->getBodies()[6]->GetPosition().y);
            return false;
        };
        EXPECT_TRUE(until(isReplaced, 8));
        EXPECT_LT(lastY, -muvex::nodehelper::vs.height / 2) << "it was taken away";
    }
}

TEST_F(SausageGame, TheBowIsDrawnOnlyWhileASausageIsOnItsWay) {
    begin();
    open("levelArrow");
    const b2Body* head = level()->levelHelper.getObstacle("arrowHead")->body;  // its weight tells how far
    seconds(1.1f);
    flings.touch();
    ASSERT_TRUE(until([&] { return head->GetGravityScale() >= 1; }));
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }));
    seconds(4);  // for the arrow to come back
    const float drawn = head->GetGravityScale();
    EXPECT_LT(drawn, 1);
    seconds(2);
    // Compared exactly, as the slightest drawing while the sausage still hangs would change the
    // value.
    EXPECT_EQ(head->GetGravityScale(), drawn);
    flings.touch();
    EXPECT_TRUE(until([&] { return head->GetGravityScale() > drawn; }, 1));
}

struct Boosts : SausageGame, testing::WithParamInterface<BoostType> {};

// The same taps are made with and without the boost, and must fail without it, so the win can only
// be the boost's doing.
TEST_P(Boosts, WinWithTapsThatMissWithoutThemAndArePaidFor) {
    begin();
    const auto tapAway = [this] {
        for (int i = 0; i < 8 && game()->isPlaying(); ++i) {
            // Steps come in pairs of press and release, so this is two touches, 200 to 220 and 340
            // to 346, counted from when the hand showed this sausage.
            flings.play({200, 220, 340, 346}, int(level()->getPin()->getShowStep()));
            // Also ends when the level is won, since no further sausage comes then.
            until([] { return !game()->isPlaying() || level()->getPin()->getSausage(); }, 20);
        }
        return !game()->isPlaying();
    };
    open("levelCactus");
    ASSERT_FALSE(tapAway());

    model::Boost* boost = game()->getBoost(GetParam());
    boost->setCount(2);
    open("levelCactus");
    ASSERT_TRUE(level()->activateBoost(GetParam()));
    // A second boost is refused while the first is at work, and must cost nothing: of the two, one
    // is left at the end.
    EXPECT_FALSE(level()->activateBoost(GetParam()));
    ASSERT_TRUE(tap("boost-awardPanel/button"));
    seconds(0.5f);
    ASSERT_TRUE(tapAway());
    ASSERT_TRUE(untilShown("levelComplete"));
    begin();
    EXPECT_EQ(game()->getBoost(GetParam())->getCount(), 1);
}
INSTANTIATE_TEST_SUITE_P(, Boosts, testing::Values(BoostType::Magnet, BoostType::Freeze, BoostType::Bubble),
                         [](const auto& boost) { return std::to_string(int(boost.param)); });

struct PulledSausage : SausageGame {
    // Not for the first time, which is celebrated.
    void switchOn(BoostType type) {
        // Going from 2 down to 1 passes for an earlier use, so no award panel gets in the way of
        // the touches that follow.
        for (int count : {2, 1}) game()->getBoost(type)->setCount(count);
        ASSERT_TRUE(level()->activateBoost(type));
    }
};

TEST_F(PulledSausage, IsNotKeptForLongByWhatStandsInItsWay) {
    begin();
    for (BoostType type : {BoostType::Magnet, BoostType::Freeze}) {
        SCOPED_TRACE(int(type));
        open("levelCactus");
        const Vec2 tip = b2::fromMeters(level()->getSpikes().front()->body->GetPosition());
        // A disc 60 wide, centred on the tip, so the pull leads straight into it from whatever
        // side the sausage comes.
        level()->levelHelper.obstacles.pushBack(model::Obstacle::create(
            {.imagePath = "circle.png", .position = tip, .width = 60, .shape = model::Obstacle::Shape::Round}));
        switchOn(type);
        seconds(1.2f);
        flings.touch();
        const b2Body* middle = level()->getPin()->getReleasedSausage()->getBodies()[6];
        // Gravity is switched off for a sausage that is being pulled, which is how the test can
        // tell.
        ASSERT_TRUE(until([&] { return middle->GetGravityScale() == 0; })) << "it isn't pulled";
        seconds(0.8f);
        // Being stuck this soon would mean that the disc isn't in the way, and the wait after it
        // would prove nothing.
        EXPECT_FALSE(level()->isReleasedSausageStuck()) << "nothing stands in its way";
        EXPECT_TRUE(until([] { return level()->isReleasedSausageStuck(); }, 4));
        EXPECT_TRUE(untilShown("levelComplete"));
    }
}

// It is pulled up against it from below: frozen it lies there, else it bounces.
TEST_F(PulledSausage, IsNotKeptForLongByTheSpatulaThatItHasSlippedOff) {
    const auto isOver = [] { return level()->getPin()->getSausage() || level()->isReleasedSausageStuck(); };
    begin();
    ASSERT_TRUE(flings.loadAfresh("levelMace", 1));
    run().frames(2);
    switchOn(BoostType::Freeze);
    for (int fling = 0; fling < 8 && !level()->isReleasedSausageStuck(); ++fling) {
        seconds(1.2f);
        flings.touch();
        // Waits for the sausage to leave the pin, because isOver holds as long as one hangs there.
        ASSERT_TRUE(until([&] { return !isOver(); }, 1));
        EXPECT_TRUE(until(isOver, 8)) << fling;
    }

    flings.chooseScreen(1);
    // The other screen is taken up with a new start, so nothing of the frozen round is carried
    // over.
    begin();
    ASSERT_TRUE(flings.loadAfresh("levelPyramid", 1));
    run().frames(2);
    switchOn(BoostType::Magnet);
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }));
    seconds(1.2f);
    // Two touches, held for 1 and for 20 frames with 13 frames after each: the first lets go, the
    // second comes while the sausage is on its way.
    for (const int held : {1, 20}) {
        run().press({40, 60});
        run().frames(held);
        run().release();
        run().frames(13);
    }
    EXPECT_TRUE(until(isOver, 8));
}

TEST_F(SausageGame, WhatALevelHasBegunEndsWithIt) {
    begin();
    call("fork-and-hole");
    call("fire");
    level()->activateBoost(BoostType::Bubble);
    ASSERT_TRUE(tap("boost-awardPanel/button"));
    flings.play({300, 320});
    model::display()->freezeSausage(level()->levelHelper.sausages.front());
    // The level is left one second after this, while what it set going may still be waiting to
    // happen. None of it may complete the next level.
    level()->completeLevel(true);
    seconds(1);

    open("levelTree");
    seconds(5);
    EXPECT_TRUE(game()->isPlaying() && !find("levelComplete"));
    EXPECT_EQ(game()->getLevelState().latest, 1) << "but the win is kept";
}

TEST_F(SausageGame, TheToolboxMovesObstaclesAsALevelAsks) {
    begin();
    open("levelHandSelection");
    model::LevelHelper& tools = level()->levelHelper;
    // Makes a loose disc on the line y = 0 and hands it to the level's list before it gets its
    // body. The discs stand at least 100 apart apart from the rope's pair, so that the experiments
    // don't meet.
    const auto disc = [&](float x) {
        auto* made = model::Obstacle::create(
            {.imagePath = "circle.png", .position = {x, 0}, .width = 20, .shape = model::Obstacle::Shape::Round});
        tools.obstacles.pushBack(made);
        tools.makeDynamic(made, 1, 1);
        return made;
    };

    // A spike neither keeps its carrier from turning nor stays behind.
    model::Obstacle* wheel = disc(-300);
    const RefPtr spike = model::SausageSpike::create(b2::FIRST_SPIKE, {-300, 30}, {-300, 10}, wheel->body);
    // A quarter turn clockwise per second. After one second the spike's offset (0, 30) has become
    // (30, 0), which puts it at (-270, 0), and its line (0, -20) has become (-20, 0).
    tools.createRotatingJoint(wheel, 90, 5000, b2Vec2_zero, -1);

    model::Obstacle* cart = disc(-100);
    tools.createHorizontalPrismaticJoint(cart, {-120, -50}, 0);
    // Pushed along both axes: it must run to its right limit at -50 and not leave the line. The
    // lift is the counterpart, stopped at 40 while its x settles 10 to the side.
    cart->body->SetLinearVelocity({5, 5});

    model::Obstacle* wobbler = disc(100);
    tools.createBouncyJoint(wobbler, {0.5f, 0}, 0.2f, 7);
    wobbler->body->SetAngularDamping(8);
    wobbler->body->SetAngularVelocity(5);

    model::Obstacle *hook = disc(200), *weight = disc(200 + b2::fromMeters(1.0f));
    tools.createMouseJointFromCenter(hook, 1000);
    // Holds for the next joint only; after the rope, the other body is the ground again. At 0.3 m
    // a segment, the one metre between the discs has room for three.
    tools.setNextJointOtherBody(hook);
    EXPECT_EQ(tools.createRope(weight, {.segmentLength = 0.3f}).size(), 3u);
    EXPECT_EQ(tools.getJointOtherBody(), b2::ground());

    model::Obstacle* balloon = disc(500);
    tools.createDistanceJointFromCenter(balloon, 30, 2);
    balloon->body->SetLinearDamping(10);
    balloon->body->SetLinearVelocity({0, 1});

    model::Obstacle* lift = disc(700);
    tools.createVerticalPrismaticJoint(lift, {-20, 40}, 10);
    lift->body->SetLinearVelocity({5, 5});

    model::Obstacle* rocker = disc(900);
    rocker->body->SetAngularDamping(5);
    tools.createAngularBalanceJoint(rocker, 0.4f, {0.02f, 0.03f});

    tools.createSausages({{0, 200}, {0, 150}, {0, 100}});
    EXPECT_EQ(tools.sausages.size(), 2u);

    seconds(1);
    EXPECT_NEAR(wheel->body->GetAngle(), -b2_pi / 2, 0.05f);
    EXPECT_NEAR(spike->getSpikeLine().x, -20, 0.5f);
    EXPECT_LT(b2::fromMeters(spike->body->GetPosition()).distance({-270, 0}), 2);
    EXPECT_LT(b2::fromMeters(cart->body->GetPosition()).distance({-50, 0}), 1);
    EXPECT_NEAR(wobbler->body->GetAngle(), 0, 0.05f);
    EXPECT_NEAR(b2::fromMeters(balloon->body->GetPosition()).y, 30, 3);
    EXPECT_LT(b2::fromMeters(lift->body->GetPosition()).distance({710, 40}), 1);
    // Made here and not by the level, so it is taken down here too, before the long run below.
    spike->destroy();

    // Both extremes are kept over 600 frames: their distance shows that it rocks at all, and the
    // larger of them that it stays within the limit of 0.4.
    float lowest = 0, highest = 0;
    for (int frame = 0; frame < 600; ++frame) {
        run().frames(1);
        lowest = std::min(lowest, rocker->body->GetAngle());
        highest = std::max(highest, rocker->body->GetAngle());
    }
    EXPECT_GT(highest - lowest, 0.05f) << "it rocks";
    EXPECT_LT(std::max(highest, -lowest), 0.4f) << "and doesn't keel over";
}

TEST_F(SausageGame, AFrameOfTheSheetMakesTheSameObstacleAsItsLoosePicture) {
    begin();
    engine::SpriteFrameCache::get().addSheet("levels/levelBbq/spritesheet-half.plist");
    const auto grill = [](const std::string& path, bool isFrame) {
        auto* made = model::Obstacle::create(
            {.imagePath = path, .width = 100, .shape = model::Obstacle::Shape::Outline, .fromSpriteFrame = isFrame});
        level()->levelHelper.obstacles.pushBack(made);
        model::display()->addObstacleToView(made);
        return made;
    };
    model::Obstacle *loose = grill("levels/levelBbq/grill.png", false), *frame = grill("levelBbq/grill.png", true);
    // Rules out that two nearly empty outlines agree by chance. The sizes are compared before the
    // first points are.
    ASSERT_GT(loose->getOutline().size(), 20u);
    ASSERT_EQ(frame->getOutline().size(), loose->getOutline().size());
    EXPECT_LT(frame->getOutline().front().distance(loose->getOutline().front()), 0.1f);
    EXPECT_NEAR(model::display()->getObstacleNode(frame)->getBoundingBox().size.height, loose->getSize().height, 0.1f);
}

TEST_F(SausageGame, TheBackgroundIsPaintedOnlyWhereTheBackdropLeavesItOpen) {
    begin();
    // The picture is drawn first, because the background is shown or hidden in the course of that;
    // asked without it, the answer would be the previous one.
    const auto isPainted = [this] { return run().picture(), model::display()->getBackground()->isVisible(); };
    EXPECT_FALSE(isPainted());
    // At half size the backdrop no longer reaches the edges. Without a level there is no backdrop
    // at all, so the background must be painted then too.
    model::display()->getWorldNode()->setScale(0.5f);
    EXPECT_TRUE(isPainted());
    model::display()->getWorldNode()->setScale(1);
    game()->unloadLevel();
    EXPECT_TRUE(isPainted());
}

}  // namespace
}  // namespace dranbe
