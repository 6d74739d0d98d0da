/*
 * Leads a player through the menu, its panels, the pause and the result, with the touches that are
 * easily got wrong: quick double taps, two fingers at once, and taps on things that are covered or
 * still moving. Screens adds the gestures and measurements for this to IslandRace, working in
 * screen coordinates so that scaled parents are taken into account. A change of race is recognised
 * by the racer's id, and the absence of a race by a missing racer. Waits between the steps matter,
 * because panels take a moment to come and go.
 */
#include "dreskel/model/career/Career.h"
#include "dreskel/model/players/AnimalDef.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "dreskel/view/DRKGameplayView.h"
#include "engine/scene/ParticleEmitter.h"
#include "engine/ui/CheckBox.h"
#include "muvex/utils/VisibleRect.h"
#include "tests/games/dreskel/IslandRace.h"

#include <set>

namespace dreskel {

namespace {

using engine::Vec2;
using muvex::VisibleRect;

class Screens : public IslandRace {
protected:
    // Taps at half the width but only a sixth of the height of the node, not at its centre, and
    // then gives the panel a second to come in.
    void pause() {
        const engine::Node* button = find("pause");
        tap(button->convertToWorldSpace(Vec2(button->getContentSize()) * Vec2(0.5f, 1.0f / 6)));
        seconds(1);
    }
    // One unit inside the lower left corner of the visible area lies beside the panels, and a tap
    // there closes them.
    void tapBeside() {
        tap(VisibleRect::leftBottom() + Vec2(1, 1));
        seconds(0.5f);
    }
    float widthOf(const std::string& name) {  // on the screen
        const engine::Node* node = find(name);
        if (!node) return 0;
        // Measures between two converted points, so the scale of the node and of everything above
        // it is included. A missing node has width 0.
        return node->convertToWorldSpace({node->getContentSize().width, 0}).distance(node->convertToWorldSpace({}));
    }
    bool isWhollyInView(const std::string& name) {
        const engine::Node* node = find(name);
        // The view is widened by 0.1 on each side to forgive rounding, which is why the size grows
        // by 0.2. Both opposite corners of the node have to lie in it, and a missing node does not
        // count as in view.
        const engine::Rect view(VisibleRect::leftBottom() - Vec2(0.1f, 0.1f),
                                VisibleRect::getVisibleRect().size + engine::Size(0.2f, 0.2f));
        return node && view.containsPoint(node->convertToWorldSpace({})) &&
               view.containsPoint(node->convertToWorldSpace(Vec2(node->getContentSize())));
    }
};

TEST_F(Screens, PauseHoldsTheRaceUntilItIsClosedAndLeadsToANewRaceOrHome) {
    beginRace();
    seconds(2);
    pause();
    // The last racer is a rival, which moves without being touched; standing still for a second
    // therefore shows that the race is held.
    const Vec2 held = field()->getPlayers().back()->getPosition();
    seconds(1);
    EXPECT_EQ(field()->getPlayers().back()->getPosition(), held);
    EXPECT_FALSE(racer()->propel);
    tapBeside();
    EXPECT_FALSE(find("column"));
    EXPECT_NE(field()->getPlayers().back()->getPosition(), held);

    // The restart makes new racers, so a different id proves that a new race has begun and the old
    // one was not just resumed.
    const int firstRacer = racer()->getId();
    pause();
    ASSERT_TRUE(tap("restart"));
    awaitWipe();
    EXPECT_NE(racer()->getId(), firstRacer);
    EXPECT_FALSE(controller()->isGamePaused());
    EXPECT_EQ(countOf("coin"), 1);
    seconds(0.5f);

    pause();
    ASSERT_TRUE(tap("home"));
    awaitWipe();
    EXPECT_TRUE(find("menu"));
    EXPECT_FALSE(racer());
}

TEST_F(Screens, ASecondTapOnPauseFindsNothing) {
    beginRace();
    const int first = racer()->getId();
    // The place is worked out before the first tap, because the later taps have to land there
    // whatever covers the button by then.
    const Vec2 button =
        find("pause")->convertToWorldSpace(Vec2(find("pause")->getContentSize()) * Vec2(0.5f, 1.0f / 6));
    for (int taps = 0; taps < 3; ++taps) {
        tap(button);
        run().frames(10);
    }
    seconds(2);
    EXPECT_TRUE(find("column"));
    EXPECT_EQ(racer()->getId(), first);
}

TEST_F(Screens, TwoFingersOnTwoButtonsMakeOneWipe) {
    beginRace();
    pause();
    // Both fingers go down before a frame runs and come up together, so both buttons are touched
    // in the same moment, yet a single transition may result.
    run().press(centreOf(find("restart")), 0);
    run().press(centreOf(find("home")), 1);
    run().frame();
    run().release(0);
    run().release(1);
    run().frame();
    EXPECT_EQ(countOf("transition"), 1);
    awaitWipe();
}

TEST_F(Screens, OfTwoFingersOnTheMenuTheFirstOneLeads) {
    const auto touchBoth = [this](const char* first, const char* second) {
        run().press(centreOf(find(first)), 0);
        run().press(centreOf(find(second)), 1);
        run().frame();
        run().release(0);
        run().release(1);
        seconds(0.6f);
    };
    // The finger that goes down first decides: the stages open and the animals don't, although
    // both were pressed and released.
    touchBoth("menu/play", "menu/animals");
    EXPECT_TRUE(find("stages"));
    EXPECT_FALSE(find("mobile"));
    back();
    seconds(0.5f);

    touchBoth("menu/fb", "menu/animals");
    awaitWipe();
    EXPECT_TRUE(find("laps"));
    EXPECT_FALSE(find("mobile"));
}

TEST_F(Screens, TheResultLeadsIntoOneNextRaceWhetherTappedOrLeftAlone) {
    // The values stand for an early tap, a late one and none at all; with 0 the result has to lead
    // on by itself within the six seconds allowed below.
    for (const float tapAfter : {0.1f, 4.85f, 0.0f}) {
        SCOPED_TRACE(tapAfter);
        ASSERT_TRUE(start());
        beginRace();
        const int firstRacer = racer()->getId();
        ASSERT_TRUE(call("gameOver"));
        // Asking for the result a second time must not stack another one on top.
        ASSERT_TRUE(call("gameOver"));
        EXPECT_EQ(countOf("gameOver"), 1);
        seconds(tapAfter);
        if (tapAfter > 0) tap(centreOf(find("button_play")));

        ASSERT_TRUE(until([&] { return racer() && racer()->getId() != firstRacer; }, 6));
        const int nextRacer = racer()->getId();
        // Two more seconds give a second start, from the tap and the waiting time both taking
        // effect, the chance to show itself as yet another id.
        seconds(2);
        EXPECT_EQ(racer()->getId(), nextRacer);
        EXPECT_TRUE(find("coin"));
    }
}

TEST_F(Screens, TheResultComesASecondAfterTheLineAndItsCrossLeadsToTheMenu) {
    beginRace();
    // One lap is enough, so the player gets home within the time given.
    level()->setTotalLapCount(1);
    run().press({240, 160});
    ASSERT_TRUE(until([] { return level()->isPlayerHome(); }, 40));
    seconds(0.5f);
    EXPECT_FALSE(find("gameOver")) << "one sees the line first";
    run().release();
    ASSERT_TRUE(untilShown("gameOver", 1));
    ASSERT_TRUE(tap("button_selection"));
    EXPECT_TRUE(untilShown("menu"));
    EXPECT_FALSE(racer());
    ASSERT_TRUE(tap("menu/play"));
    ASSERT_TRUE(tap("Stage one/details"));
    EXPECT_TRUE(untilShown("stageDetails"));
    // Everything up to the first line break is cut off, so only the counts are compared.
    EXPECT_EQ(career::describe(0).substr(career::describe(0).find('\n')),
              "\nlaps made: 1\ntimes played: 1\ntimes won: 0\ntimes top three: 0");
}

TEST_F(Screens, AStageShowsItsDetailsAndOnlyATapOnItStartsTheRace) {
    const Vec2 play = centreOf(find("menu/play"));
    for (int quickTaps = 0; quickTaps < 2; ++quickTaps) tap(play);
    EXPECT_EQ(countOf("stages"), 1);

    ASSERT_TRUE(tap("Stage three/details"));
    seconds(1.1f);
    EXPECT_EQ(find("Stage four")->getPosition(), find("Stage one")->getPosition());
    ASSERT_TRUE(tap("Medium"));
    // The tap goes 50 to the right of the box and must still tick it. Medium stays ticked beside
    // it, so the lengths don't exclude one another, and the race later takes the shorter.
    tap(centreOf(find("Longest")) + Vec2(50, 0));  // its word
    run().frame();
    for (const auto& [length, ticked] : {std::pair("Short", false), {"Medium", true}, {"Longest", true}})
        EXPECT_EQ(dynamic_cast<engine::CheckBox*>(find(length))->isSelected(), ticked) << length;
    const Vec2 down = centreOf(find("down"));
    for (int quickTaps = 0; quickTaps < 2; ++quickTaps) {
        tap(down);
        // Ten frames are shorter than the panel needs to close, so the second tap falls into the
        // movement.
        run().frames(10);
    }
    seconds(0.6f);
    EXPECT_FALSE(find("stageDetails")) << "stage one's have opened under the second tap";
    EXPECT_EQ(find("Stage three")->getOpacity(), 76);
    EXPECT_FALSE(racer());

    ASSERT_TRUE(tap("Stage four"));
    awaitWipe();
    EXPECT_TRUE(racer());
    EXPECT_EQ(textOf("laps"), "1/5") << "of two lengths the shorter one counts";
    EXPECT_FALSE(find("menu") || find("stages"));
}

TEST_F(Screens, TheMobileTurnsThroughAllAnimalsAndTheMiddleOneRaces) {
    // Kept while the button is in plain view; the same spot is tapped later when the animals hang
    // over it.
    const Vec2 play = centreOf(find("menu/play"));
    ASSERT_TRUE(tap("menu/animals"));
    seconds(0.6f);
    tap(play);
    EXPECT_FALSE(find("stages")) << "the menu lies under it";
    tapBeside();
    EXPECT_EQ(career::getAnimal(), AnimalDef::SHEEP) << "a look at them chooses none";
    // A tap 60 to the left of the bull leaves the sheep chosen as before; a tap on the bull itself
    // makes it animal 0.
    for (const auto& [beside, animal] : {std::pair(60.0f, AnimalDef::SHEEP), {0.0f, 0}}) {
        ASSERT_TRUE(tap("menu/animals"));
        seconds(0.6f);
        tap(centreOf(find("bull")) - Vec2(beside, 0));
        run().frame();
        tapBeside();
        EXPECT_EQ(career::getAnimal(), animal);
    }
    ASSERT_TRUE(tap("menu/animals"));
    seconds(0.6f);

    std::set<std::string> seen;
    // At most five animals hang at once, so their names are gathered over many swipes. The loop
    // ends when 24 are seen, and after 40 swipes at the latest.
    for (int swipe = 0; swipe < 40 && seen.size() < 24; ++swipe) {
        int hanging = 0;
        for (const AnimalDef& animal : AnimalDef::definitions) {
            if (!find(animal.name)) continue;
            seen.insert(animal.name);
            ++hanging;
        }
        EXPECT_LE(hanging, 5);
        drag({300, 200}, {200, 200}, 30);
    }
    EXPECT_EQ(seen.size(), 24u);
    for (int swipe = 0; swipe < 6; ++swipe) drag({360, 200}, {120, 200}, 12);
    seconds(4);
    EXPECT_TRUE(find("turkey")) << "it comes back from beyond the last one";

    tapBeside();
    EXPECT_FALSE(find("mobile"));
    // Closing takes over the animal the swipes ended on: 23, the last of 24 counted from 0.
    EXPECT_EQ(career::getAnimal(), 23);
    ASSERT_TRUE(start());
    beginRace();
    EXPECT_NE(racer()->getTexture(), field()->getPlayers().back()->getTexture());
}

TEST_F(Screens, ALevelIsUnlockedByOneTapAndPlayedByTheNextButNotByScrolling) {
    ASSERT_TRUE(call("levels"));
    seconds(1.1f);
    EXPECT_EQ(countOf("lock"), 50);
    // The tile and the box each lose their lock to one tap, which takes the 50 down to 48.
    ASSERT_TRUE(tap("row1/tile"));
    ASSERT_TRUE(tap("row1/box"));
    EXPECT_EQ(countOf("lock"), 48);

    const Vec2 box = centreOf(find("row1/box"));
    // This drag begins on an unlocked box. Were it taken for a tap, the race would replace the
    // list and the next tap would find no box.
    drag(box, box + Vec2(0, 40), 30);
    seconds(2);
    ASSERT_TRUE(tap("row1/box"));
    EXPECT_TRUE(untilShown("laps", 2));
}

TEST_F(Screens, TheLapsSwellAwayFromTheEdgeOfTheScreen) {
    beginRace();
    const Vec2 place = centreOf(find("laps"));
    session()->getScene()->setCurrentLapNumber(9);
    // Looks at each frame of the swelling, since the label could leave the view for a moment and
    // be back at the end.
    for (int frame = 0; frame < 60; ++frame) {
        run().frame();
        ASSERT_TRUE(isWhollyInView("laps"));
    }
    EXPECT_LT(centreOf(find("laps")).distance(place), 0.1f);
}

TEST_F(Screens, PanelsLieInsideTheSafeAreaOfEveryScreen) {
    const struct {
        int width, height;
        float top, bottom;
    } shapes[] = {{960, 640, 0, 0}, {1170, 540, 55, 30}, {1024, 768, 0, 0}};
    for (const auto& shape : shapes) {
        SCOPED_TRACE(shape.width);
        // The settings are read when the game starts, so they have to be in place before start.
        // The widths expected below are the same for all three shapes.
        settings.width = shape.width;
        settings.height = shape.height;
        settings.safeTop = shape.top;
        settings.safeBottom = shape.bottom;
        ASSERT_TRUE(start());
        EXPECT_TRUE(isWhollyInView("animals") && isWhollyInView("settings"));
        EXPECT_NEAR(widthOf("menu/play"), 80, 0.1f);
        EXPECT_NEAR(widthOf("menu/animals"), 45, 0.1f);
        for (const auto& [button, shown] :
             {std::pair{"play", "stages"}, {"settings", "credits"}, {"animals", "bull"}}) {
            ASSERT_TRUE(tap(std::string("menu/") + button));
            seconds(0.6f);
            EXPECT_TRUE(isWhollyInView(shown)) << shown;
            tapBeside();
            EXPECT_FALSE(find(shown));
        }
        beginRace();
        pause();
        EXPECT_TRUE(isWhollyInView("column"));
        EXPECT_NEAR(widthOf("column/home"), 40, 0.1f);
    }
}

TEST_F(Screens, TheSkyDriftsLeftWhicheverWayTheCameraGoes) {
    BackgroundLayer* sky = session()->getView()->getBackground();
    auto* cloud = muvex::ScreenObject::create();
    cloud->setPositionX(-70);
    sky->addScreenObject(cloud);
    sky->addSkyScreenObject(cloud, 2);
    sky->setBgTexture(Display::DUSK);
    seconds(0.6f);
    // The three are the cloud and the two halves of the new sky, which follow it as children 1 and
    // 2.
    ASSERT_EQ(sky->getChildrenCount(), 3u) << "the earlier sky has faded away";
    const engine::Node *first = sky->getChildren()[1], *second = sky->getChildren()[2];
    ASSERT_TRUE(call("snow"));

    // The sky moves by an eighth of the horizontal way, to the left in both directions: 10 / 8 =
    // 1.25 twice gives -2.5. The upward 3 adds nothing.
    sky->moveBy({-10, 3});
    sky->moveBy({10, 0});
    EXPECT_EQ(first->getPositionX(), -2.5f);
    EXPECT_EQ(cloud->getPositionX(), 580);
    EXPECT_EQ(dynamic_cast<muvex::Particle*>(find("snow"))->getEmitter()->settings().angle.middle, -130);
    // An eighth of 8 * 480 is 480, the distance between the two halves, so the first one ends up
    // at -2.5 again instead of running out of view.
    sky->moveBy({8 * 480, 0});
    EXPECT_EQ(first->getPositionX(), -2.5f);
    EXPECT_EQ(second->getPositionX(), 477.5f);

    seconds(8);
    EXPECT_TRUE(find("snow"));
    ASSERT_TRUE(call("stopSnow"));
    seconds(8);
    EXPECT_FALSE(find("snow"));
}

}  // namespace

}  // namespace dreskel
