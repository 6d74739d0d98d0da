/*
 * Checks how a number of moves becomes percent, stars and a rating, and how the percent is kept
 * for a level and its chapter. The first test compares fixed cases and stores nothing. The second
 * writes through the store that Progress sets up and reads both values back.
 */
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/model/progress/LevelGrade.h"
#include "tests/games/quorvel/model/progress/Progress.h"

namespace quorvel {
namespace {

TEST(LevelGradeTest, ComparesThePlayerWithTheBestSolutions) {
    struct Case {
        int moves;
        std::vector<int> solutions;
        int count;
        int percent;
        int stars;
        const char* rating;
    };
    // The percent fits the share of the count that isn't quicker than the player: 6 moves against
    // 5, 6, 8, 8 leave 3 of 4, so 75, and 6 of 7 is cut to 85. Whoever is slower than all keeps
    // the last place, 1 of 3 or 33, and 1 of 200 is raised to 1.
    const Case cases[] = {
        {5, {5, 6, 8}, 3, 100, 3, "perfect"},
        {4, {5, 6, 8}, 3, 100, 3, "perfect"},
        {7, {5, 6, 8}, 3, 33, 1, "you-did-it"},
        {9, {5, 6, 8}, 3, 33, 1, "you-did-it"},
        {6, {5, 6, 8, 8}, 4, 75, 2, "very-nice"},
        {6, {5, 6}, 20, 95, 3, "excellent"},
        {6, {5, 6}, 7, 85, 2, "excellent"},  // the level list shows as many stars
        {9, std::vector(200, 5), 200, 1, 1, "you-did-it"},
        {7, {5, 6, 8, 9}, 5, 60, 1, "very-nice"},
        {50, {}, 0, 100, 3, "perfect"},
    };
    for (const Case& c : cases) {
        const LevelGrade grade = LevelGrade::of(c.moves, c.solutions, c.count);
        EXPECT_EQ(grade.percent, c.percent) << c.moves << " moves, " << c.count << " solutions";
        EXPECT_EQ(grade.stars, c.stars) << c.percent;
        EXPECT_STREQ(grade.rating, c.rating) << c.percent;
    }
}

TEST_F(Progress, KeepsTheBestGradeOfALevel) {
    const auto* level = GameLevelId::create(2, 7);
    const auto store = [&](int percent) { return LevelGrade{percent, 1, ""}.store(level); };
    const auto ofLevel = [&] { return stored(AppSession::LevelStarPercentage)->index(level->encode())->getint(); };
    const auto ofChapter = [&] { return stored(AppSession::ChapterStarsPercentage)->index(2)->getint(); };
    // The chapter gains just what the level gains: 40 + 50 is 90, the 33 changes nothing, and 66
    // adds 16, which makes 106.
    stored(AppSession::ChapterStarsPercentage)->index(2)->setint(40);
    EXPECT_TRUE(store(50));
    EXPECT_FALSE(store(33));
    EXPECT_TRUE(store(66));
    EXPECT_FALSE((LevelGrade{100, 3, ""}).store(GameLevelId::create(2, -1))) << "made by chance";
    EXPECT_EQ(ofLevel(), 66);
    EXPECT_EQ(ofChapter(), 106);
}

}  // namespace
}  // namespace quorvel
