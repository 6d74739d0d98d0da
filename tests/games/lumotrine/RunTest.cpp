/*
 * Plays levels through BallGame and checks scoring, streaks, energy, bombs, skins, banners and
 * what stays behind when a run ends. The pilot does the dunks where only their number matters;
 * hover and the drops do it where time or place must be exact. The next wire changes as the ball
 * falls, so a test takes hold of a wire or hoop before the drop if it wants to look at it
 * afterwards. Values stored in one start are still there in the next start of the same test.
 */
#include "engine/services/Ads.h"
#include "tests/games/lumotrine/BallGame.h"
#include "wires/model/path/RecordLabel.h"

#include <gmock/gmock.h>

namespace lumotrine {

namespace {

using engine::Vec2;
using testing::ElementsAre;
using testing::HasSubstr;
using enum PlayerSkin::EffectScale;

// Looks at the ball's siblings only, not at their children, so what it counts has to hang directly
// in the world.
int countInTheWorld(const std::function<bool(engine::Node*)>& test) {
    return static_cast<int>(std::ranges::count_if(ball().getParent()->getChildren(), test));
}

int trailCount() {
    return countInTheWorld([](engine::Node* node) { return dynamic_cast<muvex::Particle*>(node) != nullptr; });
}

TEST_F(BallGame, TheFirstLevelTellsItsGoalShowsTheFingerAndLeadsToTheSecond) {
    startWith({});
    EXPECT_FALSE(running::model().getChallengeManager());
    seconds(1);
    ASSERT_TRUE(tap("playButton") && until([] { return bannerText() == "Level 1"; }));
    ASSERT_TRUE(until([] { return bannerText() == "Dunk 5 times"; }, 1.2f));
    EXPECT_TRUE(find("finger"));
    EXPECT_FALSE(find("bomb"));

    ASSERT_TRUE(pilot.dunk(4));
    EXPECT_TRUE(find("finger")) << "until the level is won";
    ASSERT_TRUE(pilot.dunk(1));
    const int score = flow().getScore();
    EXPECT_EQ(bannerText(), "Congrats!");
    EXPECT_EQ(engine::KeyValueStore::get().getInt(LEVEL_KEY), 1);
    EXPECT_EQ(engine::KeyValueStore::get().getInt("record0"), score);
    // The win keeps the play button away for at least 1.4 seconds. Then twenty more go by, in
    // which the count of dunks has to stay at 5.
    seconds(1.4f);
    EXPECT_FALSE(find("playButton")) << "the confetti comes first";
    seconds(20);
    EXPECT_EQ(running::model().getLevelStateTracker().dunks, 5) << "nothing counts behind the screen";

    ASSERT_TRUE(pilot.enterRun());
    EXPECT_EQ(bannerText(), "Level 2");
    EXPECT_EQ(textOf("score"), "0");
    EXPECT_FALSE(find("finger"));
    EXPECT_EQ(BallPilot::nextWire()->getBirds().size(), 1u);
    EXPECT_TRUE(pilot.dunk(1)) << "at full speed again";
    EXPECT_EQ(ball().getPerfectComboStreak(), 0) << "the last dunk is long ago";
}

TEST_F(BallGame, AStreakScoresMoreHeatsTheBallAndBurnsHoops) {
    ASSERT_TRUE(hoverInLevel(28));
    struct Dunk {
        float wait;
        int points;
        PlayerSkin::EffectScale heat;
        bool burns;
    };
    // Points climb 1, 1, 3, 6 while the dunks follow quickly, and from the fourth on the hoop
    // burns. The four seconds of wait end the streak: the points fall back to 1, but the ball
    // cools one step at a time and the sixth hoop still burns. That makes the three burnt hoops
    // asked for at the end.
    for (const Dunk& dunk : {Dunk{0, 1, LOW, false},
                             {0, 1, MEDIUM, false},
                             {0, 3, HIGH, false},
                             {0, 6, HIGH, true},
                             {0, 6, HIGH, true},
                             {4, 1, MEDIUM, true},
                             {4, 1, LOW, false}}) {
        SCOPED_TRACE(running::model().getLevelStateTracker().dunks);
        hover(dunk.wait);
        // Taken before the drop, since another wire is the next one once the ball is through.
        const Wire* wire = BallPilot::nextWire();
        const int before = flow().getScore();
        ASSERT_TRUE(dropThroughTheNextHoop());
        EXPECT_EQ(flow().getScore() - before, dunk.points);
        EXPECT_THAT(textOf("praise/label"), testing::EndsWith("!\n+" + std::to_string(dunk.points)));
        EXPECT_EQ(ball().getSkinEffect(), dunk.heat);
        EXPECT_EQ(wire->getLinks().front()->isBurnt(), dunk.burns);
        hover(0.1f);
        EXPECT_EQ(find("flash") != nullptr, dunk.burns);
        hover(1.2f);
        EXPECT_EQ(wire->hasWireLinks(), !dunk.burns) << "a burnt rope parts";
        EXPECT_LE(trailCount(), 3) << "smoke, fire, and the rope's sparks";
        EXPECT_FALSE(find("praise"));
    }
    EXPECT_EQ(running::model().getLevelStateTracker().hoopsBurned, 3);
}

TEST_F(BallGame, TheNetIsPushedAsideLetsTheBallThroughAndHangsOn) {
    ASSERT_TRUE(hoverInLevel(0));
    const engine::RefPtr<WireNet> hoop = BallPilot::nextWire()->getHoop();
    const auto& strings = hoop->getNet().getLinks();
    ASSERT_EQ(strings.size(), 24u);

    ASSERT_TRUE(dropThroughTheNextHoop());
    int pushes = 0;
    ASSERT_TRUE(until(
        [&] {
            // Box2D lists a contact as soon as the bounding boxes overlap, so only one with
            // manifold points is a real push. The strings are searched for the body on the other
            // side of it.
            for (const auto* edge = ball().getBody()->GetContactList(); edge; edge = edge->next) {
                const auto isBody = [edge](auto& string) { return string->getBody() == edge->other; };
                pushes += edge->contact->GetManifold()->pointCount > 0 && std::ranges::any_of(strings, isBody);
            }
            return ball().getPositionY() < hoop->getPositionY() - 70;
        },
        0.7f));
    EXPECT_GT(pushes, 0);
    EXPECT_NEAR(ball().getPositionX(), hoop->getPositionX(), 30);

    hover(2);
    // After two seconds of rest each string must be within 40 units of the point 22 below the
    // hoop, so the net still hangs together under it.
    for (const auto& string : strings) EXPECT_LT(string->getPosition().distance(hoop->getPosition() - Vec2(0, 22)), 40);
    dropOn([&] { return hoop->getPosition(); });
    seconds(0.3f);
    EXPECT_EQ(flow().getScore(), 1) << "a hoop counts once";
}

TEST_F(BallGame, ProgressGrowsWithTheFallButNotBehindAScreen) {
    ASSERT_TRUE(hoverInLevel(0));
    // Goes to a distance counted along the whole path by advancing only what is missing: from
    // 10000 to 15000 that is 5000.
    const auto fallTo = [](float distance) {
        running::model().advanceBy(distance -
                                   running::model().getPathSession()->getPath()->getCurrentGameplayDistance());
        return running::model().getProgressRatio();
    };
    EXPECT_EQ(running::model().getProgressRatio(), 0);
    EXPECT_LT(running::model().advanceProgress(5), 0);
    EXPECT_NEAR(fallTo(10000), 0.767f, 0.002f);

    // While the stream is stopped, progress stays at 0.767 although the path goes on. Once wires
    // are enabled again it grows, and at 21000 it is exactly 1.
    running::model().stopStream();
    EXPECT_NEAR(fallTo(15000), 0.767f, 0.002f);
    EXPECT_EQ(running::model().advanceProgress(5), 5);

    running::model().setWiresEnabled(true);
    EXPECT_EQ(fallTo(21000), 1);
}

TEST_F(BallGame, LyingInTheSagBelowAHoopIsNoDunk) {
    ASSERT_TRUE(hoverInLevel(0));
    running::model().advanceBy(20000);
    const auto isWellAboveItsSag = [] {
        const Wire* wire = BallPilot::nextWire();
        return wire->getHoop()->getPositionY() > wire->getLinkByRatio(0.5f)->getPositionY() + 55;
    };
    ball().pauseGravityFor(1000);
    // Moves on by 300 units at a time, at most 60 times, until a hoop sits more than 55 above the
    // middle of its rope. There the ball can lie in the sag and be clearly below the hoop.
    for (int wire = 0; wire < 60 && !isWellAboveItsSag(); ++wire) {
        running::model().advanceBy(300);
        seconds(0.7f);
    }
    ASSERT_TRUE(isWellAboveItsSag());
    const Wire* wire = BallPilot::nextWire();
    ball().setBodyPosition(wire->getLinkByRatio(0.5f)->getPosition() + Vec2(0, 18));
    run().frames(2);
    EXPECT_FALSE(wire->getHoop()->isDunked());
}

TEST_F(BallGame, ABombEndsTheRunAndGoesOffAgainWhenItIsUsedAgain) {
    ASSERT_TRUE(hoverInLevel(6));
    std::set<const void*> bombs;
    for (int round = 0; round < 3; ++round) {
        const auto bomb = BallPilot::nextWire()->getBirds().front();
        // Only addresses are kept. Fewer than three different ones after three rounds mean that a
        // bomb was used again, and it has gone off each time.
        bombs.insert(bomb.get());
        dropOn([&] { return bomb->getPosition(); });
        ASSERT_TRUE(untilShown("explosion", 1));
        seconds(0.1f);
        EXPECT_FALSE(bomb->hasParent());
        EXPECT_THAT(textOf("hint"), HasSubstr("bombs"));
        seconds(0.5f);
        ASSERT_TRUE(tap("homeButton") && untilShown("menu"));
        seconds(1);
        EXPECT_EQ(countInTheWorld([](engine::Node* node) { return dynamic_cast<NetLink*>(node) != nullptr; }), 0);
        ASSERT_TRUE(pilot.enterRun());
        tap(OPEN_SKY);
    }
    EXPECT_LT(bombs.size(), 3u);
}

TEST_F(BallGame, EnergyDrainsFromTheFirstDunkOnAndAnEmptyBarEndsTheRun) {
    // Between two ropes, without a tap, and no bomb below.
    const auto fallInPlace = [this](float time) {
        // The bombs go first, so that they can't end the run before the energy does. The condition
        // below always answers false, so until() uses up the whole time while position and speed
        // are put back at each check.
        for (const auto& bomb : BallPilot::nextWire()->getBirds()) bomb->removeFromPath();
        const Vec2 place = Vec2(0, running::model().getCurrentPoint().y);
        until(
            [&] {
                ball().setBodyPosition(place);
                ball().getBody()->SetLinearVelocity({0, 0});
                return false;
            },
            time);
    };
    ASSERT_TRUE(hoverInLevel(4));
    for (const bool byHop : {true, false}) {
        engine::Node* bar = find("energyBar/top");
        const float full = bar->getScaleX();
        fallInPlace(2);
        EXPECT_EQ(bar->getScaleX(), full);

        ASSERT_TRUE(dropThroughTheNextHoop());
        ball().setBodyPosition(BallPilot::nextWire()->getLinks().front()->getPosition() + Vec2(140, 50));
        run().frames(2);
        fallInPlace(7);
        // Seven seconds after the dunk 0.3 is left, as with a bar that lasts ten. After 11.5
        // seconds the run still goes on, until the ball hops or has touched a rope.
        EXPECT_NEAR(bar->getScaleX() / full, 0.3f, 0.02f);
        EXPECT_EQ(bar->getColor(), engine::ColorRgb(232, 24, 93));
        fallInPlace(4.5f);
        ASSERT_EQ(flow().getState(), State::Playing) << "it may still fall through a hoop";

        if (byHop) {
            tap(OPEN_SKY);
        } else {
            // The touch has to be on a visible link: 7 if links 6 and 9 are both visible,
            // otherwise 13. It leaves the run going for 0.9 seconds and ends it within the next
            // 0.2.
            const auto& links = BallPilot::nextWire()->getLinks();
            const int touches = ball().getCollisionSequence();
            dropOn([&] { return links[links[6]->getOpacity() && links[9]->getOpacity() ? 7 : 13]->getPosition(); });
            ASSERT_TRUE(until([&] { return ball().getCollisionSequence() > touches; }, 0.2f));
            hover(0.9f);
            EXPECT_EQ(flow().getState(), State::Playing);
            hover(0.2f);
        }
        ASSERT_EQ(flow().getState(), State::GameOver);
        EXPECT_THAT(textOf("hint"), testing::AllOf(HasSubstr("bar"), HasSubstr("quick ones burn")));
        EXPECT_EQ(textOf("best"), "Best: 1");
        ASSERT_TRUE(pilot.enterRun());
        tap(OPEN_SKY);
        hover(4);
    }
}

TEST_F(BallGame, TheRecordRopeTearsAtATouchAndIsWorthNothing) {
    startWith({{"record0", 1}});
    ASSERT_TRUE(pilot.enterRun() && pilot.dunk(1));
    ASSERT_TRUE(find(wires::RecordLabel::NAME));
    ASSERT_TRUE(pilot.dunk(1));
    EXPECT_EQ(flow().getScore(), 2);
    hover(0.6f);
    EXPECT_FALSE(find(wires::RecordLabel::NAME));
}

TEST_F(BallGame, NoRecordIsMarkedBehindAWinThatIsLeftStanding) {
    startWith({{"record0", 8}});
    ASSERT_TRUE(pilot.winLevel());
    // The wait must run out: in sixty seconds behind the win the label may not come up once.
    EXPECT_FALSE(untilShown(wires::RecordLabel::NAME, 60));
}

TEST_F(BallGame, APauseChangesNothingNotEvenTheStreak) {
    startWith({});
    ASSERT_TRUE(pilot.enterRun() && pilot.dunk(2));
    const int streak = ball().getPerfectComboStreak();
    flow().showPause();
    EXPECT_EQ(find("score")->getScale(), 1) << "it has just changed";
    const auto frozen = bodies();
    tap(OPEN_SKY);
    // Twelve seconds are three times what a streak allows between dunks, so it can go on only if
    // the pause stops its clock.
    seconds(12);
    ASSERT_TRUE(tap("pause/playButton"));
    for (; flow().getState() == State::Paused; run().frame()) EXPECT_EQ(bodies(), frozen);
    EXPECT_FALSE(find("pause"));

    EXPECT_TRUE(dropThroughTheNextHoop());
    EXPECT_EQ(ball().getPerfectComboStreak(), streak + 1);

    const int hops = ball().getHopSequence();
    running::model().getDisplay().flash();
    run().frame();
    ASSERT_TRUE(find("flash") && find("praise"));
    // The tap goes to the pause button alone and must not count as a hop too.
    tap(centreOf(find("pauseButton")));
    EXPECT_EQ(ball().getHopSequence(), hops);
    ASSERT_TRUE(tap("homeButton") && untilShown("menu"));
    for (const char* name : {"flash", "praise"}) EXPECT_FALSE(find(name)) << "it would stand still there";
    ASSERT_TRUE(pilot.enterRun() && pilot.dunk(1));
    EXPECT_EQ(flow().getScore(), 1);
}

TEST_F(BallGame, TheFourthAndTenthLevelsBringSkinsAndTheChoiceIsKept) {
    for (const auto& [index, picture] : {std::pair{3, "donutBall.png"}, {9, "lemonBall.png"}}) {
        startWith({{LEVEL_KEY, index}});
        ASSERT_TRUE(pilot.winLevel());
        EXPECT_TRUE(until([] { return bannerText() == "New Skin!"; }, 3));
        ASSERT_TRUE(pilot.enterRun());
        EXPECT_EQ(bannerText(), "New Skin!") << "also for somebody who goes on at once";
        // The index counts from 0 and the banner from 1, and the next level is the one announced:
        // winning index 3, which is level 4, leads to "Level 5".
        EXPECT_TRUE(until([&] { return bannerText() == "Level " + std::to_string(index + 2); }, 3));
        EXPECT_EQ(ball().getSkin()->getSpritePath(), picture);
        EXPECT_EQ(ball().getChildren().size(), 2u) << "the old one has gone";
    }

    const auto isTicked = [this](const char* name) {
        return centreOf(find("checkmark")).distance(centreOf(find(name))) < 25;
    };
    startWith({});
    seconds(1);
    ASSERT_TRUE(tap("ballSelectButton"));
    seconds(1);
    EXPECT_TRUE(isTicked("ball2"));
    // The tap on ball4 is taken but chooses nothing, as that skin is not unlocked yet; the tick
    // stays at ball1.
    ASSERT_TRUE(tap("ball1") && tap("ball4"));
    EXPECT_TRUE(isTicked("ball1"));
    back();
    seconds(1);
    EXPECT_TRUE(tap("playButton")) << "on the first page";

    startWith({});
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_EQ(ball().getSkin()->getSpritePath(), "donutBall.png");
    EXPECT_EQ(running::model().getMaxUnlockedSkinIndex(), 2);
}

TEST_F(BallGame, ALevelIsAnnouncedOnceAndNotAfterItsEnd) {
    startWith({{LEVEL_KEY, 3}});
    ASSERT_TRUE(pilot.winLevel() && pilot.enterRun());
    ASSERT_EQ(bannerText(), "New Skin!") << "the level's own message waits behind it";
    flow().showGameOver();
    // The level's message was still waiting behind the skin's when the run ended, so it must not
    // come up over the result.
    EXPECT_FALSE(until([] { return bannerText() == "Level 5"; }, 4));

    const auto play = [this] { return tap("playButton") && until([] { return flow().getState() == State::Playing; }); };
    ASSERT_TRUE(play());
    seconds(0.5f);
    flow().showPause();
    ASSERT_TRUE(tap("homeButton") && untilShown("menu") && play());
    EXPECT_TRUE(until([] { return bannerText() == "Dunk 5 times"; }, 1.1f));
}

TEST_F(BallGame, AnAdvertisementFollowsEverySeventhLevelButKeepsTwoMinutesAway) {
    startWith({});
    struct Viewer : engine::AdsListener {
        void onAdWillPresent(const std::string& name) override { shown += name == "next_level"; }
        // The listener is a local object and has to be taken out before it is gone, or the service
        // would be left with a pointer to it.
        ~Viewer() override { engine::Ads::get().setListener(nullptr); }
        int shown = 0;
    } viewer;
    engine::Ads::get().setAnswer(engine::Ads::Answer::Everything);
    engine::Ads::get().setListener(&viewer);
    struct Win {
        float wait;
        int level;
        bool advertises;
    };
    // Both conditions are needed. Level 7 comes too soon after the start, 13 has the 120 seconds
    // behind it but is no multiple of 7, 14 has both, and 21 follows too closely on the
    // advertisement of 14.
    for (const Win& win : {Win{0, 7, false}, {120, 13, false}, {0, 14, true}, {0, 21, false}}) {
        SCOPED_TRACE(win.level);
        ASSERT_TRUE(pilot.enterRun());
        seconds(win.wait);
        flow().setLevelIndex(win.level - 1);
        flow().showLevelComplete();
        seconds(3);
        // Reading the count also sets it back to 0, so each win is judged by itself.
        EXPECT_EQ(std::exchange(viewer.shown, 0), win.advertises ? 1 : 0);
    }
}

TEST_F(BallGame, AnEggIsShotAtTheNextRopeAndALiveRecordRopeKills) {
    startWith({{"record0", 1}});
    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    hover(4);
    const Wire* rope = BallPilot::nextWire();
    const Vec2 above = rope->getLinks()[1]->getPosition() + Vec2(20, 100);
    dropOn([&] { return above; });
    wires::Egg* egg = running::model().createEgg();
    egg->setPosition(above);
    egg->placeInSky();
    ASSERT_TRUE(until([&] { return !rope->hasWireLinks(); }, 0.15f));

    hover(1);
    wires::Wire* record = running::model().getLevelSession()->getTopMostWire();
    ASSERT_TRUE(record->isRecordWire());
    record->electrify();
    dropOn([&] { return record->getLinkByRatio(0.3f)->getPosition(); });
    ASSERT_TRUE(until([] { return ball().isElectrocuted(); }, 0.5f));
    // The shock is not the end yet: the run must still go on after 1.3 seconds and be over 0.3
    // later.
    seconds(1.3f);
    EXPECT_EQ(flow().getState(), State::Playing);
    seconds(0.3f);
    EXPECT_EQ(flow().getState(), State::GameOver);
}

TEST_F(BallGame, ImpossibleStoredValuesAreNamedAndLeftAlone) {
    forgive("makes no sense");
    // Values out of range are replaced for play, -4 by the first level and 77 by the plain ball,
    // but the stored level stays as it was.
    startWith({{LEVEL_KEY, -4}, {"currentSkinIndexPersistenceKey", 77}});
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_EQ(bannerText(), "Level 1");
    EXPECT_EQ(ball().getSkin()->getSpritePath(), "ball.png");
    EXPECT_THAT(errors(), ElementsAre(HasSubstr("currentSkinIndex"), HasSubstr(LEVEL_KEY)));
    EXPECT_EQ(engine::KeyValueStore::get().getInt(LEVEL_KEY), -4);
}

TEST_F(BallGame, WithoutAUsableNetOrDisplayItSaysSoOnceAndPlaysOn) {
    forgive("definitions/");
    const std::string view = "view -bounds 2 0 0 100 100\n";
    // The cases go from nothing at all, over a view without contents, to entries that still don't
    // do. Each has to add exactly one line for the display and one for the net, in this order, and
    // leave a dunk possible.
    for (const auto& [net, ui] : std::vector<std::pair<std::string, std::string>>{
             {"", ""},
             {view, view},
             {view + "wayPoints -name web -points 2 5 5 5 50\n",
              view + "image -name finger -rect 2 0 0 9 9 -zOrder 1\n"},
         }) {
        provide("definitions/net/level.txt", net);
        provide("definitions/ui/level.txt", ui);
        const std::size_t before = errors().size();
        startWith({});
        ASSERT_TRUE(pilot.enterRun() && pilot.dunk(1));
        const auto lines = errors();
        // Only the lines added in this case are compared, as errors() still holds those of the
        // earlier ones.
        EXPECT_THAT(std::vector(lines.begin() + std::ptrdiff_t(before), lines.end()),
                    ElementsAre(HasSubstr("/ui"), HasSubstr("/net")));
    }
}

TEST_F(BallGame, TheScreensAndWorldsThatOnlyAScriptOpensLeadBackIntoPlay) {
    startWith({});
    ASSERT_TRUE(call("options"));
    for (int page = 0; page < 4; ++page) {
        seconds(1.2f);
        drag({280, 30}, {40, 30});
    }
    seconds(1.5f);
    const Vec2 slider = centreOf(find("frequency"));
    drag(slider + Vec2(78, 0), slider);
    EXPECT_EQ(textOf("band"), "Sometimes") << "also without challenges";

    ASSERT_TRUE(call("world", "1") && call("level", "31") && call("challenge-layer"));
    ASSERT_TRUE(untilShown("rain"));
    seconds(1);
    ASSERT_TRUE(pilot.dunk(1));

    ASSERT_TRUE(call("world", "2") && call("new-skin") && tap("donutBall"));
    seconds(1);
    tap(OPEN_SKY);
    hover(20);
    EXPECT_EQ(running::model().getLevelSession()->getLevelType(), wires::LevelType::NightOwls);
    EXPECT_TRUE(dropThroughTheNextHoop());

    ASSERT_TRUE(call("sign") && untilShown("nameEntry"));
    run().type("Kim");
    // The tap beside the entry is what ends the typing and brings the thanks.
    tap(OPEN_SKY);
    EXPECT_EQ(bannerText(), "Thank you Kim!");
}

}  // namespace

}  // namespace lumotrine
