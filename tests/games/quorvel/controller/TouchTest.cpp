/*
 * Draws a finger over the playing board frame by frame and compares the words that the board
 * tells, such as "right " or "starts down ", with what a player would expect. draw leaves the
 * finger down, while drag also lifts it and returns the words. takeTold empties the record, so
 * tests also call it to throw away what their own preparations told. Several tests bring in a new
 * set, send events or switch the input off and on under a resting finger, to see whether that
 * finger still steers.
 */
#include "engine/input/InputDispatcher.h"
#include "quorvel/controller/input/QRVGameplayInputHandler.h"
#include "quorvel/controller/input/TouchFeedback.h"
#include "tests/games/quorvel/PlayingBoard.h"

namespace quorvel {
namespace {

using engine::Vec2;
using muvex::EventDispatcher;

constexpr float STEP = 22.6f;  // a little more than the way of a finger that moves the set by one cell

// A finger on the playing board.
class Finger : public PlayingBoard {
protected:
    void SetUp() override {
        PlayingBoard::SetUp();
        session()->getController()->setInputHandlerEnabled(true);
    }
    static QRVGameplaySession* session() { return QRVGameplaySession::getInstance(); }

    struct Way {
        Vec2 by;
        int frames = 1;
    };
    void draw(const std::vector<Way>& path) {
        Vec2 at = from;
        run.press(at);
        run.frame();
        // Each way starts where the last one ended: 3 * STEP down and then 2.5 * STEP up leaves
        // the finger half a step below its start.
        for (const Way& way : path) run.move(at += way.by, way.frames);
    }
    std::string drag(const std::vector<Way>& path) {
        draw(path);
        run.release();
        // Words that are told shortly after the finger lifts still belong to the drag.
        run.frames(2);
        return takeTold();
    }

    Vec2 from{160, 240};
};

TEST_F(Finger, MovesTheSetAsPlayersExpect) {
    // The number of frames sets the speed: 3 * STEP in 30 frames is a slow drag of three steps,
    // while 5 * STEP in a single frame is a flick and gives one. A negative y leads down the
    // board.
    const struct {
        const char* what;
        std::vector<Way> path;
        const char* told;
    } DRAGS[] = {
        {"a slow drag steps cell by cell", {{{3 * STEP, 0}, 30}}, "right right right "},
        {"there and back", {{{2 * STEP, 0}, 20}, {{-2 * STEP, 0}, 20}}, "right right left left "},
        {"a quick flick is one step, however far it goes", {{{-5 * STEP, 0}}}, "left "},
        {"too short for a step", {{{0.9f * STEP, 0}, 5}}, ""},
        {"mostly down is not sideways, and too short for a drop", {{{1.2f * STEP, -1.3f * STEP}}}, ""},
        {"taken back before the finger lifts", {{{0, -3 * STEP}, 5}, {{0, 2.5f * STEP}, 5}}, ""},
        {"taken back and moved on from there",
         {{{0, -3 * STEP}, 5}, {{0, 2 * STEP}, 5}, {{1.2f * STEP, 0}, 5}},
         "right "},
        {"up, where there is no room to fly back", {{{0, 1.6f * STEP}, 5}}, "up "},
        {"down to drop", {{{0, -1.6f * STEP}, 5}}, "starts down "},
    };
    // All rows share one board. After each drag the set is stepped back to this column and the
    // words of those steps are thrown away. Only the column is put back, so the row that starts a
    // drop comes last.
    const float middle = place().x;
    for (const auto& row : DRAGS) {
        SCOPED_TRACE(row.what);
        EXPECT_EQ(drag(row.path), row.told);
        while (place().x > middle) board->moveLeft();
        while (place().x < middle) board->moveRight();
        takeTold();
    }
}

TEST_F(Finger, GoesRoundTheCornerOnceForEachDrag) {
    while (!board->getCurrentBlockSet()->isGrayBeside(BlockDirection::LEFT)) board->moveLeft();
    takeTold();
    run.frames(30);
    // With a gray block at its left the set answers a pull down by turning the corner. "starts"
    // would mean that the same drag had made a drop as well.
    const std::string told = drag({{{0, -3 * STEP}, 10}});
    EXPECT_NE(told.find("bounces"), std::string::npos);
    EXPECT_EQ(told.find("starts"), std::string::npos);
}

TEST_F(Finger, TurnsTheCornerAtAHoleWithoutADropHoweverSlowItIs) {
    BlockSet* set = board->getCurrentBlockSet();
    set->setPosition(6, 6);
    // A gray block just left of the set in row 6 makes a corner away from the border.
    board->addGrayBlockAt(set->getBlocks()[0]->getColumn() - 1, 6);
    // 4 * STEP in 60 frames is about 1.5 points a frame.
    const std::string told = drag({{{0, -4 * STEP}, 60}});
    EXPECT_NE(told.find("bounces"), std::string::npos) << told;
    EXPECT_EQ(told.find("starts"), std::string::npos) << told;
}

TEST_F(Finger, LeadsAloneFromWhenItComesDown) {
    constexpr int THUMB = 1;
    run.press({20, 100}, THUMB);
    run.move({20, 100 - 3 * STEP}, 5, THUMB);  // as if to drop
    // An empty path only presses at the usual place. From here on this finger leads and the thumb,
    // though it came first, does not.
    draw({});
    run.move({20, 101}, 1, THUMB);
    EXPECT_EQ(takeTold(), "");
    run.move(from + Vec2(STEP, 0));
    EXPECT_EQ(takeTold(), "right ");
    run.release();
    // The thumb does not take over when the leading finger has gone: 180 points to the side,
    // almost eight steps, tell nothing.
    run.move({200, 101}, 5, THUMB);
    run.release(THUMB);
    run.frames(2);
    EXPECT_EQ(takeTold(), "");
}

TEST_F(Finger, MakesItsDropAlsoWhenTheNextIsDownAlready) {
    constexpr int NEXT = 1;
    draw({{{0, -3 * STEP}, 5}});
    run.press(from, NEXT);
    run.move(from + Vec2(2, 0), 2, NEXT);
    EXPECT_EQ(takeTold(), "") << "it may still be taken back";
    // The drop waits for the first finger to lift, and the second finger, already down, must not
    // hold it back.
    run.release();
    run.frame();
    EXPECT_EQ(takeTold(), "starts down ");
    board->getBlockSetFactory()->push({{0, 0}}, 1, BlockColor::Red);
    board->generateNewBlockSet();
    run.frames(35);
    takeTold();
    // The 2 is where this finger already stood, so its way is a single STEP.
    run.move(from + Vec2(2 + STEP, 0), 5, NEXT);
    EXPECT_EQ(takeTold(), "right ");
    run.release(NEXT);
}

TEST_F(Finger, IsInvitedRoundBothCorners) {
    const auto expectArrows = [this](const char* when) {
        // The arrows get 60 frames to come in, and have to be fully opaque by then.
        run.frames(60);
        for (const char* name : {"rightRotationHint", "leftRotationHint"}) {
            const engine::Node* arrow = board->getChildByName(name);
            EXPECT_TRUE(arrow && arrow->isVisible() && arrow->getOpacity() == 255) << name << " " << when;
        }
    };
    expectArrows("at first");
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_ROTATION_START);
    run.frames(20);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_ROTATION_END);
    expectArrows("after a turn");

    // Neither of these turns the board.
    const Block* own = board->getCurrentBlockSet()->getBlocks()[0];
    // The loose block lies right below the set's first block and the gray one below that, so the
    // set takes the one and lands on the other at once, without a turn that could bring the arrows
    // back.
    board->createBlock(own->getColumn(), own->getRow() - 1, BlockColor::Red, true);
    board->addGrayBlockAt(own->getColumn(), own->getRow() - 2);
    takeTold();
    board->dropDown();
    update(5);
    EXPECT_EQ(takeTold(), "starts down eats lands ");
    expectArrows("after a drop onto a block in a nook");
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE);
    run.frames(20);
    board->getBlockSetFactory()->push({{0, 0}}, 1, BlockColor::Red);
    board->generateNewBlockSet();
    expectArrows("when the next set comes in on the same side");

    session()->getController()->resetBoardInput();
    expectArrows("when the input begins anew");
}

TEST_F(Finger, IsInvitedToTheWallThatTheGrownSetMeetsFirst) {
    const Block* last = board->getCurrentBlockSet()->getBlocks().back();
    const int column = last->getColumn(), row = last->getRow();
    for (const int depth : {0, 1}) board->createBlock(column + 1, row - depth, BlockColor::Red, true)->setGroupTag(7);
    // The wall stands in the row of the lower taken block, which meets it at column + 2. The arrow
    // is expected in that column, but in the upper row.
    board->addGrayBlockAt(column + 3, row - 1);
    board->moveRight();
    EXPECT_EQ(takeTold(), "eats right ");
    const Vec2 beforeWall(static_cast<float>(column + 2), static_cast<float>(row));
    EXPECT_EQ(board->getChildByName("rightRotationHint")->getPosition(), Block::middleOf(beforeWall));
}

TEST_F(Finger, LeavesNothingOnTheNextBoard) {
    session()->getController()->getBoardInput()->showAnimateDrop(0.25f);
    run.frames(10);
    // Without this check the test would also pass if no sprite had ever been shown.
    ASSERT_TRUE(find<GradientSprite>());
    session()->getController()->setInputHandlerEnabled(false);
    session()->getController()->setInputHandlerEnabled(true);
    EXPECT_FALSE(find<GradientSprite>());
}

TEST_F(Finger, ThatStaysDownDoesNotSteerTheNextSet) {
    draw({{{STEP, 0}, 5}});
    board->getBlockSetFactory()->push({{0, 0}}, 1, BlockColor::Red);
    board->generateNewBlockSet();
    run.frames(35);
    takeTold();
    // The finger was already at STEP, so it goes two cells further, yet the new set stays where it
    // is. Only a fresh press steers again.
    run.move(from + Vec2(3 * STEP, 0), 20);
    run.release();
    EXPECT_EQ(takeTold(), "");
    EXPECT_EQ(drag({{{STEP, 0}, 5}}), "right ");
}

TEST_F(Finger, ThatComesDownWhileTheLastSetFallsSteersTheNext) {
    board->dropDown();
    draw({{{STEP, 0}, 2}});
    // The finger has to come down during the fall for this test to mean anything. It belongs to
    // the next set then, unlike one that was already steering the last set.
    ASSERT_TRUE(board->isBlockSpeedFalling());
    board->getBlockSetFactory()->push({{0, 0}}, 1, BlockColor::Red);
    board->generateNewBlockSet();
    run.frames(35);
    takeTold();
    run.move(from + Vec2(2 * STEP, 0), 5);
    EXPECT_EQ(takeTold(), "right ");
}

TEST_F(Finger, ThatStaysDownSteersNoFurtherThanToTheEndOfTheLevel) {
    const auto rest = [] {
        session()->getController()->setInputHandlerEnabled(false);
        session()->getController()->setInputHandlerEnabled(true);
    };
    draw({{{STEP, 0}, 5}});
    rest();  // as between two steps of a lesson
    run.move(from + Vec2(2 * STEP, 0), 5);
    // One step is from before the rest and one from after it, so switching the input off and on
    // does not lose the finger.
    EXPECT_EQ(takeTold(), "right right ");

    EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_UNLOADED);
    // The same rest after the end of the level lets go of the finger, and its way back tells
    // nothing.
    rest();
    EXPECT_FALSE(stage->touchActive);
    run.move(from, 10);
    run.release();
    run.frames(2);
    EXPECT_EQ(takeTold(), "");
}

TEST_F(Finger, RestsWhileTheBoardBeginsToTurn) {
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_ROTATION_START);
    takeTold();
    // Only the start of the turn was sent, not its end. The first drag is ignored, the second
    // works again.
    EXPECT_EQ(drag({{{2 * STEP, 0}, 10}}), "");
    EXPECT_EQ(drag({{{2 * STEP, 0}, 10}}), "right right ");
}

TEST_F(Finger, LetsGoWithoutAMoveWhenItIsTakenAway) {
    draw({{{0, -3 * STEP}, 5}});
    EXPECT_TRUE(stage->touchActive);
    // Lifting the finger now would make a drop. The reset has to forget the touch and straighten
    // the board, so that the later release does nothing.
    session()->getController()->resetBoardInput();
    EXPECT_FALSE(stage->touchActive);
    EXPECT_EQ(stage->boardLean, Vec2());
    run.release();
    run.frames(2);
    EXPECT_EQ(takeTold(), "");
}

TEST_F(Finger, MovesFurtherTheLessSensitiveItIs) {
    // At 100 a way of 8 points is enough for a step; at 0 a way of 28 is still too short and 31 is
    // enough. The input is reset after each change, before the next drag.
    muvex::persistencehelper::key(AppSession::MoveSensitivity)->setint(100);
    session()->getController()->resetBoardInput();
    EXPECT_EQ(drag({{{8, 0}}}), "right ");
    muvex::persistencehelper::key(AppSession::MoveSensitivity)->setint(0);
    session()->getController()->resetBoardInput();
    EXPECT_EQ(drag({{{28, 0}}}), "");
    EXPECT_EQ(drag({{{31, 0}}}), "right ");
}

}  // namespace
}  // namespace quorvel
