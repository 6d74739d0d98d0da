/*
 * Takes level definitions through their life as data: built in code, written as a property list,
 * read back, judged for faults and put in another order. The helpers supply the input, parse and
 * read from bare entries, stage from points. Reading is lenient, so a poor file still yields a
 * level, with defaults and counted errors, and findFault says separately whether a level can be
 * played.
 */
#include "engine/files/PropertyList.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/levels/BoardGameLevelSolutionDefinition.h"
#include "tests/ErrorLines.h"

#include <gtest/gtest.h>

namespace quorvel {
namespace {

using engine::RefPtr;
using Special = BoardGameSpecialBlockSet::SpecialBlockType;

// Puts the envelope round the entries, so that a test names just the keys it is about.
engine::Dictionary* parse(const std::string& entries) {
    return engine::parsePropertyList("<plist version=\"1.0\"><dict>" + entries + "</dict></plist>", "level");
}

RefPtr<BoardGameLevelDefinition> read(const std::string& entries) {
    auto level = RefPtr<BoardGameLevelDefinition>::adopt(new BoardGameLevelDefinition);
    level->fromDict(parse(entries));
    return level;
}

// The stage is autoreleased, so it needs an owner before the pool is emptied. The table in
// KnowsWhyItCantBePlayed makes its stages first and hands them to levels later, within the same
// test.
BoardStage* stage(BoardStageType type, Points points, std::vector<Points> spawned, BlockColor color = BlockColor::Red) {
    auto* made = engine::autoreleased(new BoardStage);
    made->type = type;
    made->points = std::move(points);
    made->spawnPoints = std::move(spawned);
    made->color = color;
    return made;
}

TEST(LevelDefinition, ComesBackFromItsFile) {
    BoardGameLevelDefinition level;
    level.setId(7);
    level.setBoardSize(12);
    level.setMoveConstraint(30);
    level.setNumMovesThreeStars(5);
    level.setNumMovesTwoStars(8);
    level.setTag("spikesTutorial");
    level.setDifficulty(3);
    level.setSpecialBlocks(Special::Blank, {{3, 4}, {3, 5}});
    level.setSpecialBlocks(Special::Spike, {{4, 4}});
    // A second call for Spike adds no second entry, and an empty list doesn't remove the first:
    // the copy below still has two, Blank and Spike.
    level.setSpecialBlocks(Special::Spike, {});
    level.add(stage(BoardStageType::AllCollective, {{0, 0}, {1, 0}}, {{{0, 0}}, {{5, 7}}}, BlockColor::Purple));
    level.getBoardStage(0)->vpoints = {{2, 2}};
    level.getBoardStage(0)->blockSetOffset = 9;

    const std::string file = engine::toPropertyList(*level.toDict());
    BoardGameLevelDefinition copy;
    copy.fromDict(engine::parsePropertyList(file, "level"));
    EXPECT_EQ(copy.getId(), 0) << "not in the file";
    EXPECT_EQ(copy.getMoveConstraint(), 0) << "levels are played without a limit";
    EXPECT_EQ(copy.getBoardSize(), 12);
    EXPECT_EQ(copy.getTag(), "spikesTutorial");
    EXPECT_EQ(copy.getDifficulty(), 3);
    EXPECT_FALSE(copy.isPinned());
    ASSERT_EQ(copy.getSpecialBlocks().size(), 2u);
    EXPECT_EQ(copy.getSpecialBlocks()[1]->type, Special::Spike);
    const BoardStage* stage = copy.getBoardStage(0);
    EXPECT_EQ(stage->type, BoardStageType::AllCollective);
    EXPECT_EQ(stage->color, BlockColor::Purple);
    EXPECT_EQ(stage->blockSetOffset, 9);
    EXPECT_EQ(stage->vpoints, Points({{2, 2}}));
    EXPECT_EQ(stage->spawnPoints, std::vector<Points>({{{0, 0}}, {{5, 7}}}));
    EXPECT_FALSE(copy.isStale());
    // The copy came back with a limit of 0, so the original gets the same before the two files are
    // compared.
    level.setMoveConstraint(0);
    EXPECT_EQ(engine::toPropertyList(*copy.toDict()), engine::toPropertyList(*level.toDict()));
}

TEST(LevelDefinition, TakesWhatItCanFromAPoorFile) {
    ErrorLines errors;
    const auto level = read(
        "<key>specialBlocks</key><array><dict><key>type</key><string>lava</string></dict></array>"
        "<key>stages</key><array><string>?</string><dict><key>type</key><string>Simple_Collective</string></dict></"
        "array>");
    EXPECT_EQ(errors.count(), 2u) << "no stage, no lava";
    EXPECT_EQ(level->getSpecialBlocks()[0]->type, Special::Blank);
    ASSERT_EQ(level->getBoardStageCount(), 1);
    // Simple_Collective, with its capitals, isn't taken for a known type. The stage is kept
    // without one, and no error is counted, as the two above belong to the question mark and to
    // lava.
    EXPECT_EQ(level->getBoardStage(0)->type, BoardStageType::None);
    EXPECT_EQ(level->getBoardStage(0)->color, BlockColor::Green);
}

TEST(LevelDefinition, KnowsWhyItCantBePlayed) {
    const Points pair = {{0, 0}, {1, 0}}, one = {{0, 0}};
    const auto collective = BoardStageType::SimpleCollective, iterative = BoardStageType::SimpleIterative;
    struct Case {
        int size;
        BoardStage* stage;
        const char* fault;
    };
    // The first list of spawn points may lie at 0, 0, while the later ones are held to the board:
    // at size 12, 10, 10 is fine and 5, 11 is not. An iterative stage may do without any list, but
    // not with an empty one.
    const Case cases[] = {
        {12, stage(collective, pair, {one, {{10, 10}}}), ""},
        {12, stage(iterative, pair, {}), ""},
        {8, stage(iterative, pair, {}), "its board is too small"},
        {12, nullptr, "it has no stage"},
        {12, stage(BoardStageType::None, pair, {one}), ""},
        {2000000000, stage(iterative, pair, {}), "its board is too large"},
        {12, stage(iterative, {{0, 0}, {1e9f, 0}}, {}), "a shape is too large"},
        {12, stage(iterative, pair, {{{0, 0}, {0, 30}}}), "a shape is too large"},
        {12, stage(collective, {}, {one}), "a stage asks for no shape"},
        {12, stage(collective, pair, {}), "a stage has no piece"},
        {12, stage(iterative, pair, {{}}), "a stage has no piece"},
        {12, stage(collective, pair, {pair}), ""},
        {12, stage(collective, pair, {one, {{5, 11}}}), "a block lies off the board"},
    };
    for (const Case& c : cases) {
        BoardGameLevelDefinition level;
        level.setBoardSize(c.size);
        if (c.stage) level.add(c.stage);
        EXPECT_EQ(level.findFault(), c.fault);
        // x = -1 is off the board at any size, so even the cases without a fault must get one now.
        level.setSpecialBlocks(Special::Blank, {{-1, 4}});
        EXPECT_NE(level.findFault(), "");
    }
}

TEST(LevelDefinition, ChangesTheOrderOfItsStages) {
    BoardGameLevelDefinition level;
    for (auto color : {BlockColor::Green, BlockColor::Red, BlockColor::Yellow}) {
        level.add(stage(BoardStageType::SimpleIterative, {{0, 0}}, {}, color));
    }
    auto order = [&] {
        std::string colors;
        for (const auto& stage : level.getBoardStages()) colors += std::to_string(static_cast<int>(stage->color));
        return colors;
    };
    // Entry i names the old index of the stage that goes to place i: 2, 0, 1 puts the last one
    // first, giving 201.
    level.setStagePermutation({2, 0, 1});
    EXPECT_EQ(order(), "201");
    EXPECT_TRUE(level.isStale());
    // Moves the first stage to the end, 201 to 012.
    level.setStageIndex(0, 2);
    EXPECT_EQ(order(), "012");
    level.removeFirstStageIndex();
    EXPECT_EQ(order(), "12");

    ErrorLines errors;
    // Two stages are left and three entries come, one of them out of range. The 5 is passed over,
    // and 1 and 0 still swap 12 into 21.
    level.setStagePermutation({1, 5, 0});
    EXPECT_EQ(errors.count(), 2u);
    EXPECT_EQ(order(), "21");
}

TEST(LevelSolutions, ComeBackFromTheirFile) {
    auto* solutions = BoardGameLevelSolutionDefinition::create();
    // Per stage its index, the count of its solutions, then each solution as moves and drops.
    solutions->stages = {{0, 2, {{3, 2}, {4, 1}}}, {1, 1, {{5, 0}}}};
    auto* copy = BoardGameLevelSolutionDefinition::create();
    copy->fromDict(engine::parsePropertyList(engine::toPropertyList(*solutions->toDict()), "solutions"));
    ASSERT_EQ(copy->stages.size(), 2u);
    EXPECT_EQ(copy->stages[0].solutionCount, 2);
    EXPECT_EQ(copy->stages[0].solutions[1].moves, 4);
    EXPECT_EQ(copy->stages[0].solutions[1].drops, 1);
    EXPECT_EQ(copy->stages[1].index, 1);
}

}  // namespace
}  // namespace quorvel
