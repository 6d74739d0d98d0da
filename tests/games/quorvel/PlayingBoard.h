/*
 * Sets up a playing board whose surroundings are under the test's control. The mode has no further
 * stages and hands out solutions only when told to, while the fixture puts a known first set on
 * the board and writes down the board's events as words. Tests derive from PlayingBoard, move the
 * set or step the board, and compare the words collected since they last asked.
 */
#pragma once

#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "tests/games/quorvel/PuzzleStage.h"

#include <map>

namespace quorvel {

// Answers when the test says so.
class AskedCalculator : public BoardSolutionCalculator {
public:
    // Keeps one callback for each owner: registering again replaces the former one. Precision and
    // policy are ignored.
    void registerSolutionMonitor(SolutionPrecision, engine::Ref* owner, const SolutionCallback& callback,
                                 RegistrationPolicy, bool) override {
        monitors[owner] = callback;
    }
    void unregisterSolutionMonitor(engine::Ref* owner) override { monitors.erase(owner); }
    void monitor(engine::Ref*, float) override {}
    // Calls the owner's callback directly, before returning. An owner that isn't registered makes
    // at() throw.
    void answer(engine::Ref* owner, std::vector<BoardSolutionSummary*> solutions) { monitors.at(owner)(solutions); }

    std::map<engine::Ref*, SolutionCallback> monitors;
};

class OpenMode : public GameMode {
public:
    OpenMode() { solutionCalculator_ = engine::autoreleased(new AskedCalculator); }
    bool hasNextState() override { return false; }
    bool advanceStage(bool) override { return false; }
    // Grants as many undos as the counter says: with 1 the first call returns true and the second
    // false. The counter goes on below zero, so set it afresh rather than adding to it.
    bool undo() override { return undos-- > 0; }

    int undos = 0;
};

// A playing board in the session's scene. The first set, two blocks wide, is ready at the top.
class PlayingBoard : public PuzzleStage {
protected:
    using PuzzleStage::PuzzleStage;

    void SetUp() override {
        PuzzleStage::SetUp();
        mode = engine::autoreleased(new OpenMode);
        stage->setGameMode(mode);
        board = MainGameBoard::create(12, 12);
        stage->initMainGameBoard(board);
        // The set has to be queued before generateNewBlockSet asks the factory for one.
        board->getBlockSetFactory()->push({{0, 0}, {1, 0}}, 1, BlockColor::Red);
        ASSERT_TRUE(board->generateNewBlockSet());
        board->transitionGameIn();
        lifecycle = controller->getLifecycleManager();
        lifecycle->setState(QRVGameplayLifecycleManager::State::Playing);
        run.frames(35);
        // Listening starts after the 35 frames of the opening, so told holds nothing from them.
        // The name is copied into each callback.
        for (const auto& [id, name] : NAMED) {
            muvex::EventDispatcher::registerListener(
                id, board, [this, name = name](muvex::Event*) { told += name; }, false);
        }
    }
    void TearDown() override {
        // The callbacks write to this fixture, so they go first, while board still points to the
        // board they were registered for.
        muvex::EventDispatcher::deleteListeners(board);
        stage->reset();
        board.reset();
        mode.reset();
        PuzzleStage::TearDown();
    }

    // Steps the board alone, without running frames of the game.
    void update(int frames) {
        for (int i = 0; i < frames; ++i) board->update();
    }
    engine::Vec2 place() { return board->getCurrentBlockSet()->getPivot(); }
    // Empties the record as it returns it, so each check sees only what is new. A move to the left
    // and a drop give "left down ", with the space at the end.
    std::string takeTold() { return std::exchange(told, ""); }

    const std::vector<std::pair<int, std::string>> NAMED = {
        {QrvEvent::ON_BOARD_MOVE_BLOCK_LEFT, "left "},    {QrvEvent::ON_BOARD_MOVE_BLOCK_RIGHT, "right "},
        {QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE, "starts "}, {QrvEvent::ON_BOARD_DROP_BLOCK_DOWN, "down "},
        {QrvEvent::ON_BOARD_DROP_BLOCK_UP, "up "},        {QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, "lands "},
        {QrvEvent::ON_BLOCK_PICKEDUP, "eats "},           {QrvEvent::ON_BLOCK_WALL_BOUNCED, "bounces "},
        {QrvEvent::ON_BOARD_ROTATION_START, "turns "},    {QrvEvent::ON_LEVEL_GAMEOVER, "lost "},
    };

    QRVGameplayLifecycleManager* lifecycle = nullptr;
    engine::RefPtr<OpenMode> mode;
    engine::RefPtr<MainGameBoard> board;
    std::string told;
};

}  // namespace quorvel
