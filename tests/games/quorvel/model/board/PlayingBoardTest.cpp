/*
 * Plays on a full board through its public moves and through automatic controls, and compares what
 * the board tells its listeners. The fixture's set starts in column 6 near the top; a test steers
 * it, lets frames pass with update, and reads the events with takeTold in the order they came.
 * Moves take effect at once, whereas drops and controls need frames to run. Further tests cover
 * the hint drawer and the spawner, which must respect the set's place.
 */
#include "engine/base/Dictionary.h"
#include "quorvel/controller/steering/BoardAutopilotSolveControl.h"
#include "quorvel/controller/steering/BoardAutopilotUndoControl.h"
#include "quorvel/controller/steering/BoardMoveAroundControl.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/hints/SolutionDrawer.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"
#include "tests/games/quorvel/PlayingBoard.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using engine::Vec2;
using muvex::EventDispatcher;
using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(PlayingBoard, CountsMovesAndDropsAndTellsThem) {
    board->moveLeft();
    board->moveLeft();
    board->moveRight();
    EXPECT_EQ(takeTold(), "left left right ");
    EXPECT_EQ(board->getMoveCount(), 3);

    board->dropDown();
    // A refused move is neither told nor counted, so the count stays at 3. The drop has a counter
    // of its own and doesn't add to the moves.
    board->moveLeft();  // refused while it flies
    update(20);
    EXPECT_EQ(takeTold(), "starts down turns lands ");
    // Two left and one right lead from column 6 to 5. At the bottom the set has turned round, so
    // its own up now points at the wall it has just reached.
    EXPECT_EQ(place(), Vec2(5, 1));
    EXPECT_EQ(board->getMoveCount(), 3);
    EXPECT_EQ(board->getDropCount(), 1);

    board->dropUp();  // against the wall behind it
    EXPECT_EQ(board->getDropCount(), 1);
}

TEST_F(PlayingBoard, LosesTheLevelAtTheMoveLimit) {
    board->setMoveConstraint(2);
    board->moveLeft();
    board->moveLeft();
    const Vec2 before = place();
    takeTold();
    // The limit of 2 allows two whole moves. The third loses the level instead of being carried
    // out, so there is no "left " and the place is unchanged.
    board->moveLeft();
    EXPECT_EQ(takeTold(), "lost ");
    EXPECT_EQ(place(), before);
}

TEST_F(PlayingBoard, WaitsUntilANewSetIsInPlace) {
    board->getBlockSetFactory()->push({{0, 0}}, 0, BlockColor::Red);
    board->setInputEnabled(false);
    ASSERT_TRUE(board->generateNewBlockSet());
    const Vec2 before = place();
    board->moveLeft();
    board->dropDown();
    EXPECT_EQ(place(), before);
    // Input was switched off above and isn't switched on here: the board does that itself once the
    // set is in place, within these 35 frames.
    run.frames(35);
    board->moveLeft();
    EXPECT_NE(place(), before);
    EXPECT_FALSE(board->generateNewBlockSet()) << "there are no more";
}

TEST_F(PlayingBoard, GivesColourlessBlocksTheColourOfTheSetThatEatsThem) {
    Block* block = board->createBlock(6, 5, BlockColor::LightGray, true);
    // The block is entered by hand in the list of spawned blocks, to show that being eaten takes
    // it out again.
    mode->getSpawnedBlocks().pushBack(block);
    board->dropDown();
    update(20);
    EXPECT_EQ(takeTold(), "starts down eats turns lands ");
    EXPECT_EQ(block->getColor(), BlockColor::Red);
    EXPECT_TRUE(mode->getSpawnedBlocks().empty());
}

TEST_F(PlayingBoard, TurnsWithASetThatGoesRoundTheCorner) {
    for (int i = 0; i < 3; ++i) board->moveRight();
    takeTold();
    // The fourth step right meets the border, and the set goes on round the corner, falling LEFT
    // instead of DOWN. The turn is told before the move that caused it.
    board->moveRight();
    EXPECT_EQ(takeTold(), "turns bounces right ");
    EXPECT_EQ(board->getBlockSetDirection(), BlockDirection::LEFT);

    board->setWallBounceEnabled(false);
    // Twelve steps are more than the ten free cells of a side, so the set surely reaches the wall,
    // where it now stays without turning.
    for (int i = 0; i < 12; ++i) board->moveRight();
    EXPECT_EQ(board->getBlockSetDirection(), BlockDirection::LEFT);
}

TEST_F(PlayingBoard, TurnsSetsButTellsNothingWhileTheSearchTriesMoves) {
    board->pushMode(GameBoard::Mode::Searching);
    stage->setViewEnabled(false);
    BlockSet* set = board->getCurrentBlockSet();
    // The set is moved directly, not through the board's moves, as a search does. The rules for
    // turning still hold, at the corner and at the far side, but there are no events and no
    // counts.
    for (int i = 0; i < 4; ++i) set->moveRight(true);
    EXPECT_EQ(set->getDirection(), BlockDirection::LEFT);
    set->beginFall();
    // moveDown does the work and returns false when the fall is over.
    while (set->moveDown(true)) {
    }
    EXPECT_EQ(set->getDirection(), BlockDirection::RIGHT);
    stage->setViewEnabled(true);
    board->popMode();
    EXPECT_EQ(takeTold(), "");
    EXPECT_EQ(board->getMoveCount() + board->getDropCount(), 0);
}

TEST_F(PlayingBoard, LosesTheMarksOfAHintWhereASetPasses) {
    BlockGridCell* cell = board->getBlockCellAt(5, 10);
    EXPECT_EQ(board->getBlockCellAt(0, 5)->createCollectible(nullptr), nullptr) << "none on the border";
    BoardCollectible* mark = cell->createCollectible(nullptr);
    ASSERT_TRUE(mark);
    // A cell holds one mark: creating a second gives null, while getOrCreateCollectible hands back
    // the first. After the set has passed, the pointer mark must not be used.
    EXPECT_EQ(cell->createCollectible(nullptr), nullptr);
    EXPECT_EQ(cell->getOrCreateCollectible(nullptr), mark);
    board->moveLeft();
    EXPECT_EQ(cell->getCollectible(), nullptr);
}

TEST_F(PlayingBoard, LosesTheLevelOnASpike) {
    board->addSpikeBlockAt(6, 5);
    board->dropDown();
    update(20);
    EXPECT_EQ(takeTold(), "starts down lost ");
    EXPECT_TRUE(board->getCurrentBlockSet()->isStopped());
}

TEST_F(PlayingBoard, LosesTheLevelOnABlockThatIsHeldBackAndTakesItsColour) {
    Block* held = board->createBlock(6, 5, BlockColor::Blue, true);
    held->setType(BlockType::Held);
    board->dropDown();
    update(20);
    EXPECT_EQ(takeTold(), "starts down lost ");
    // The block joins the set and the set takes its colour, the reverse of a colourless block,
    // which takes the colour of the set.
    EXPECT_TRUE(board->getCurrentBlockSet()->containsBlock(held));
    EXPECT_EQ(board->getCurrentBlockSet()->getBlockSetColor(), BlockColor::Blue);
}

TEST_F(PlayingBoard, IsSteeredByAQueueOfSteps) {
    auto* control = BoardMoveAroundControl::create();
    // Positive numbers go right, negative ones left, and each unit is a move of its own, told
    // separately.
    control->addH(2);
    control->addH(-1);
    board->setControl(control);
    update(1 + 4 * 3 + 60);
    EXPECT_EQ(takeTold(), "right right left ");
}

TEST_F(PlayingBoard, IsSolvedByTheBestSolution) {
    using Action = BlockSolver::AdvancedByAction;
    // Builds a chain from the last action to the first: the summary points at the final state and
    // each state's previous at the one before it. So the lists below are read backwards.
    auto solution = [&](std::vector<Action> actions) {
        auto* summary = engine::autoreleased(new BoardSolutionSummary);
        ExtendedBlockSetState* later = nullptr;
        for (Action action : actions) {
            auto* state = engine::autoreleased(new ExtendedBlockSetState);
            state->action = action;
            if (later) {
                later->previous = state;
            } else {
                summary->setDebugState(state);
            }
            later = state;
            ++summary->moves;
        }
        return summary;
    };
    auto* calculator = static_cast<AskedCalculator*>(mode->getSolutionCalculator());
    std::vector<bool> outcomes;
    auto control = engine::RefPtr<BoardAutopilotSolveControl>(BoardAutopilotSolveControl::create(2));
    control->setRequireBestSolution(true);
    control->setCompletionCallback([&](bool success) { outcomes.push_back(success); });
    board->setControl(control);
    update(10);
    EXPECT_FALSE(control->isSolutionFound());

    // The last state stands first.
    calculator->answer(control, {solution({Action::MoveLeft, Action::MoveLeft, Action::MoveLeft, Action::None}),
                                 solution({Action::MoveRight, Action::DropDown, Action::None})});
    update(60);
    EXPECT_EQ(takeTold(), "starts down turns lands right ");
    EXPECT_THAT(outcomes, ElementsAre(true));
}

TEST_F(PlayingBoard, ShowsOnlyTheWayOfThePieceThatIsHere) {
    BlockSet* here = board->getCurrentBlockSet();
    BlockSet* next = engine::autoreleased(new BlockSet(board));
    ExtendedBlockSetState* last = nullptr;
    // Unlike above, the states are listed first to last. The exchange makes the former last state
    // the previous of the new one, so last ends at (7, 6) and leads back to (3, 4).
    for (const auto& [set, cell] : {std::pair(here, Vec2(3, 4)), {here, {3, 5}}, {next, {7, 5}}, {next, {7, 6}}}) {
        auto* state = engine::autoreleased(new ExtendedBlockSetState);
        state->set(set, here->getParameters(), {cell}, {0});
        state->previous = std::exchange(last, state);
    }
    auto* way = engine::autoreleased(new BoardSolutionSummary);
    way->setDebugState(last);
    EXPECT_TRUE(engine::autoreleased(new SolutionDrawer(true, false))->draw(board, way).empty());
}

TEST_F(PlayingBoard, TakesMovesBackAsLongAsThereAreSome) {
    for (int undos : {0, 1, 5}) {
        mode->undos = undos;
        std::vector<bool> outcomes;
        auto* control = BoardAutopilotUndoControl::create(3);
        control->setCompletionCallback([&](bool success) { outcomes.push_back(success); });
        board->setControl(control);
        update(20);
        // The callback comes exactly once. One undo is enough for success, though 3 is passed to
        // create; it fails only when there was nothing to take back.
        EXPECT_THAT(outcomes, ElementsAre(undos > 0));
    }
}

TEST_F(PlayingBoard, GetsLooseBlocksAwayFromTheSet) {
    auto spawner = engine::RefPtr<SpawnBlockManager>(SpawnBlockManager::create());
    spawner->setColor(BlockColor::Blue);
    // The cell is empty, yet refused with true and taken with false. The block placed here also
    // blocks the next shape.
    EXPECT_EQ(spawner->trySpawnAt({6, 8}, true), nullptr);
    EXPECT_NE(spawner->trySpawnAt({6, 8}, false), nullptr);

    BlockList shape;
    // (6, 8) is taken by now, so (6, 7), though free, must not be filled either.
    EXPECT_FALSE(spawner->spawnShapeWithExactPositions(shape, {{6, 7}, {6, 8}}, 101));
    EXPECT_THAT(shape, IsEmpty());
    EXPECT_EQ(board->getBlockAt(6, 7), nullptr) << "all or nothing";
    EXPECT_TRUE(spawner->spawnShapeWithExactPositions(shape, {{2, 2}, {2, 3}}, 101));
    EXPECT_EQ(shape.size(), 2u);

    spawner->setMaxSpawnCount(3);
    // Four cells exceed the limit of 3, so nothing is placed and the limit remains whole. The
    // blocks placed before don't use it up: three single spawns still succeed and the fourth
    // doesn't.
    EXPECT_FALSE(spawner->spawnShape(shape, {{0, 0}, {1, 0}, {2, 0}, {3, 0}}, 0));
    EXPECT_EQ(spawner->getMaxSpawnCount(), 3);
    for (int i = 0; i < 3; ++i) EXPECT_NE(spawner->spawn(), nullptr);
    EXPECT_EQ(spawner->spawn(), nullptr);

    for (int x = 1; x < 11; ++x) {
        for (int y = 1; y < 11; ++y) board->createBlock(x, y, BlockColor::Green, true);
    }
    // The limit is raised so that a failure can come only from the lack of room.
    spawner->setMaxSpawnCount(10);
    EXPECT_FALSE(spawner->spawnShape(shape, {{0, 0}}, 0)) << "a full board";
    EXPECT_EQ(spawner->spawn(), nullptr);
}

}  // namespace
}  // namespace quorvel
