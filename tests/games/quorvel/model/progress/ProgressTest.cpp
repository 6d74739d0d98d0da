/*
 * Reads start values from a text file into the session's store, and finds the furthest level from
 * the stored percentages. Both tests work on the session that Progress has just made, so what they
 * don't set keeps the session's own defaults.
 */
#include "engine/files/Files.h"
#include "quorvel/model/levels/GameLevelId.h"
#include "tests/games/quorvel/model/progress/Progress.h"

using quorvel::AppSession;
using quorvel::GameLevelId;

using ProgressTest = Progress;

TEST_F(ProgressTest, AFileOverridesWhatIsStored) {
    run.allowError("\"Nonsense\"");
    run.allowError("AppSession");  // says that one number is left over
    // Just the group named bootstrap counts, so menu wins over promo. A list starts with how many
    // numbers follow: in 3 1 4 the pair 3 1 unlocks character 3, while the 4 has no partner and
    // unlocks nothing.
    engine::Files::get().writeText("bootstrap_vars.txt",
                                   "other\n-StartOption promo\n"
                                   "bootstrap\n-StartOption menu\n-MusicEnabled 0\n-SfxEnabled 5\n"
                                   "-ChapterStarsPercentage 2\n2 80\n-CharacterUnlocked 3\n3 1 4\n"
                                   "-LevelStarPercentage 4\n1000 100 1001 45\n-Nonsense 3\n");
    AppSession::instance->loadConfig("bootstrap_vars.txt");

    EXPECT_EQ(stored(AppSession::StartOption)->getstring(), "menu");
    EXPECT_FALSE(stored(AppSession::MusicEnabled)->getbool());
    // The 5 has become a true boolean, not a number that merely counts as true.
    EXPECT_EQ(stored(AppSession::SfxEnabled)->get(), engine::Value(true));
    EXPECT_EQ(stored(AppSession::ChapterStarsPercentage)->index(2)->getint(), 80);
    EXPECT_TRUE(stored(AppSession::CharacterUnlocked)->index(3)->getbool());
    EXPECT_FALSE(stored(AppSession::CharacterUnlocked)->index(4)->getbool());
    EXPECT_EQ(stored(AppSession::LevelStarPercentage)->index(1001)->getint(), 45);
    EXPECT_EQ(stored(AppSession::MoveSensitivity)->getint(), 30) << "what the file doesn't name stays";
}

TEST_F(ProgressTest, TheFurthestLevelIsTheLastOneWithStars) {
    EXPECT_EQ(AppSession::instance->getMaxLevel()->encode(), 1000);
    // A code is (pack + 1) * 1000 + level, both from 0: 2007 is level 7 of pack 1 and lies beyond
    // 1003.
    for (const int code : {1003, 2007}) stored(AppSession::LevelStarPercentage)->index(code)->setint(45);
    const GameLevelId* furthest = AppSession::instance->getMaxLevel();
    EXPECT_EQ(furthest->getPack(), 1);
    EXPECT_EQ(furthest->getLevel(), 7);
}
