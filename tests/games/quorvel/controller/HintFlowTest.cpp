#include "engine/scene/Label.h"
#include "engine/services/Ads.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/model/board/MainGameBoard.h"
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
    engine::Ads::get().setAnswer(engine::Ads::Answer::NotAvailable);
}

TEST_F(QuorvelGame, AHintLeavesTheLastSwipeToWhoeverWantsIt) {
    const auto rating = [this] {
        const auto* label = dynamic_cast<engine::Label*>(find("rating"));
        return label ? label->getString() : "";
    };
    for (const bool takesOver : {true, false}) {
        launch("-FirstTimePlay 0\n-AutoSolveHintEnabled 1\n-HintCount 5\n-StartOption none\n-UnlockedLevelPack 2");
        level()->setPack(1);
        level()->setLevel(1);  // one drop at the right place
        controller()->loadGameDef();
        controller()->loadGameLevel(GameLevelLoadSource::Selected);
        seconds(3);
        modal::MessageRegistry::getInstance()->hideAll();
        seconds(1);
        tap(centreOf(session()->getScene()->getHintButton()));

        const MainGameBoard* board = session()->getScene()->getMainGameBoard();
        ASSERT_TRUE(until([&] { return controller()->isSolving() && board->getMoveCount() > 0; }, 10));
        ASSERT_TRUE(until([&] { return !board->isUpdateEnabled(); }, 5)) << "the glove waits before it drops";
        if (takesOver) {
            run().press({160, 200});
            run().frame();
            EXPECT_FALSE(controller()->isSolving());
            run().move({160, 110}, 20);
            run().release();
        }
        ASSERT_TRUE(until([&] { return !rating().empty(); }, 10));
        EXPECT_EQ(rating(), "Perfect!");
    }
}
