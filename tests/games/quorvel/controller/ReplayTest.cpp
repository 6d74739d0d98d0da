/*
 * Plays a level three steps to the left, leaves it and loads the same definition again, then
 * checks the button that repeats those steps. SetUp goes through the whole first run, so a test
 * begins in the second one with all three steps still to be repeated. The helpers ask the stage
 * for the board and the button at each call, so no pointer is kept across a reload.
 */
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/editor/LevelText.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "tests/games/quorvel/PuzzleStage.h"

namespace quorvel {
namespace {

// A level that was left after three steps to the left, and is played again.
class Replay : public PuzzleStage {
protected:
    void SetUp() override {
        PuzzleStage::SetUp();
        stored(AppSession::ReplayHintEnabled)->setbool(true);
        definition = LevelText::read(
            "level stage -type simple_collective -offset 1 -build xx/xx -piece xx block -at 4 6 -shape xx", "level")[0];
        load();
        EXPECT_FALSE(button());
        for (int i = 0; i < 3; ++i) board()->moveLeft();
        controller->unloadGameLevel(GameLevelUnloadSource::Leave);
        wait(1.5f);
        load();
    }
    void load() {
        controller->setNextGameDefinition(definition);
        controller->loadGameLevel(GameLevelLoadSource::Restarted);
        wait(1);
    }
    MainGameBoard* board() { return stage->getMainGameBoard(); }
    float column() { return board()->getCurrentBlockSet()->getPivot().x; }
    engine::Node* button() { return stage->getReplayHintButton(); }
    void press() {
        muvex::buttonhelper::set(button())->click();
        run.frames(2);
    }

    engine::RefPtr<BoardGameLevelDefinition> definition;
};

TEST_F(Replay, MakesTheLastMovesAgainOneByOne) {
    const float start = column();
    ASSERT_TRUE(button());
    press();
    EXPECT_EQ(column(), start - 1);
    // A step by hand that matches the recorded one counts as made. The first press took step one
    // and this is step two, so the next press makes step three: the column ends at start - 3 and
    // the button goes.
    board()->moveLeft();  // by hand, as before
    ASSERT_TRUE(button());
    press();
    EXPECT_EQ(column(), start - 3);
    EXPECT_FALSE(button());
}

TEST_F(Replay, GoesWhenThePlayerTakesAnotherWay) {
    press();
    ASSERT_TRUE(button());
    // The recorded step here was to the left, so a step to the right ends the replay.
    board()->moveRight();
    EXPECT_FALSE(button());
}

}  // namespace
}  // namespace quorvel
