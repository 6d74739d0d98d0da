/*
 * Tests the tools that make levels: growing and splitting shapes, the text form of levels, the
 * review that refuses unfair ones, the search's memory of visited places, and the maker that turns
 * wishes into levels. Text is the common thread, since LevelText reads both finished levels and
 * wishes and can write levels back, which lets whole levels be compared as strings. Where chance
 * is involved a seed fixes it, or equal input must give equal output.
 */
#include "engine/base/Random.h"
#include "quorvel/model/editor/EditorStage.h"
#include "quorvel/model/editor/LevelMaker.h"
#include "quorvel/model/editor/LevelText.h"
#include "tests/ErrorLines.h"

#include <gtest/gtest.h>

#include <algorithm>
#include "quorvel/model/editor/LevelRehearsal.h"
#include "quorvel/model/editor/LevelReview.h"
#include "quorvel/model/progress/LevelGrade.h"

namespace quorvel {
namespace {

TEST(EditorStage, GrowsShapesAndSplitsThem) {
    engine::seedRandom(5);
    EditorStage stage;
    for (int size = 1; size <= 12; ++size) {
        stage.generateShape(size);
        const Points shape = stage.getPoints();
        ASSERT_EQ(static_cast<int>(shape.size()), size);
        for (std::size_t i = 1; i < shape.size(); ++i) {
            // A squared distance of 1 means side by side; a diagonal neighbour would have 2. So
            // the shape hangs together at each stage of its growth.
            EXPECT_TRUE(std::any_of(shape.begin(), shape.begin() + static_cast<long>(i), [&](const engine::Vec2& cell) {
                return (cell - shape[i]).lengthSquared() == 1;
            })) << "each cell touches an earlier one";
        }

        // Three checks make this a true division of the shape: no cell is used twice, each lies
        // within the shape, and the numbers of cells agree.
        ASSERT_TRUE(stage.generateSmallerShapes(3, 1));
        Points pieces;
        for (const Points& piece : stage.getShapes()) {
            EXPECT_LE(piece.size(), 3u);
            for (const engine::Vec2& cell : piece) {
                EXPECT_EQ(std::count(pieces.begin(), pieces.end(), cell), 0);
                EXPECT_TRUE(stage.contains(static_cast<int>(cell.x), static_cast<int>(cell.y)));
                pieces.push_back(cell);
            }
        }
        EXPECT_EQ(pieces.size(), shape.size());
    }
    EXPECT_FALSE(stage.generateSmallerShapes(5, 6)) << "no piece has more than five cells";
}

TEST(LevelText, ComesBackAsItWasWritten) {
    const std::string text =
        "level -size 12 -tag mirrorShapesTutorial\n"
        "blank -at 3 3 -shape .x/xx\n"
        "spike -at 5 4 -shape x\n"
        "stage -type nobounce_collective -color 1 -offset 2 -build x./x./xx -piece xx\n"
        "block -at 4 6 -shape xx\n"
        "level -size 10\n"
        "stage -type simple_iterative -color 3 -offset 0 -build xxx/.x. -piece x\n";
    const auto levels = LevelText::read(text, "levels");
    ASSERT_EQ(levels.size(), 2u);
    // Writing must give the very same text, with options in the same order, so the text above has
    // to keep to the writer's form.
    EXPECT_EQ(LevelText::write(levels[0]) + LevelText::write(levels[1]), text);
    // Shapes are drawn from the top down while y grows upwards. The last row xx of x./x./xx is
    // therefore y = 0 and gives (0, 0) and (1, 0), and the two rows above give (0, 1) and (0, 2).
    EXPECT_EQ(levels[0]->getBoardStage(0)->points, Points({{0, 0}, {1, 0}, {0, 1}, {0, 2}}));
    EXPECT_EQ(levels[0]->getBoardStage(0)->spawnPoints[1], Points({{4, 6}, {5, 6}}));

    ErrorLines errors;
    // Reading goes on after an error, so the level itself is still returned.
    EXPECT_EQ(LevelText::read("stage -type simple_iterative level -sise lava -at 3 3", "levels").size(), 1u);
    EXPECT_EQ(errors.count(), 3u) << "a stage of no level, a strange wish and a strange thing";
}

TEST(LevelReview, RefusesWhatIsUnfair) {
    const std::pair<const char*, const char*> cases[] = {
        {"-build x/x/x block -at 5 5 -shape x/x", ""},
        {"-build x/x/x block -at 7 8 -shape x/x", "the piece starts touching a block"},
        {"-build x/x/x -piece x/x block -at 5 5 blank -at 7 9", "the piece starts in mid-board"},
        {"-build x/x/x block -at 5 5", "it can't be solved"},
        {"-build xx -piece xx", "a piece is as large as its shape"},
    };
    for (const auto& [text, flaw] : cases) {
        // An empty flaw means that the level is fair. The text goes straight after the stage, so
        // each case adds its shape, pieces and blocks to that one stage.
        EXPECT_EQ(
            LevelReview::findFlaw(LevelText::read(std::string("level stage -type simple_collective ") + text, "")[0]),
            flaw)
            << text;
    }
    // A name doesn't depend on place, turn or mirroring. The second shape lies on its side with
    // the extra cell at the other end, so it takes a reflection to match the first. With that cell
    // in the middle, as below, it is another shape.
    EXPECT_EQ(LevelReview::nameShape({{0, 0}, {1, 0}, {0, 1}, {0, 2}}),
              LevelReview::nameShape({{5, 5}, {6, 5}, {7, 5}, {5, 6}}));
    EXPECT_NE(LevelReview::nameShape({{0, 0}, {1, 0}, {0, 1}, {0, 2}}),
              LevelReview::nameShape({{5, 5}, {6, 5}, {7, 5}, {6, 6}}));

    std::string stars;
    for (const int moves : {9, 10, 12, 13, 16, 17, 99})
        stars += std::to_string(LevelGrade::of(moves, LevelReview::getStarMarks(10), 8).stars);
    // With 10 as the measure, up to 12 moves earn three stars, up to 16 two, and more still one.
    EXPECT_EQ(stars, "3332211");
}

TEST(SolutionTracker, KnowsWhereTheSetHasBeenAndWhatLiesBesideIt) {
    const auto levels =
        LevelText::read("level stage -type simple_collective -build x/x/x -piece xx block -at 7 9 block -at 9 10 ", "");
    LevelRehearsal rehearsal(levels[0]);
    ASSERT_TRUE(rehearsal.layStage(0));
    BoardSolutionTracker* tracker = rehearsal.createSearch()->getCurrentTracker();
    const engine::Vec2 start = rehearsal.getPiece()->getPivot();
    rehearsal.getBoard()->pushMode(GameBoard::Mode::Searching);
    // The piece starts on (7, 10) and (8, 10). With the block at (9, 10) it makes a row of three,
    // the wanted shape on its side; with the one below at (7, 9) it makes a corner.
    EXPECT_TRUE(tracker->matchesShapeAtDir(BlockDirection::RIGHT));
    EXPECT_FALSE(tracker->matchesShapeAtDir(BlockDirection::DOWN));
    // The start counts as visited for the direction in which the piece came in, but not for the
    // opposite one: place and direction are remembered together.
    EXPECT_FALSE(tracker->canMarkStaticGrid(start, BlockDirection::DOWN));
    EXPECT_TRUE(tracker->canMarkStaticGrid(start, BlockDirection::UP));
    EXPECT_TRUE(tracker->markDynamicGrid(start, BlockDirection::DOWN));
    // This wipes the marks from the board, and the tracker then puts its own back. So marking the
    // same place again is refused, as it would be without the interruption.
    rehearsal.getBoard()->clearGridFlag();
    tracker->restoreTrackerState();
    EXPECT_FALSE(tracker->markDynamicGrid(start, BlockDirection::DOWN));
    rehearsal.getBoard()->popMode();
}

TEST(LevelMaker, FindsTheSameLevelsForTheSameWishes) {
    const std::string wishes = "make -count 3 -type all_collective -stages 2 -length 8 14 -blanks 2 -spikes 2 -traps";
    auto make = [&](const std::string& more) {
        std::string text;
        // The extra text lands in the first wish, before the second make begins. Thus a seed given
        // there is an option of the first wish.
        for (const auto& level : LevelText::read(wishes + more + " make -cells 6 6 -stages 2", "wishes")) {
            EXPECT_EQ(level->findFault(), "");
            EXPECT_EQ(level->getBoardStageCount(), 2);
            text += LevelText::write(level);
        }
        return text;
    };
    const std::string levels = make("");
    EXPECT_EQ(make(""), levels);
    EXPECT_NE(make(" -seed 500"), levels);

    ErrorLines errors;
    // A wish that can't be met gives one error and no level, not a faulty one.
    EXPECT_TRUE(LevelText::read("make -cells 1 1", "wishes").empty());
    EXPECT_EQ(errors.count(), 1u);
}

}  // namespace
}  // namespace quorvel
