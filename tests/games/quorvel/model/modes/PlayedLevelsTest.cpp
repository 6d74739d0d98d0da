/*
 * Plays whole levels, written as text, through the controller and checks what the game reports.
 * Listeners turn the events into a string of letters and digits, so a course of play reads as one
 * word: "psC" is a pickup, a step done and the level complete. A test loads a level, steers the
 * set with make or lets the controller solve it, gives the animations time, and then looks at the
 * notes, the board and the mode. Later tests use the same levels to try undo, recorded states,
 * hints and the search for solutions, which work on the board in play.
 */
#include "engine/base/Dictionary.h"
#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/editor/EditorLevelGenerator.h"
#include "quorvel/model/editor/LevelText.h"
#include "quorvel/model/hints/RotationSolutionDrawing.h"
#include "quorvel/model/hints/SolutionDrawer.h"
#include "quorvel/model/history/BoardBlockSetBlocksState.h"
#include "quorvel/model/history/BoardBlockSetState.h"
#include "quorvel/model/history/BoardGroupedState.h"
#include "quorvel/model/history/BoardMoveConstraintState.h"
#include "quorvel/model/modes/MissionGameMode.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"
#include "quorvel/view/shapes/BlockShapePreview.h"
#include "tests/games/quorvel/PuzzleStage.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using muvex::EventDispatcher;
using testing::ElementsAre;
using Calculator = BoardSolutionCalculator;

const std::string SMALLEST = "level stage -type simple_collective -color 2 -offset 1 -build x/x block -at 5 7";
const std::string SQUARE =
    "level stage -type simple_collective -offset 1 -build xx/xx -piece xx block -at 4 6 -shape xx";
// The piece of two has to pick up both lying pairs to fill the shape of six. The first pair makes
// a square of four, which counts as a step and not yet as the end, so these levels have a middle
// to undo, resume or search from.
const std::string PAIRS =
    "level stage -type nobounce_collective -color 1 -offset 1 -build xx/xx/xx -piece xx block -at 3 6 -shape xx "
    "block -at 7 4 -shape xx";

// A level in play, and what is told about it.
class PlayedLevels : public PuzzleStage {
protected:
    void SetUp() override {
        PuzzleStage::SetUp();
        controller->loadCharacterDefinition();
        // The table holds the addresses of the event ids, which are constant expressions even
        // though the ids themselves are plain variables. The ids are read when the listeners are
        // registered.
        constexpr std::pair<int*, char> NOTES[] = {
            {&QrvEvent::ON_BLOCK_PICKEDUP, 'p'},      {&QrvEvent::ON_LEVEL_STEP_SUCCESS, 's'},
            {&QrvEvent::ON_LEVEL_COMPLETE, 'C'},      {&QrvEvent::ON_STAGE_INITIALIZED, 'i'},
            {&QrvEvent::ON_NOSOLUTION_DETECTED, 'n'}, {&QrvEvent::ON_UNDO, 'u'},
        };
        for (const auto& [event, note] : NOTES) {
            // The letter is copied into the listener, which is called long after the loop variable
            // is gone.
            EventDispatcher::registerListener(*event, stage, [this, note = note](muvex::Event*) { notes += note; });
        }
        // The sender carries the reason as a number, which goes into the notes as a digit: 1 when
        // no solution is left, 2 for a wrong shape, 3 for spikes.
        EventDispatcher::registerListener(QrvEvent::ON_LEVEL_GAMEOVER, stage, [this](muvex::Event* event) {
            notes += std::to_string(static_cast<engine::IntObject*>(event->getSender())->getValue());
        });
    }

    void load(const std::string& text) { load(LevelText::read(text, "level")[0]); }
    // The fixture holds the definition, so it lives as long as the test needs it, also as an owner
    // of monitors. The notes are cleared after two frames, so what loading itself announces
    // doesn't count, but whatever comes during the 0.7 s after that does.
    void load(BoardGameLevelDefinition* level) {
        definition = level;
        controller->setNextGameDefinition(definition);
        controller->loadGameLevel(GameLevelLoadSource::Selected);
        run.frames(2);
        notes.clear();
        wait(0.7f);
    }
    MissionGameMode* mode() { return static_cast<MissionGameMode*>(stage->getCurrentMode()); }
    MainGameBoard* board() { return stage->getMainGameBoard(); }

    // "LRD": left, right, drop.
    void make(const std::string& moves) {
        for (char move : moves) {
            if (move == 'L') board()->moveLeft();
            if (move == 'R') board()->moveRight();
            if (move == 'D') board()->dropDown();
            // Gives the move time to end, so that the next one meets a resting set.
            wait(0.4f);
        }
    }

    engine::RefPtr<BoardGameLevelDefinition> definition;
    std::string notes;
};

TEST_F(PlayedLevels, AreCompletedByTheRightShape) {
    load(SMALLEST);
    make("LD");
    EXPECT_EQ(notes, "psC");
    // Moves and drops are counted apart: "LD" is one of each.
    EXPECT_EQ(board()->getMoveCount(), 1);
    EXPECT_EQ(board()->getDropCount(), 1);
    wait(2);
    EXPECT_EQ(stage->getMainGameBoard(), nullptr) << "the level goes";
    wait(1);
    EXPECT_TRUE(controller->getCompletionLayer()) << "and the stars come";
}

TEST_F(PlayedLevels, AreLostByAWrongOne) {
    load(SQUARE);
    make("LD");
    EXPECT_EQ(notes, "p2");
}

TEST_F(PlayedLevels, GoOnFromStageToStage) {
    load(
        "level stage -type double_collective -color 1 -offset 0 -build x/x block -at 7 4 "
        "stage -type double_collective -color 2 -offset 0 -build x/x block -at 5 4");
    // The block of the second stage lies on the board from the start, in that stage's color, but
    // Held. It becomes Regular when its stage begins, after the "i".
    EXPECT_EQ(board()->getBlockAt(5, 4)->getType(), BlockType::Held);
    EXPECT_EQ(board()->getBlockAt(5, 4)->getColor(), BlockColor::Yellow);
    make("D");
    EXPECT_EQ(notes, "psi");
    EXPECT_EQ(mode()->getCurrentStageIndex(), 1);
    EXPECT_EQ(board()->getBlockAt(5, 4)->getType(), BlockType::Regular);
    wait(0.7f);
    // The first stage ended in column 7 and the next block lies in column 5, hence two steps to
    // the left.
    make("LLD");
    EXPECT_EQ(notes, "psipsC");
}

TEST_F(PlayedLevels, ResumeWithTheFirstUnfinishedStage) {
    const std::string text =
        "level stage -type simple_collective -offset 0 -build x/x block -at 7 4 "
        "stage -type simple_collective -offset 0 -build x/x/x block -at 7 4 -shape x/x";
    load(text);
    make("D");
    controller->unloadGameLevel(GameLevelUnloadSource::Restart);
    wait(1.5f);
    // The text is read anew, so this definition knows nothing of the first try. That the shape has
    // three cells, not the two of the first stage, shows that the finished stage was remembered
    // elsewhere and skipped.
    load(text);
    EXPECT_EQ(mode()->getCurrentShapePoints().size(), 3u);
    EXPECT_TRUE(definition->isStale());
}

TEST_F(PlayedLevels, OfOneBlockAfterAnotherShowWhatComesNext) {
    load("level stage -type simple_iterative -offset 0 -build .x./xxx");
    // The shape has four cells and the set begins with one block, so the target grows from two
    // cells to four, with one new block on the board in each round.
    for (std::size_t size = 2; size <= 4; ++size) {
        ASSERT_EQ(mode()->getSpawnedBlocks().size(), 1u);
        EXPECT_EQ(mode()->getShapePointsForBlockSet(board()->getCurrentBlockSet()).size(), size);
        EXPECT_EQ(stage->getBlockShapePreview()->getSolutionShapePoints().size(), size);
        controller->solveMoves(100, false, true);
        // The bound of 600 frames turns a solver that gets stuck into a failed check instead of an
        // endless loop.
        for (int i = 0; i < 600 && board()->getCurrentBlockSet()->getBlocks().size() < size; ++i) run.frames(1);
        wait(1);
    }
    EXPECT_EQ(notes, "pspspsC");
}

TEST_F(PlayedLevels, TakeMovesBack) {
    load(PAIRS);
    make("RD");
    const BlockSet* set = board()->getCurrentBlockSet();
    ASSERT_EQ(set->getBlocks().size(), 4u);
    const engine::Vec2 place = set->getPivot();
    const auto pieces = [set] {  // of the first block's picture: itself, and its joints
        engine::Node* picture = static_cast<DisplayBlock*>(set->getBlocks()[0])->getTopSprite();
        return static_cast<SpriteBatchDisplayBlockNode*>(picture)->getTopSpriteBatchNode()->getChildren().size();
    };
    ASSERT_EQ(pieces(), 4u);
    make("L");
    // One undo takes back one move. This one is for the L, the next for the drop that joined the
    // pair, the third for the first R, and a fourth finds nothing.
    EXPECT_TRUE(mode()->undo());
    EXPECT_EQ(set->getPivot(), place);
    EXPECT_EQ(pieces(), 4u) << "the square is still one piece";
    EXPECT_TRUE(mode()->undo());
    EXPECT_EQ(set->getBlocks().size(), 2u);
    EXPECT_EQ(pieces(), 2u);
    // What remains is the R; the undone drop and the undone L are no longer counted.
    EXPECT_EQ(board()->getMoveCount() + board()->getDropCount(), 1);
    EXPECT_TRUE(board()->getBlockAt(7, 4) && board()->getBlockAt(8, 4)) << "the blocks lie where they were";
    EXPECT_TRUE(mode()->undo());
    EXPECT_FALSE(mode()->undo());
    EXPECT_EQ(notes, "psuuu");

    notes.clear();
    // Joins the first pair as before, then goes on to the right as far as the second pair.
    make("RDRRRRD");
    EXPECT_EQ(notes, "pspsC") << "and the level can still be solved";
}

TEST_F(PlayedLevels, ComeBackFromTheDead) {
    load(SQUARE);
    make("LD");
    ASSERT_EQ(notes, "p2");
    wait(1.5f);
    controller->unpauseGameplay();
    EXPECT_TRUE(mode()->undo());
    EXPECT_EQ(board()->getCurrentBlockSet()->getBlocks().size(), 2u);
    // The undo took back the drop but not the L before it. So this is the second step to the left,
    // and the piece now lands so that the square comes out.
    make("LD");
    EXPECT_EQ(notes, "p2upsC");
}

TEST_F(PlayedLevels, RememberMovesForAnotherTry) {
    load(PAIRS);
    make("LRRDL");
    controller->unloadGameLevel(GameLevelUnloadSource::Restart);
    wait(1.5f);
    load(PAIRS);
    const engine::RefPtr<GameLevelStageMovesIterator> moves = mode()->getMovesIterator();
    ASSERT_TRUE(moves);
    std::vector<int> codes;
    while (moves->hasNext()) codes.push_back(moves->next());
    // The first L and R cancel each other and are left out. What stays is R, D, L, with the codes
    // 2, 7 and 1.
    EXPECT_THAT(codes, ElementsAre(2, 7, 1)) << "without the detour to the left";
}

TEST_F(PlayedLevels, AnswerWhoeverAsksForSolutionsOnce) {
    load(PAIRS);
    make("R");
    Calculator* calculator = mode()->getSolutionCalculator();
    std::vector<std::string> answers;
    // Holds the owners until the test ends, as nothing else here keeps the objects that create
    // returns.
    engine::RefVector<engine::Ref> owners;
    const auto ask = [&](const char* name, Calculator::SolutionPrecision precision) {
        auto* owner = engine::IntObject::create(0);
        owners.pushBack(owner);
        calculator->registerSolutionMonitor(
            precision, owner,
            [&answers, name](std::vector<BoardSolutionSummary*>& solutions) {
                answers.push_back(name + std::to_string(solutions.size()));
            },
            Calculator::RegistrationPolicy::Once, false);
        calculator->monitor(owner, 0);
    };
    ask("first ", Calculator::SolutionPrecision::First);
    wait(1);
    // The second question comes while the drop is still under way. It has to wait until the board
    // rests, and is then answered for the new position, not for the one before the drop.
    board()->dropDown();
    ask("all ", Calculator::SolutionPrecision::All);
    run.frames(3);
    EXPECT_THAT(answers, ElementsAre("first 1")) << "nobody is answered during a drop";
    wait(2);
    ASSERT_EQ(answers.size(), 2u) << "and nobody is forgotten";
    EXPECT_NE(answers[1], "all 0");

    ask("late ", Calculator::SolutionPrecision::First);
    // Stopping right after the question takes it back: no third answer comes, however long one
    // waits.
    calculator->stop();
    wait(1);
    EXPECT_EQ(answers.size(), 2u);
}

TEST_F(PlayedLevels, AreSolvedAsAFingerWould) {
    load("level stage -type simple_collective -offset 1 -build x/x block -at 1 5");  // a swipe there turns the corner
    std::vector<std::size_t> drops;
    const auto countDrops = [&drops](std::vector<BoardSolutionSummary*>& solutions) {
        for (const auto* solution : solutions) drops.push_back(static_cast<std::size_t>(solution->drops));
    };
    Calculator* calculator = mode()->getSolutionCalculator();
    calculator->registerSolutionMonitor(Calculator::SolutionPrecision::First, definition, countDrops,
                                        Calculator::RegistrationPolicy::Once, false);
    calculator->monitor(definition, 0);
    wait(1);
    // One entry, and it is zero: a single solution was handed over, and it reaches the block by
    // sideways moves alone, without a drop.
    EXPECT_THAT(drops, ElementsAre(0u));
}

TEST_F(PlayedLevels, ShowTheSpikesThatLostThem) {
    load("level -size 12 spike -at 5 6 stage -type simple_collective -offset 5 -build x/x block -at 9 2");
    while (board()->getCurrentBlockSet()->getPivot().x < 5) make("R");
    while (board()->getCurrentBlockSet()->getPivot().x > 5) make("L");
    // The loops have brought the set to column 5 from whichever side it came in, so the drop runs
    // along the column in which the spike lies.
    make("D");
    wait(2);
    EXPECT_EQ(notes, "3");
    const auto* bird = dynamic_cast<DisplayBlock*>(board()->getCurrentBlockSet()->getBlocks().front());
    EXPECT_GT(bird->getPosition().distance(Block::middleOf({5, 6})), 0.9f * Block::size) << "it must not hide them";
}

TEST_F(PlayedLevels, EndWhenNothingLeadsToTheShape) {
    load("level stage -type nobounce_collective -offset 0 -build x./xx block -at 7 7 block -at 4 4");
    wait(1.5f);
    // Nobody has moved. The search alone finds that there is no way, and its notice comes before
    // the end of the level.
    EXPECT_EQ(notes, "n1");
}

TEST_F(PlayedLevels, StayOpenWhereOnlyADropUpwardsLeadsOn) {
    load(
        "level blank -at 6 4 blank -at 9 2 -shape x/x blank -at 7 6 blank -at 8 9 -shape xx "
        "stage -type simple_collective -offset 12 -build .x/xx/xx/x. -piece .x/xx "
        "block -at 6 8 block -at 3 3 block -at 5 5");
    make("LLD");
    // Three seconds in which the level could wrongly be given up. An "n" or a digit in the notes
    // would show that the search had overlooked the way that is left.
    wait(3);
    EXPECT_EQ(notes, "ps");
    controller->solveMoves(100, true, false);
    wait(10);
    EXPECT_EQ(notes.back(), 'C') << notes;
}

TEST_F(PlayedLevels, DrawTheWayToTheShape) {
    load(PAIRS);
    SolutionDrawer* drawer = nullptr;
    mode()->showHints(true, false, false, [&](SolutionDrawer* drawn) { drawer = drawn; });
    wait(0.5f);
    EXPECT_TRUE(drawer);
    const auto dots = [this] {
        int count = 0;
        for (int x = 1; x < 11; ++x) {
            // The cells 1 to 10 are the inside of a board of 12, without its border.
            for (int y = 1; y < 11; ++y) count += board()->getBlockCellAt(x, y)->getCollectible() != nullptr;
        }
        return count;
    };
    const int drawn = dots();
    EXPECT_GT(drawn, 3);
    make("RD");
    EXPECT_LT(dots(), drawn) << "the set wipes them away";

    engine::RefPtr<BoardCollectible> dot;
    // Goes through all 12 x 12 cells, column by column, up to the first dot: 40, for instance, is
    // the cell 3, 4. One dot is enough for the check below.
    for (int i = 0; i < 144 && !dot; ++i) dot = board()->getBlockCellAt(i / 12, i % 12)->getCollectible();
    ASSERT_TRUE(dot);
    controller->unloadGameLevel(GameLevelUnloadSource::Leave);
    wait(1.5f);
    // The one reference is the test's own pointer, so neither the board nor the drawer still holds
    // the dot.
    EXPECT_EQ(dot->getReferenceCount(), 1) << "the others go with the level";
}

TEST_F(PlayedLevels, DrawAnArrowWhereTheWayBeginsRoundACorner) {
    load("level stage -type simple_collective -offset 0 -build x/x block -at 4 5");
    make("RRR");
    BlockSet* set = board()->getCurrentBlockSet();
    const BlockDirection down = set->getDirection(), round = BoardMath::turnClockwise(down);
    const engine::Vec2 corner = set->getPivot(), along = BoardMath::rotateTo(round, {1, 0});
    ExtendedBlockSetState* last = nullptr;
    // Builds by hand the way a search would leave behind: down at the corner, turned at the same
    // cell, then one and two cells along the new direction. The exchange hands each state the one
    // made before it as its previous, null for the first. Thus the last state alone, given to the
    // summary, leads back through the whole way.
    for (const auto& [direction, cell] :
         {std::pair(down, corner), {round, corner}, {round, corner + along}, {round, corner + along * 2}}) {
        auto* state = engine::autoreleased(new ExtendedBlockSetState);
        state->set(set, {direction, cell, {1, 1}}, {cell}, {0});
        state->previous = std::exchange(last, state);
    }
    auto* way = engine::autoreleased(new BoardSolutionSummary);
    way->setDebugState(last);

    // The dot in the corner lies under the set, and is no part of it.
    const auto drawings = engine::autoreleased(new SolutionDrawer(true, false))->draw(board(), way);
    ASSERT_EQ(drawings.size(), 2u);
    EXPECT_TRUE(dynamic_cast<RotationSolutionDrawing*>(SolutionDrawing::getRoot(drawings.back())));
    // The arrow is taken as the child added last, and the check of its order below confirms that.
    // The reference keeps it alive, so that it can still be asked for its parent once the board
    // has let it go.
    const engine::RefPtr<engine::Node> arrow = board()->getChildren().back();
    ASSERT_EQ(arrow->getLocalZOrder(), 100);
    make("RR");
    EXPECT_FALSE(arrow->getParent()) << "it goes with the last dot behind it";
}

TEST_F(PlayedLevels, CanBeInvented) {
    const auto generator = engine::RefPtr<EditorLevelGenerator>::adopt(new EditorLevelGenerator);
    generator->boardSize = 16;
    generator->blankPoints = {{5, 3}, {3, 3}, {5, 3}};
    ASSERT_TRUE(generator->generateStage(true, 1, 6, 2, 3, true, -1))
        << "also without a stage before it, and when no cut is as wished";
    wait(1.5f);
    const engine::RefPtr<BoardGameLevelDefinition> level = generator->serialize();
    ASSERT_EQ(level->getBoardStageCount(), 1);
    EXPECT_EQ(level->getBoardStage(0)->type, BoardStageType::None);
    EXPECT_EQ(level->findFault(), "");
    // The blank points went in unsorted and with 5, 3 twice; they come out sorted and once each.
    EXPECT_EQ(level->getSpecialBlocks()[0]->points, (Points{{3, 3}, {5, 3}}));
    std::size_t cells = 0;
    for (const Points& piece : level->getBoardStage(0)->spawnPoints) cells += piece.size();
    EXPECT_EQ(cells, 6u);

    load(LevelText::write(level));
    EXPECT_FALSE(board()->getCurrentBlockSet()) << "a stage of no type stays empty";
    controller->unloadGameLevel(GameLevelUnloadSource::Leave);
    wait(1.5f);
    // Unlike the stage above, a generated level has to come with a type, as a set must enter the
    // board once it is loaded.
    ASSERT_TRUE(controller->loadRandomGeneratedGameDef());
    wait(1.5f);
    controller->loadGameLevel(GameLevelLoadSource::Other);
    wait(1);
    EXPECT_TRUE(board()->getCurrentBlockSet());
}

TEST_F(PlayedLevels, TakeBackTheBlockThatAMoveBrought) {
    load("level stage -type simple_iterative -offset 0 -build .x./xxx");
    const Block* first = mode()->getSpawnedBlocks().back();
    const int toCome = mode()->getSpawnBlockManager()->getMaxSpawnCount();
    controller->solveMoves(100, false, true);
    ASSERT_TRUE(run.runUntil([&] { return notes == "ps" && board()->isBoardEnabled(); }, 600));
    controller->stopSolving();
    // Keeps the id and not the pointer, because the undoing below removes this block and a pointer
    // to it could no longer be used.
    const int second = mode()->getSpawnedBlocks().back()->getId();
    while (mode()->undo()) {
    }
    ASSERT_EQ(mode()->getSpawnedBlocks().size(), 1u);
    EXPECT_EQ(mode()->getSpawnedBlocks().back(), first);
    EXPECT_FALSE(board()->getBlockById(second));
    EXPECT_EQ(mode()->getSpawnBlockManager()->getMaxSpawnCount(), toCome);
}

TEST_F(PlayedLevels, AreRecordedPieceByPiece) {
    load(PAIRS);
    BlockSet* set = board()->getCurrentBlockSet();
    const auto newGroup = [] { return engine::RefPtr<BoardGroupedState>::adopt(new BoardGroupedState); };
    const auto before = newGroup(), after = newGroup(), empty = newGroup();
    auto* place = before->add<BoardBlockSetState>(set);
    auto* members = before->add<BoardBlockSetBlocksState>(set);
    auto* counts = before->add<BoardMoveConstraintState>();
    // Right and left again: the set is back in its place with the same blocks, but two moves have
    // been counted. So the groups agree while the counters have changed.
    make("RL");
    after->add<BoardBlockSetState>(set);
    after->add<BoardBlockSetBlocksState>(set);
    EXPECT_TRUE(before->compare(after)) << "counters are nothing to compare by";
    EXPECT_TRUE(counts->isChanged());
    // The comparison isn't symmetric. A group without states agrees with the full one, but the
    // full one misses its states in the empty group.
    EXPECT_TRUE(empty->compare(before));
    EXPECT_FALSE(before->compare(empty));

    make("RD");
    EXPECT_TRUE(place->isChanged() && members->isChanged());
    members->restore();
    EXPECT_EQ(set->getBlocks().size(), 2u);
    EXPECT_TRUE(place->isChanged()) << "each restores only its own";
    place->restore();
    EXPECT_FALSE(place->isChanged());
    // The counters were recorded but not restored, so the drop still counts although its effect on
    // the set is gone.
    EXPECT_EQ(board()->getDropCount(), 1);
}

TEST_F(PlayedLevels, AreSearchedAgainAfterAPauseAndASearchThatIsBrokenOffTellsNobody) {
    load(PAIRS);
    Calculator* calculator = mode()->getSolutionCalculator();
    std::vector<std::size_t> answers;
    calculator->registerSolutionMonitor(
        Calculator::SolutionPrecision::First, definition, [&](auto& solutions) { answers.push_back(solutions.size()); },
        Calculator::RegistrationPolicy::Repeating, false);
    // Starts a search by hand, with one step, and breaks it off before it can end. No answer may
    // come from it. The pause of 2 s given to monitor is 120 frames: after 110 there is nothing,
    // after 130 the first answer of a fresh search, after 250 the second.
    calculator->setRunning(false);
    calculator->setStepMode(true);
    calculator->monitor(definition, 2);
    calculator->manualUpdate();
    calculator->setRunning(false);
    calculator->setStepMode(false);
    run.frames(110);
    EXPECT_THAT(answers, ElementsAre());
    run.frames(20);
    EXPECT_THAT(answers, ElementsAre(1u));
    run.frames(120);
    EXPECT_THAT(answers, ElementsAre(1u, 1u));
    calculator->unregisterSolutionMonitor(definition);
}

TEST_F(PlayedLevels, LetTheSearchBeWatchedStepByStep) {
    load(PAIRS);
    Calculator* calculator = mode()->getSolutionCalculator();
    const Block* block = board()->getCurrentBlockSet()->getBlocks()[0];
    const engine::Vec2 home = block->getGridPosition();
    calculator->setRunning(false);
    calculator->setAutoUpdate(false);
    calculator->setStepMode(true);
    std::vector<std::size_t> answers;
    calculator->registerSolutionMonitor(
        Calculator::SolutionPrecision::All, definition, [&](auto& solutions) { answers.push_back(solutions.size()); },
        Calculator::RegistrationPolicy::Repeating, false);
    calculator->monitor(definition, 0);
    wait(1);
    EXPECT_EQ(block->getGridPosition(), home) << "nothing happens by itself";
    // In step mode the search moves the real blocks, so a single step can be seen on the board.
    calculator->manualUpdate();
    EXPECT_NE(block->getGridPosition(), home);
    // Nobody has registered for Best, so this call adds no answer. The next one reaches the
    // monitor at once, with the empty list of a search that has just begun.
    calculator->fire(Calculator::SolutionPrecision::Best);
    calculator->fire(Calculator::SolutionPrecision::All);
    EXPECT_THAT(answers, ElementsAre(0u)) << "nothing has been found yet";
    for (int step = 0; step < 1000 && answers.size() == 1; ++step) calculator->manualUpdate();
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_GT(answers[1], 0u);
    // A search that has ended must leave the blocks where it found them, or the player would go on
    // from a position of the search.
    EXPECT_EQ(block->getGridPosition(), home);
}

}  // namespace
}  // namespace quorvel
