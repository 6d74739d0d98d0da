/*
 * Launches a whole game from a stored state and checks which message boxes are up after hints,
 * losses and the back button cross each other. Each test starts with play(), which closes the
 * opening box and leaves the level ready; fingers and waits then drive the run, and boxes() reads
 * the result from the message registry. That string has a space after each name, so "" means that
 * no box is up.
 */
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/shapes/BlockShapePreview.h"
#include "tests/games/quorvel/QuorvelGame.h"

using namespace quorvel;

namespace {

// What is said about hints, in the second level of the fourth chapter.
struct HintBoxes : QuorvelGame {
    void play() {
        // The stored state gives two hints. A second play() in the same test launches from this
        // text again, so hint counts in later expectations start from 2.
        launch(
            "-FirstTimePlay 0\n-AutoSolveHintEnabled 1\n-HintCount 2\n-UnlockedLevelPack 3\n-LevelStarPercentage 2\n"
            "4000 100");
        // A failed ASSERT leaves only play(), not the test that called it, so later failures may
        // stem from a box that was not closed here.
        ASSERT_TRUE(untilUncovered() && tap("call-for-action/boxButton"));
        seconds(1);
    }
    static void lose() { controller()->showGameOverLayer(QRVGameplayController::GameOverReason::NoSolution); }
    static std::string boxes() {
        std::string names;
        for (const auto& box : modal::MessageRegistry::getInstance()->getAllDisplayedMessages())
            names += box->getName() + " ";
        return names;
    }
    static engine::Node* bulb() { return session()->getScene()->getHintButton(); }
    static HintManager* hints() { return session()->getModel()->getHintManager(); }
};

}  // namespace

TEST_F(HintBoxes, AskingForAHintTooLateLeavesTheMessageOfTheLostLevel) {
    play();
    // The finger goes down on the bulb before the loss and comes up after it, so the release
    // arrives when the level is already lost.
    run().press(centreOf(bulb()));
    seconds(0.1f);
    lose();
    run().release();
    seconds(1);
    EXPECT_EQ(boxes(), "game-over ") << "lost under the finger";

    play();
    back();
    seconds(1);
    lose();
    seconds(1);
    // The result is used at once without a check, so back() must have put the pause menu up and
    // the loss must have left it registered.
    const engine::Node* menu = modal::MessageRegistry::getInstance()->getDisplayedMessage("pause");
    tap(menu->getPosition() + engine::Vec2(menu->getContentSize().width - 60, 22.5f));  // "Use a hint"
    seconds(1);
    EXPECT_EQ(boxes(), "game-over ") << "lost behind the menu";
    EXPECT_EQ(hints()->getCount(), 2);
}

TEST_F(HintBoxes, HintsRunOutOnlyWhenThereAreNone) {
    play();
    tap(centreOf(bulb()));
    seconds(0.6f);
    back();
    seconds(0.7f);
    ASSERT_EQ(boxes(), "pause ") << "in place of the box over the hint";
    tap(engine::Vec2(160, 470));
    run().frames(2);
    ASSERT_TRUE(controller()->isSolving());
    // The first hint is being played out now. This second tap must neither spend the other hint (2
    // - 1 = 1) nor open a box.
    tap(centreOf(bulb()));
    seconds(0.2f);
    EXPECT_EQ(hints()->getCount(), 1);
    EXPECT_EQ(boxes(), "");
}

TEST_F(HintBoxes, WonHintsCanBeSeenOverALostLevel) {
    play();
    lose();
    controller()->showRewardLayer(session()->getScene()->createHintButton(true, 128));
    // The stock changes while the reward is on its way in, and its box must still show a label to
    // tap.
    hints()->addHints(1);  // one has come by itself
    seconds(1);
    engine::Node* reward = find("reward/boostCountLabel");
    ASSERT_TRUE(reward) << "an empty box";
    tap(centreOf(reward));
    seconds(1);
    EXPECT_EQ(boxes(), "game-over ");
}

TEST_F(HintBoxes, AnyStockFitsItsDot) {
    play();
    // 2 from the stored state + 1232 = 1234, a label of four digits, which must stay narrower than
    // the circle around it.
    hints()->addHints(1232);
    EXPECT_EQ(textOf("boostCountLabel"), "1234");
    EXPECT_LT(muvex::nodehelper::width(find("boostCountLabel")), muvex::nodehelper::width(find("boostCountCircle")));
}

TEST_F(HintBoxes, InAWideWindowTheBulbStandsBelowTheGoal) {
    // The size has to be set before play(), because the launch happens in there.
    settings.width = 960;
    settings.height = 640;
    play();
    const engine::Node* goal = session()->getScene()->getBlockShapePreview();
    // Half the goal's height leads from its centre to its lower edge. For a goal 100 high the
    // centres must lie more than 50 + 25 = 75 apart.
    EXPECT_GT(centreOf(goal).y - centreOf(bulb()).y, goal->getContentSize().height / 2 + 25);
}
