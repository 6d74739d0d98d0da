/*
 * Plays the whole first chapter in one go: the first level by hand as a learner, the other nine
 * with the solver. After each level the complete screen is left by the back button, which brings
 * the next level. A second launch then checks that the progress was stored.
 */
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/screens/ChapterSelectLayer.h"
#include "quorvel/view/screens/GameplayChapterCompleteLayer.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"
#include "tests/games/quorvel/Learner.h"

namespace quorvel {
namespace {

class FirstChapter : public Learner {
protected:
    template <class Screen>
    static Screen* find() {
        return muvex::nodehelper::set(session()->getScene())->findchildbyclass<Screen>();
    }
    template <class Screen>
    bool leave() {
        // Waits for the screen to appear, so it can be called right after a level's last move. The
        // result tells whether the screen accepted the back button.
        if (!until([] { return find<Screen>() != nullptr; })) return false;
        seconds(3);
        const bool left = find<Screen>()->onBackButton();
        seconds(4);
        return left;
    }
    // The autopilot plays; the player only taps what lessons and messages ask for.
    bool solveLevel() {
        for (int second = 0; second < 120; ++second) {
            if (find<GameplayCompleteLayer>()) return true;
            if (second < 4) {
                run().tap({160, 70});   // "Continue"
                run().tap({209, 140});  // "Let's go"
            } else if (isPlaying() && looseBlock() && board()->isBoardEnabled() && !controller()->isSolving()) {
                // Runs again whenever the solver has stopped while a block is still loose, at most
                // once a second.
                controller()->solveMoves(100, false, true);
            }
            seconds(1);
        }
        return false;
    }
};

TEST_F(FirstChapter, IsPlayedFromTheFirstTouchToTheNextStart) {
    launch();
    seconds(4);
    learnToMove();
    drop();
    ASSERT_TRUE(leave<GameplayCompleteLayer>());

    for (int i = 1; i < 10; ++i) {
        // Levels are numbered from 1000 in this chapter, so i = 9 gives 1009, the tenth; the next
        // chapter starts at 2000.
        ASSERT_EQ(level()->encode(), 1000 + i);
        ASSERT_TRUE(solveLevel()) << "level " << i;
        ASSERT_TRUE(leave<GameplayCompleteLayer>());
    }
    ASSERT_TRUE(leave<GameplayChapterCompleteLayer>());
    EXPECT_EQ(level()->encode(), 2000);
    controller()->unloadGameLevel(GameLevelUnloadSource::Leave);
    controller()->showChapters(true);
    seconds(3);
    EXPECT_TRUE(find<ChapterSelectLayer>());
    quit();

    launch();
    seconds(3);
    // Packs count from 0 here, so 1 is the second chapter.
    EXPECT_EQ(stored(Key::UnlockedLevelPack)->getint(), 1);
    for (int i = 0; i < 10; ++i) EXPECT_GT(stored(Key::LevelStarPercentage)->index(1000 + i)->getint(), 0) << i;
    EXPECT_EQ(level()->encode(), 2000);
}

}  // namespace
}  // namespace quorvel
