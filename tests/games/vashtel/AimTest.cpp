/*
 * Flies whole runs of a level with two kinds of pilot, one that steers by what is ahead and one
 * that presses on a fixed beat, and compares their wins and combos. Both go through fly(), which
 * starts each run anew, lets the pilot act before each frame and adds up the results.
 */
#include "tests/games/vashtel/WorldStage.h"
#include "vashtel/model/walls/WallShredManager.h"

namespace vashtel {

// What somebody gets who looks before he lets go, and what a thumb gets that taps four times a second without looking.
class OrbitAim : public WorldStage {
protected:
    struct Outcome {
        int won = 0;
        int combos = 0;
    };

    Outcome fly(int level, int runs, const std::function<void(int frame)>& steer) {
        Outcome outcome;
        for (int i = 0; i < runs; ++i) {
            play::scene()->getJuiceBar()->setLevelIndex(level - 1);
            play::scene()->getJuiceBar()->advanceLevelIndex();  // nobody has crashed in it yet
            newRun();
            // At most 3600 frames, a minute of play; a run still going on by then isn't counted as
            // won.
            for (int frame = 0; frame < 60 * 60 && !isOver(); ++frame) {
                steer(frame);
                run().frame();
            }
            pilot.hold(false);
            outcome.won += play::controller()->isGameHasEnded() && !ship()->isDestroyed();
            outcome.combos += model()->getWallShredManager()->getHighestCombo();
        }
        return outcome;
    }
    Outcome look(int level, int runs) {
        return fly(level, runs, [this](int) { pilot.steer(); });
    }
    Outcome tapBlindly(int level, int runs) {
        return fly(level, runs, [this](int frame) { pilot.hold(frame % 15 < 6); });
    }

    static bool isOver() { return ship()->isDestroyed() || play::controller()->isGameHasEnded(); }
};

TEST_F(OrbitAim, BeforeTheFirstBandsEverybodyWinsButTheCombosAreForThoseWhoLook) {
    begin(4);
    const Outcome looking = look(4, 6), blind = tapBlindly(4, 6);
    EXPECT_EQ(looking.won, 6);
    EXPECT_EQ(blind.won, 6);
    EXPECT_GT(looking.combos, 6 * 2);
    EXPECT_EQ(blind.combos, 0);
}

TEST_F(OrbitAim, FromThereOnBlindTappingIsNoWayToWin) {
    begin(5);
    const Outcome looking = look(7, 20), blind = tapBlindly(7, 20);
    EXPECT_GE(looking.won, 15);
    // Whole numbers instead of a fraction: if looking wins 20 times, 4 * blind must be under 60,
    // so at most 14.
    EXPECT_LT(4 * blind.won, 3 * looking.won);
}

}  // namespace vashtel
