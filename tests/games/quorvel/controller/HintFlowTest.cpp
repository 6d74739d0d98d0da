/*
 * Plays one hint from the button to the won level. A watched video fills the empty stock with
 * three hints, one of them is spent, and the solver then finishes the level. Later taps land on
 * boxes that earlier steps opened, so those boxes are asserted first.
 */
#include "engine/services/Ads.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "tests/games/quorvel/QuorvelGame.h"

using namespace quorvel;

TEST_F(QuorvelGame, AVideoBringsHintsThatFinishTheLevel) {
    launch("-FirstTimePlay 0\n-AutoSolveHintEnabled 1\n-StartOption level\n-UnlockedLevelPack 2");
    seconds(1);
    level()->setPack(2);
    level()->setLevel(2);  // a shape that is gathered in one go
    controller()->hideCurrentGameplayOverlayLayer();
    controller()->loadGameDef();
    controller()->loadGameLevel(GameLevelLoadSource::Selected);
    seconds(3);
    auto* registry = modal::MessageRegistry::getInstance();
    registry->hideAll();
    seconds(1);

    auto* hints = session()->getModel()->getHintManager();
    // No hint in stock and a wait of 300 seconds: the tap on the button has to open the options,
    // and time alone can't add a hint during the test.
    hints->setAvailability(0, 300);
    engine::Ads::get().setAnswer(engine::Ads::Answer::Everything);
    tap(centreOf(session()->getScene()->getHintButton()));
    seconds(1.2f);
    ASSERT_TRUE(registry->getDisplayedMessage("hint-options"));
    const engine::Vec2 middle(160, 235);
    run().tap(middle);
    ASSERT_TRUE(until([&] { return registry->getDisplayedMessage("reward") != nullptr; }, 5));
    EXPECT_EQ(hints->getCount(), 3);
    seconds(2);
    run().tap(middle);  // the hint itself
    EXPECT_EQ(hints->getCount(), 2);
    EXPECT_FALSE(registry->getDisplayedMessage("reward"));
    EXPECT_TRUE(until([] { return controller()->getCompletionLayer() != nullptr; }, 30));
    EXPECT_FALSE(registry->getDisplayedMessage("solving"));
    EXPECT_TRUE(stored(AppSession::Achievement_UsedAHint)->getbool());
    // The Ads object is shared by the whole program, so later tests would otherwise get this
    // answer too.
    engine::Ads::get().setAnswer(engine::Ads::Answer::NotAvailable);
}
