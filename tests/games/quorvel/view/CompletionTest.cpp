/*
 * Plays the ends of levels and chapters and the boxes around them. The Completion tests tell the
 * controller directly that a level was won, while the QuorvelGame tests launch the game and wait
 * until a level is loaded. Results are read from the screens, the stored values and the level the
 * model points to. The last test goes through invitations: which one is shown next and how long a
 * closed one stays away.
 */
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/view/notifications/share/NotificationManager.h"
#include "quorvel/view/screens/GameplayChapterCompleteLayer.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"
#include "tests/games/quorvel/PuzzleStage.h"
#include "tests/games/quorvel/QuorvelGame.h"

namespace quorvel {
namespace {

class Completion : public PuzzleStage {
protected:
    int percent(int pack, int level) {
        return stored(AppSession::LevelStarPercentage)->index(GameLevelId::create(pack, level)->encode())->getint();
    }
};

TEST_F(Completion, CelebratesALevelAndLeadsOn) {
    model->getGameLevelId()->setLevel(8);
    controller->loadGameDef();
    // Against 5, 6, 8 and 9 moves, 6 have one quicker way, so 3 of 4 or 75 percent is stored for
    // level 8, and the model goes on to 9.
    controller->showLevelCompleteLayer(6, {5, 6, 8, 9}, 4);
    wait(5);
    EXPECT_EQ(percent(0, 8), 75);
    EXPECT_EQ(model->getGameLevelId()->getLevel(), 9);

    const auto find = [this] { return muvex::nodehelper::set(stage)->findchildbyclass<GameplayCompleteLayer>(); };
    auto* screen = find();
    ASSERT_TRUE(screen);
    EXPECT_TRUE(screen->onBackButton());
    EXPECT_FALSE(screen->onBackButton());  // it is leaving
    wait(1);
    EXPECT_FALSE(find());
}

TEST_F(Completion, TheBackKeyLeadsOnAtOnceAndATapBesideTheButtonNowhere) {
    controller->loadGameDef();
    controller->showLevelCompleteLayer(6, {5, 6, 8, 9}, 4);
    wait(0.6f);
    run.tap({160, 300});
    wait(1);
    // Touches stay enabled until the screen is being left, so they show whether a key or a tap has
    // led on.
    EXPECT_TRUE(controller->getCompletionLayer()->isTouchEnabled());
    run.key(static_cast<int>(engine::KeyCode::Escape));
    wait(0.1f);
    EXPECT_FALSE(controller->getCompletionLayer()->isTouchEnabled());
}

TEST_F(Completion, OneTapLeadsOnAlsoWhereABoxWasOpenAtTheWin) {
    controller->loadGameDef();
    controller->showRewardLayer(nullptr);
    wait(1);
    ASSERT_TRUE(isShown("reward"));
    controller->showLevelCompleteLayer(6, {5, 6, 8, 9}, 4);
    wait(3);
    run.tap(pilots::Player::centreOf(find("continueButton")));
    EXPECT_FALSE(controller->getCompletionLayer()->isTouchEnabled());
}

TEST_F(Completion, ABoxThatIsOpenedOverAResultLiesOnTheScreenAndGoesWithIt) {
    model->getGameLevelId()->setLevel(8);
    controller->loadGameDef();
    controller->showLevelCompleteLayer(6, {5, 6, 8, 9}, 4);
    wait(3);
    // The first box is closed by its button. The second stays open, so that leaving the result
    // below has something to take along.
    for (const bool closed : {true, false}) {
        controller->showCharacterUnlockedLayer(0);
        wait(1);
        ASSERT_TRUE(find("boxButton"));
        if (closed) run.tap(middleOf(find("boxButton")));
        wait(1);
        EXPECT_NE(isShown("unlocked-character"), closed);
    }
    controller->getCompletionLayer()->onBackButton();
    EXPECT_FALSE(isShown("unlocked-character"));
}

TEST_F(Completion, WhoTakesAResultAwayFindsTheSceneInItsPlace) {
    controller->loadGameDef();
    controller->showLevelCompleteLayer(6, {5, 6, 8, 9}, 4);
    wait(3);
    // While the result is shown the stage is pushed out to the left. Without this check the test
    // would also pass with a stage that had never moved.
    ASSERT_LT(stage->getPositionX(), 0);
    controller->getCompletionLayer()->removeFromParent();
    wait(1);
    EXPECT_EQ(stage->getPosition(), engine::Vec2());
}

TEST_F(QuorvelGame, CelebratesAChapter) {
    launch();
    ASSERT_TRUE(until([] { return controller()->isLevelLoaded(); }));
    seconds(2);
    // With the level from the launch still loaded, the wait for a loaded one at the end would be
    // over at once.
    controller()->getLifecycleManager()->unloadLevel(quorvel::GameLevelUnloadSource::Leave);
    seconds(2);
    stored(Key::UnlockedLevelPack)->setint(1);
    controller()->showChapterCompleteLayer();
    seconds(5);
    const auto find = [] {
        return muvex::nodehelper::set(session()->getScene())->findchildbyclass<quorvel::GameplayChapterCompleteLayer>();
    };
    ASSERT_TRUE(find());
    EXPECT_TRUE(find()->onBackButton());
    EXPECT_TRUE(until([] { return controller()->isLevelLoaded(); }));
    EXPECT_FALSE(find());
}

TEST_F(QuorvelGame, WhoLeavesAChaptersEndAtOnceFindsTheNextLevelsBox) {
    launch("-StartOption none\n-FirstTimePlay 0\n-UnlockedLevelPack 3");
    controller()->showChapterCompleteLayer();
    ASSERT_TRUE(untilShown("chapterCard"));
    seconds(0.55f);  // the game is being saved
    back();
    ASSERT_TRUE(until([] { return controller()->isLevelLoaded(); }));
    EXPECT_TRUE(untilShown("call-for-action", 2));
}

TEST_F(Completion, InvitationsTakeTurnsAndStayAwayWhenClosed) {
    const engine::RefPtr<share::NotificationManager> invitations(engine::autoreleased(new share::NotificationManager));
    invitations->init();
    // -1 leaves the choice to the manager, while the 2 further down asks for that very invitation.
    invitations->tryShow(stage, -1);
    EXPECT_FALSE(invitations->getCurrent()) << "there is nowhere to invite to";

    engine::Files::get().writeText("services.txt",
                                   "services\n-TwitterPage http://127.0.0.1/t\n"
                                   "-FacebookPage http://127.0.0.1/f\n-StorePage http://127.0.0.1/s\n");
    const auto shown = [&] {
        EXPECT_TRUE(invitations->tryShow(stage, -1));
        return invitations->getCurrent()->getNotification()->getId();
    };
    int last = shown();
    // exchange hands back the former id, while the second argument refers to last itself and is
    // compared after the new id is in. So no invitation may come twice in a row.
    for (int i = 0; i < 10; ++i) EXPECT_NE(std::exchange(last, shown()), last);

    EXPECT_TRUE(invitations->tryShow(stage, 2));
    wait(1);
    run.tap({290, 80});  // the cross
    wait(1);
    EXPECT_TRUE(invitations->getCurrent()->isCancelled());
    // Closing it sets the count to 2, and the next two invitations are others before number 2
    // comes again.
    EXPECT_EQ(stored(AppSession::ShareNotificationFrequency)->index(2)->getint(), 2);
    for (int i = 0; i < 2; ++i) EXPECT_NE(shown(), 2);
    EXPECT_EQ(shown(), 2);  // before those that were never closed

    // A saved game was loaded in which the player had closed it more often.
    stored(AppSession::ShareNotificationFrequency)->index(2)->setint(16);
    // The 16 has to survive: disable mustn't replace it with what this manager has counted itself.
    invitations->getCurrent()->disable();
    EXPECT_EQ(stored(AppSession::ShareNotificationFrequency)->index(2)->getint(), 16);
    EXPECT_FALSE(invitations->tryShow(stage, 3));
}

}  // namespace
}  // namespace quorvel
