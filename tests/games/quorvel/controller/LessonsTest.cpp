/*
 * Plays the lessons of the first levels as a player would, with taps, drags and drops, and checks
 * that a lesson allows a move, shows a trick or waits at the right moment. The helpers bring a
 * test to a certain step: they load a level by its code, pass its box or close the pause. Lessons
 * go on with time, so the waits between the steps matter as much as the input.
 */
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "tests/games/quorvel/Learner.h"

using namespace quorvel;
using engine::Vec2;

class Lessons : public Learner {
protected:
    // A code is the pack, counted from 1, times 1000 plus the level, counted from 0: 2000 is the
    // first level of the second pack. The definition is made from the chosen level and the load
    // uses it, so the order of the three calls matters.
    static void load(int code) {
        level()->decode(code);
        controller()->loadGameDef();
        controller()->loadGameLevel(GameLevelLoadSource::Selected);
    }
    // The lesson at the corner, as far as the first block. Soon afterwards the piece shows its trick.
    void learnToGoRound() {
        launch("-StartOption none\n-FirstTimePlay 0");
        load(2000);
        seconds(1.5f);
        run().tap({209, 140});  // "Let's go"
        seconds(1);
        // Five drops at most: a lesson that is stuck ends in the assertion below and not in an
        // endless loop.
        for (int i = 0; i < 5 && piece()->getBlocks().size() == 1; ++i) {
            steerTo(seenColumn(looseBlock()->getGridPosition()));
            drop();
        }
        // ASSERT_EQ returns from the function it stands in, which therefore has to be void.
        ASSERT_EQ(piece()->getBlocks().size(), 2u);
    }
    void closePause() {
        run().tap({160, 470});  // beside it
        seconds(0.7f);
        ASSERT_TRUE(board()->isUpdateEnabled());
    }
    void passBox() {  // that says what to build
        seconds(2);
        modal::MessageRegistry::getInstance()->hideAll();
        seconds(1);
    }
};

TEST_F(Lessons, TheFirstOneTeachesToMoveAndToDrop) {
    launch();
    seconds(4);
    ASSERT_EQ(level()->encode(), 1000);
    ASSERT_TRUE(board());
    EXPECT_TRUE(stored(Key::FirstTimePlay)->getbool());
    controller()->resetBoardInput();  // by a change of the sensitivity
    drop();                           // not yet: this comes last
    EXPECT_EQ(piece()->getDirection(), BlockDirection::DOWN);

    learnToMove();
    EXPECT_EQ(piece()->getBlocks().size(), 2u) << "the last step is made for the player";
    auto* solutions = session()->getScene()->getCurrentMode()->getSolutionCalculator();
    EXPECT_TRUE(solutions->findFirstNow()) << "the hand needs it to show the drop";
    const Vec2 before = piece()->getPivot();
    drag({60, 0});
    EXPECT_EQ(piece()->getPivot(), before) << "only drops count now";
    drop();
    EXPECT_EQ(controller()->getLifecycleManager()->getState(), QRVGameplayLifecycleManager::State::Completed);
    // The flag lasts until the lesson is won; it was still true when the level began.
    EXPECT_FALSE(stored(Key::FirstTimePlay)->getbool());
}

TEST_F(Lessons, TheFirstOneWaitsBehindThePause) {
    launch();
    seconds(4);
    leadBesideBlock();
    back();
    // Without the pause the next step comes within three seconds, as the wait below shows. Five
    // seconds are enough to notice a lesson that runs on behind the box.
    seconds(5);
    EXPECT_EQ(piece()->getBlocks().size(), 1u);
    closePause();
    ASSERT_TRUE(until([] { return piece()->getBlocks().size() == 2; }, 3));
    back();
    seconds(5);
    EXPECT_FALSE(looseBlock()) << "the next thing to learn";
    closePause();
    seconds(3);
    EXPECT_TRUE(looseBlock());
}

TEST_F(Lessons, TheFirstOneLeavesThePieceFreeToMoveInTheNextLevel) {
    launch();
    seconds(4);
    learnToMove();
    // The lesson is left at the step where drags do nothing. That lock must not outlive it.
    controller()->unloadGameLevel(GameLevelUnloadSource::Leave);
    seconds(1.5f);
    load(1004);
    passBox();
    const Vec2 before = piece()->getPivot();
    drag({-60, 0});
    EXPECT_NE(piece()->getPivot(), before);
}

TEST_F(Lessons, TheSecondOneBeginsWithTheGoal) {
    // The 2 counts the values that follow, here one pair: level 1000 at 100 percent. Play
    // therefore begins at 1001.
    launch("-FirstTimePlay 0\n-LevelStarPercentage 2 1000 100");
    seconds(2);
    ASSERT_EQ(level()->encode(), 1001);
    EXPECT_FALSE(looseBlock());
    run().tap({160, 70});  // "Continue"
    seconds(2);
    // Two drops have to be enough. If the first one wins, there is no loose block left to steer
    // to.
    for (int i = 0; i < 2 && isPlaying(); ++i) {
        ASSERT_TRUE(looseBlock());
        steerTo(seenColumn(looseBlock()->getGridPosition()));
        drop();
    }
    EXPECT_FALSE(isPlaying());
}

TEST_F(Lessons, ThePieceShowsTheWayRoundTheCornerByItself) {
    learnToGoRound();
    const BlockDirection before = piece()->getDirection();
    // Bouncing off the walls is off before the piece shows its trick and has to be given back by
    // the end.
    EXPECT_FALSE(board()->isWallBounceEnabled());
    seconds(3);
    EXPECT_TRUE(controller()->isSolving());
    seconds(4);
    EXPECT_TRUE(isPlaying());
    EXPECT_TRUE(board()->isWallBounceEnabled());
    EXPECT_NE(piece()->getDirection(), before);
}

TEST_F(Lessons, ThePieceShowsTheWayRoundTheCornerOnlyToThoseWhoSeeIt) {
    learnToGoRound();
    // The piece is in the middle of its fall when the pause comes. The trick has to wait for the
    // pause to close, and then it stops the fall and takes over.
    board()->dropDown();
    run().frames(3);
    back();
    seconds(5);
    EXPECT_TRUE(board()->isDroppingDown());
    EXPECT_FALSE(controller()->isSolving());
    closePause();
    EXPECT_FALSE(board()->isDroppingDown()) << "it hangs in mid-air";
    EXPECT_TRUE(controller()->isSolving());

    back();
    // Half a second for the pause to take hold; from then on the hand must stand still.
    seconds(0.5f);
    const Vec2 hand = find("lessonHand")->getPosition();
    seconds(3);
    EXPECT_EQ(find("lessonHand")->getPosition(), hand) << "it goes with the piece";
}

TEST_F(Lessons, TheHandHelpsOnAfterAHintThatIsCancelled) {
    // With hints in stock the button starts one at once, and that one can be cancelled.
    launch("-StartOption none\n-FirstTimePlay 0\n-AutoSolveHintEnabled 1\n-HintCount 3");
    load(2001);
    passBox();
    controller()->getLifecycleManager()->showHints();
    ASSERT_TRUE(untilShown("lessonHand", 1));
    tap(centreOf(session()->getScene()->getHintButton()));
    seconds(0.8f);
    ASSERT_FALSE(find("lessonHand")) << "one hand is enough";
    run().tap({160, 93});  // "Cancel"
    EXPECT_TRUE(untilShown("lessonHand", 1));
}

TEST_F(Lessons, CanBeLeftAtAnyMoment) {
    // From the first frame to about five seconds, so that a lesson is left during its loading, its
    // box and its first steps.
    for (const int frames : {1, 20, 40, 100, 200, 300}) {
        for (const int lesson : {1000, 1001, 2000}) {
            SCOPED_TRACE(std::to_string(lesson) + " after " + std::to_string(frames));
            if (!Player::isPlaying()) launch("-StartOption none\n-FirstTimePlay 0");
            load(lesson);
            run().frames(frames);
            controller()->unloadGameLevel(GameLevelUnloadSource::Leave);
            // Unloading takes a few frames, so the board is looked for only after a second.
            seconds(1);
            EXPECT_FALSE(board());
            EXPECT_FALSE(controller()->isLevelLoaded());
        }
    }
}
