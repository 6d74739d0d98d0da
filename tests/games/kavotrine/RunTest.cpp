/*
 * Plays real runs through the WireGame fixture and judges them by the nodes, texts, score and
 * states they leave behind. A test starts the game, the pilot enters the run and flies to a score,
 * and taps or dropOn then bring about the moment in question. game(), flow() and nextWire() ask
 * the running session afresh at each call, so they need a started session, and nextWire() may name
 * another wire after a touch. Where the bird must not reach anything by itself, pauseGravityFor
 * holds it for longer than the test then waits.
 */
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/VisibleRect.h"
#include "tests/games/kavotrine/WireGame.h"
#include "wires/model/Display.h"
#include "wires/model/path/RecordLabel.h"

#include <box2d/box2d.h>
#include <gmock/gmock.h>

namespace kavotrine {
namespace {

using engine::Vec2;
using testing::HasSubstr;
using wires::LevelType;

constexpr Vec2 OPEN_SKY(160, 100);

// Lets the bird fall on that place from just above.
void dropOn(const Vec2& place) {
    // The body starts 17 units above the place, so a wire at height 200 is approached from 217.
    // The velocity is then overwritten, so the fall begins the same whatever the bird was doing.
    game().getPlayer()->setBodyPosition(place + Vec2(0, 17));
    game().getPlayer()->getBody()->SetLinearVelocity({0, -8});
}

// Halves the sum of the two link indices in whole numbers: a gap from 6 to 9 gives link 7. The
// wire is looked up at each call, so this follows the corridor downwards.
wires::WireLink* middleOfTheGap() {
    const auto gap = nextWire().getGapLinkIndex();
    return nextWire().getLinks()[(gap.min + gap.max) / 2];
}

TEST_F(WireGame, TheBirdBeginsWithAHop) {
    ASSERT_TRUE(start() && until([] { return KVTGameplaySession::getInstance() != nullptr; }));
    run().frames(3);
    EXPECT_EQ(game().getPlayer()->getHopSequence(), 1);
}

TEST_F(WireGame, ABeginnerIsTaughtCaughtAndPraised) {
    startWith({});
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_THAT(bannerText(), HasSubstr("drop\nbetween"));
    EXPECT_EQ(textOf("sign/label"), "Tap anywhere to flap");

    tap(OPEN_SKY);
    EXPECT_FALSE(game().isWaitingInBubble());
    // One flap leaves the bubble, and without a second the bird must be back in one within three
    // seconds. The height it has then must hold to within 3 units for another three.
    ASSERT_TRUE(until([] { return game().isWaitingInBubble(); }, 3)) << "without taps it falls too fast";
    const float height = game().getPlayer()->getPositionY();
    seconds(3);
    EXPECT_NEAR(game().getPlayer()->getPositionY(), height, 3);

    ASSERT_TRUE(pilot.flyTo(3));
    EXPECT_THAT(bannerText(), HasSubstr("Great"));
    ASSERT_TRUE(pilot.crash());
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_EQ(bannerText(), "");
    EXPECT_EQ(textOf("sign/label"), "TAP");
}

TEST_F(WireGame, AWireSagsAndPartsOnceAndItsSleepersFlyOff) {
    startWith({{"record0", 50}});
    ASSERT_TRUE(pilot.enterRun());
    seconds(2);
    const auto links = nextWire().getLinks();
    const auto sleepers = nextWire().getBirds();
    EXPECT_LT(links[links.size() / 2]->getPositionY(), links.front()->getPositionY() - 20);
    ASSERT_GE(sleepers.size(), 3u);

    ASSERT_TRUE(pilot.flyTo(1));
    run().frames(5);
    EXPECT_EQ(textOf("score"), "1");
    for (const auto& sleeper : sleepers) EXPECT_EQ(sleeper->getState(), wires::WireBird::WireBirdState::Moving);
    // Five seconds of hold outlast the four that are waited, so the bird can't come to another
    // wire and the score must still be 1.
    game().getPlayer()->pauseGravityFor(5);
    seconds(4);
    for (const auto& sleeper : sleepers) EXPECT_FALSE(sleeper->hasParent());
    EXPECT_EQ(textOf("score"), "1");
}

TEST_F(WireGame, TouchingASleeperAngersItsWireAndEndsTheRun) {
    startWith({{"record0", 50}});
    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    const auto sleepers = nextWire().getBirds();
    // The bird is first put 167 units above the sleeper, 150 here and 17 in dropOn, and held while
    // the view follows. Only the second drop, from 41 units above, brings the touch.
    dropOn(sleepers[1]->getPosition() + Vec2(0, 150));
    run().frames(3);
    game().getPlayer()->pauseGravityFor(0.5f);
    seconds(0.5f);  // until the camera is there
    dropOn(sleepers[1]->getPosition() + Vec2(0, 24));
    ASSERT_TRUE(until([] { return flow().getState() == State::GameOver; }, 0.2f));
    for (const auto& sleeper : sleepers) EXPECT_EQ(sleeper->getState(), wires::WireBird::WireBirdState::Angry);
    seconds(0.45f);
    EXPECT_TRUE(find("player/dizzy"));
    seconds(20);
    EXPECT_EQ(flow().getScore(), 0) << "what the bird breaks behind the screen doesn't count";
    EXPECT_TRUE(game().getPlayer()->wasOnScreen());
}

TEST_F(WireGame, OnATallPhoneTheSkyReachesUnderTheNotchAndTheWallsShow) {
    settings.width = 540;
    settings.height = 1170;
    settings.safeTop = 55;
    settings.safeBottom = 30;
    startWith({{"record0", 50}});
    call("world", "2");
    ASSERT_TRUE(pilot.enterRun());
    const float wall = game().getPlayer()->getParent()->convertToWorldSpace({130, 0}).x;
    EXPECT_LT(wall, muvex::VisibleRect::right().x);
    const engine::Image picture = run().picture();
    for (const int y : {0, picture.height - 1}) {
        // Four bytes make a pixel, red first, and this is the middle one of the row: in a picture
        // 540 wide, row 0 gives 4 * 270 = 1080 and row 1 gives 4 * 810 = 3240.
        const std::size_t red = 4 * static_cast<std::size_t>(y * picture.width + picture.width / 2);
        EXPECT_LT(picture.pixels[red], 128) << "the night is dark in row " << y;
    }
}

TEST_F(WireGame, TheEndOfARunTellsTheScoreAndEquallingTheRecordCounts) {
    startWith({});
    ASSERT_TRUE(endARunAt(0));
    EXPECT_EQ(textOf("finalScore"), "0");
    EXPECT_NE(textOf("hint"), "");
    EXPECT_FALSE(find("newrecord"));

    // The first 7 beats what is stored, the second only equals it and still gets the ribbon, and
    // the 3 gets none and leaves the best at 7.
    for (const auto& [score, ribbon] : {std::pair{7, true}, {7, true}, {3, false}}) {
        ASSERT_TRUE(endARunAt(score));
        EXPECT_EQ(find("newrecord") != nullptr, ribbon) << score;
        EXPECT_EQ(textOf("best"), "Best here: 7");
        EXPECT_FALSE(find("sendChallenge")) << "there is no server";
    }
    ASSERT_TRUE(tap("menuButton"));
    ASSERT_TRUE(untilShown("menu"));
    EXPECT_FALSE(find("gameOver"));
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_EQ(textOf("score"), "0");
}

TEST_F(WireGame, TheRecordWireIsAPointAlsoWhenItIsHitAtItsLabel) {
    startWith({{"record0", 3}});
    ASSERT_TRUE(pilot.enterRun());
    ASSERT_TRUE(pilot.flyTo(3));
    ASSERT_TRUE(nextWire().isRecordWire());
    EXPECT_TRUE(nextWire().getBirds().empty());
    ASSERT_TRUE(find(wires::RecordLabel::NAME));

    // Breaking the link at half the wire's length does what a hit there would do, without steering
    // the bird to it. The point counts and takes the score from 3 to 4.
    nextWire().getLinkByRatio(0.5f)->setToDestroy();
    seconds(0.6f);
    EXPECT_EQ(flow().getScore(), 4);
    EXPECT_FALSE(find(wires::RecordLabel::NAME));
}

TEST_F(WireGame, NoRecordIsMarkedBehindAResultThatIsLeftStanding) {
    settings.seed = 2;
    for (const int record : {3, 4}) {  // its wire is the next to be strung, and one that comes later
        startWith({{"record0", record}});
        ASSERT_TRUE(endARunAt(1));
        EXPECT_FALSE(untilShown(wires::RecordLabel::NAME, 30)) << record;
    }
}

TEST_F(WireGame, OneSeedGivesOneCorridor) {
    startWith({{"record0", 50}});
    ASSERT_TRUE(pilot.enterRun());
    const auto corridor = [](int seed) {
        game().removeWires();
        game().createPathSession(LevelType::SunnySky, seed);
        return bodies();
    };
    // The second corridor for seed 5 comes after one for seed 6 and must still equal the first, so
    // nothing of the one between may linger.
    const auto first = corridor(5);
    EXPECT_NE(corridor(6), first);
    EXPECT_EQ(corridor(5), first);
}

TEST_F(WireGame, APauseChangesNothing) {
    // Plays the same two points from the same stored values, with or without a pause, and hands
    // back the bodies 20 frames later. It returns a value, so the ASSERT macros, which leave a
    // function with an empty return, can't be used inside.
    const auto playFor = [this](bool withPause) {
        startWith({{"record0", 50}, {"record2", 50}});
        call("world", "2");
        EXPECT_TRUE(pilot.enterRun() && pilot.flyTo(2));
        if (withPause) {
            flow().showPause();
            const auto frozen = bodies();
            seconds(0.5f);
            EXPECT_GT(find("pause")->getOpacity(), 100);
            tap(OPEN_SKY);
            seconds(8);
            EXPECT_TRUE(tap("pause/playButton"));
            // The tap on the play button does not have to end the pause at once. Until the state
            // changes, each frame must find the bodies just as they were when the pause began.
            for (; flow().getState() == State::Paused; run().frame()) EXPECT_EQ(bodies(), frozen);
            EXPECT_FALSE(find("pause"));
        }
        run().frames(20);
        return bodies();
    };
    const auto unbroken = playFor(false);
    EXPECT_EQ(playFor(true), unbroken);
}

TEST_F(WireGame, ThePauseSendsTheLessonAwayAndLeadsToTheMenuAndAFreshRun) {
    startWith({});
    ASSERT_TRUE(pilot.enterRun());
    ASSERT_TRUE(pilot.flyTo(1));
    tap(centreOf(find("pauseButton")));
    seconds(0.5f);
    EXPECT_FALSE(find("notification"));
    ASSERT_TRUE(tap("menuButton"));
    ASSERT_TRUE(untilShown("menu"));
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_EQ(flow().getScore(), 0);
    EXPECT_TRUE(find("notification"));
    EXPECT_TRUE(pilot.flyTo(2));
}

TEST_F(WireGame, AMenuAfterAPauseShowsNothingThatOnlyTheRunCouldEnd) {
    startWith({{"record0", 50}});
    call("world", "1");
    const auto goHome = [this] {
        flow().showPause();
        ASSERT_TRUE(tap("menuButton") && untilShown("menu"));
    };
    ASSERT_TRUE(pilot.enterRun() && find("sign") && find("bubble"));
    goHome();
    // Left from inside the bubble, the run takes the bird away with it; left after the first flap,
    // as in the next two rounds, it keeps the bird.
    for (const char* name : {"sign", "bubble", "player"}) EXPECT_FALSE(find(name)) << name;

    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    ASSERT_TRUE(find("sign")) << "still folding";
    goHome();
    EXPECT_FALSE(find("sign"));
    EXPECT_TRUE(find("player"));

    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    game().getPlayer()->pauseGravityFor(30);
    ASSERT_TRUE(untilShown("lightning", 17) && find(wires::LevelSession::THUNDER_NAME));
    goHome();
    EXPECT_FALSE(find("lightning"));
    EXPECT_FALSE(find(wires::LevelSession::THUNDER_NAME));
    EXPECT_TRUE(find("player"));
}

TEST_F(WireGame, ABannerThatIsJustLeavingDoesNotLieOnThePause) {
    startWith({});
    ASSERT_TRUE(pilot.enterRun() && pilot.flyTo(3));
    run().frames(4);
    flow().showPause();
    seconds(0.5f);
    EXPECT_FALSE(find("notification"));
}

TEST_F(WireGame, ABannerWaitsOutAPauseUnseen) {
    startWith({{"record0", 50}});
    ASSERT_TRUE(pilot.enterRun());
    // The banner is up for a second before the pause and again a second after it, and two seconds
    // later it is gone. The five seconds of pause don't count towards its time.
    wires::display().showChallengeBanner("Well flown", 0xFDD001);
    seconds(1);
    tap(centreOf(find("pauseButton")));
    seconds(5);
    EXPECT_FALSE(find("notification"));
    ASSERT_TRUE(tap("playButton"));
    seconds(1);
    EXPECT_TRUE(find("notification"));
    seconds(2);
    EXPECT_FALSE(find("notification"));
}

TEST_F(WireGame, AFlapThatComesTooLateDoesNotSkipTheResult) {
    startWith({});
    ASSERT_TRUE(pilot.enterRun());
    flow().showGameOver();
    // These taps fall about 0.15 to 0.75 seconds after the result appears and must all be ignored.
    // The one after another half second starts a new run.
    for (int flap = 0; flap < 5; ++flap) {
        seconds(0.15f);
        tap(Vec2(160, 240));
    }
    seconds(0.5f);
    ASSERT_EQ(flow().getState(), State::GameOver);
    tap(Vec2(160, 240));
    seconds(0.5f);
    EXPECT_EQ(flow().getState(), State::Playing);
}

TEST_F(WireGame, AnEggFallsAheadAndPartsTheNextWire) {
    startWith({{"record0", 50}});
    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    // The egg will hang 130 units above the wire's first link. The bird first waits 130 + 60 + 17
    // = 207 above that link, and is later dropped from 28 above the egg to set it off.
    const Vec2 aboveTheWire(0, nextWire().getLinks().front()->getPositionY() + 130);
    dropOn(aboveTheWire + Vec2(0, 60));
    run().frames(2);
    game().getPlayer()->pauseGravityFor(1);
    seconds(1);
    wires::Egg* egg = game().createEgg();
    egg->setPosition(aboveTheWire);
    egg->placeInSky();
    dropOn(aboveTheWire + Vec2(0, 11));
    ASSERT_TRUE(until([egg] { return egg->getState() == wires::Egg::State::Falling; }, 0.2f));
    // The bird hangs still for longer than the 2.5 seconds that follow, so the one point must come
    // from the egg.
    game().getPlayer()->pauseGravityFor(3);
    seconds(2.5f);
    EXPECT_EQ(flow().getScore(), 1);
    EXPECT_FALSE(egg->isActiveInScene());
}

TEST_F(WireGame, AWirePartsAlsoWhenItIsTheLastTouchedOneStrungAgain) {
    startWith({{"record0", 50}});
    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    game().setEggsEnabled(false);
    // The address is what counts: wires are used again, and the test needs the very object that
    // the bird touched last to come round as the next one.
    const wires::Wire* touched = &nextWire();
    const auto isNext = [touched] { return game().getLevelSession()->getTopMostWire() == touched; };
    const auto fallToTheNextWire = [this] {
        dropOn(middleOfTheGap()->getPosition() + Vec2(0, 60));
        run().frames(2);
        game().getPlayer()->pauseGravityFor(0.8f);
        seconds(0.8f);  // until the camera is there
    };
    // Tells whether the touch made another wire the next one. That means something only while the
    // touched wire is the next, hence the check of isNext() before the second call.
    const auto touchTheNextWire = [&] {
        fallToTheNextWire();
        dropOn(middleOfTheGap()->getPosition());
        return until([&] { return !isNext(); }, 0.5f);
    };
    ASSERT_TRUE(touchTheNextWire());
    // Up to twelve wires are parted without a touch by the bird, so the last touched one stays the
    // same until it is strung again.
    for (int egg = 0; egg < 12 && !isNext(); ++egg) {
        fallToTheNextWire();
        middleOfTheGap()->setToDestroy();  // as an egg does
        run().frames(2);
    }
    ASSERT_TRUE(isNext());
    EXPECT_TRUE(touchTheNextWire());
}

TEST_F(WireGame, ThirteenPointsOpenTheCityWhoseLightningKills) {
    startWith({});
    ASSERT_TRUE(pilot.playRun(13));
    EXPECT_TRUE(game().getRecords().isLevelTypeAvailable(LevelType::RainyCity));
    call("world", "1");
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_EQ(textOf("sign/label"), "A new world is open!");
    EXPECT_TRUE(find("rain"));

    tap(OPEN_SKY);
    game().getPlayer()->pauseGravityFor(30);
    ASSERT_TRUE(until([] { return middleOfTheGap()->isElectrified(); }, 17));
    game().getPlayer()->pauseGravityFor(0);
    dropOn(middleOfTheGap()->getPosition());
    ASSERT_TRUE(until([] { return game().getPlayer()->isElectrocuted(); }, 0.2f));
    // The shock leaves the run going for at least 1.2 seconds, and the result has to come within
    // 0.6 after that.
    seconds(1.2f);
    EXPECT_EQ(flow().getState(), State::Playing);
    ASSERT_TRUE(untilShown("gameOver", 0.6f));

    call("world", "0");
    ASSERT_TRUE(pilot.enterRun());
    EXPECT_FALSE(find("rain"));
    EXPECT_EQ(game().getPlayer()->getChildren().front()->getOpacity(), 255);
}

TEST_F(WireGame, BehindTheScreensTheBirdIsWholeAndSafeFromTheStorm) {
    startWith({{"record0", 50}});
    call("world", "1");
    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    game().getPlayer()->electrocute();
    ASSERT_TRUE(untilShown("gameOver", 2) && tap("menuButton") && untilShown("menu"));
    const engine::Node* figure = game().getPlayer()->getChildren().front();
    // Watches the figure for forty seconds; a single moment of less than full opacity would end
    // the wait with true and fail the test.
    EXPECT_FALSE(until([&] { return figure->getOpacity() < 255; }, 40));
}

TEST_F(WireGame, AtNightAnOwlWakesAndCrossesTheGap) {
    startWith({{"record0", 50}});
    call("world", "2");
    ASSERT_TRUE(pilot.enterRun());
    tap(OPEN_SKY);
    game().getPlayer()->pauseGravityFor(100);
    const auto owls = nextWire().getBirds();
    const auto anyIs = [&](wires::WireBird::WireBirdState state) {
        return std::ranges::any_of(owls, [state](const auto& owl) { return owl->getState() == state; });
    };
    const auto before = nextWire().getGapLinkIndex();
    ASSERT_TRUE(until([&] { return anyIs(wires::WireBird::WireBirdState::Angry); }, 40));
    seconds(1.2f);
    EXPECT_TRUE(anyIs(wires::WireBird::WireBirdState::Moving));
    const auto after = nextWire().getGapLinkIndex();
    EXPECT_NE(after.min, before.min);
    // The gap may lose one link at the most: if it went from 6 to 9 before, 10 to 12 would still
    // do and 10 to 11 would not.
    EXPECT_GE(after.max - after.min, before.max - before.min - 1) << "there is still a way through";
}

TEST_F(WireGame, TheEasierWayWidensTheGapsUntilTheFourthPoint) {
    startWith({{"record0", 50}});
    ASSERT_TRUE(call("tutorial"));
    ASSERT_TRUE(pilot.enterRun());
    ASSERT_TRUE(find("initInfoPopup"));
    EXPECT_LE(find("initInfoPopup/label")->getContentSize().width, 170) << "the words stay in their bubble";
    EXPECT_EQ(wires::Wire::wireEmptyGap, 4);
    // Gives the four points at once instead of flying them, then leaves three seconds for the
    // bubble to go.
    flow().incrementScore(4);
    seconds(3);
    EXPECT_FALSE(find("initInfoPopup"));
    EXPECT_EQ(wires::Wire::wireEmptyGap, 2);
    EXPECT_EQ(engine::KeyValueStore::get().getInt("kavotrineprecord877721312asdfasdf"), 1);
}

TEST_F(WireGame, TheFurtherPagesChooseWorldsAndHowOftenChallengersCome) {
    settings.language = "fr";
    startWith({{"highestUnlockedLevelType", 1}});
    ASSERT_TRUE(call("intro"));
    const auto turnPage = [this] {
        seconds(1);
        drag({280, 30}, {40, 30}, 40);
        seconds(1.5f);
    };
    turnPage();
    ASSERT_TRUE(tap("sunny-skies") && tap("night-owls"));
    seconds(0.1f);
    EXPECT_THAT(game().getRecords().getAvailableLevelTypes(), testing::ElementsAre(LevelType::RainyCity));

    turnPage();
    EXPECT_FALSE(find("more")) << "there is no page to open";
    const Vec2 slider = centreOf(find("frequency"));
    // Dragging from 78 units right of the middle back to the middle sets half of the range, and
    // the word for that band is read in French.
    drag(slider + Vec2(78, 0), slider);
    EXPECT_NEAR(game().getChallengeManager()->getChallengeFrequency(), 0.5f, 0.02f);
    EXPECT_EQ(textOf("band"), "Parfois");

    ASSERT_TRUE(tap("helpButton") && untilShown("help"));
    ASSERT_TRUE(tap("soundOnButton"));
    seconds(0.5f);
    EXPECT_FALSE(find("help"));
    EXPECT_FALSE(muvex::audiohelper::issfxmuted()) << "that tap only closed the help";
    ASSERT_TRUE(tap("soundOnButton"));
    EXPECT_TRUE(muvex::audiohelper::issfxmuted());
}

}  // namespace
}  // namespace kavotrine
