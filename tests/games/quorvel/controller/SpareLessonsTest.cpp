// Lessons and help that wait for levels to come.

#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/coaching/FirstTimeAutosolveHintGameLevelMonitor.h"
#include "quorvel/controller/coaching/FirstTimeReplayHintGameLevelMonitor.h"
#include "quorvel/controller/lessons/MultiBlockSelectTutorialLevel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/editor/LevelText.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/view/character/CharacterMessageBubble.h"
#include "tests/games/quorvel/PuzzleStage.h"

namespace quorvel {
namespace {

// Loads a small level from text; the tests then make lessons and hint monitors themselves and
// drive them directly, without waiting for a level that would start them.
class SpareLessons : public PuzzleStage {
protected:
    // The tag is put into the level text as it stands, so an empty one gives a plain level.
    // Messages that came up with the level are hidden and get half a second to leave, so that a
    // later isShown answers for what the test itself brought up.
    void play(const std::string& tag) {
        const std::string text = "level " + tag + " stage -type simple_collective -build x/x block -at 5 7";
        controller->loadCharacterDefinition();
        controller->setNextGameDefinition(LevelText::read(text, "level")[0]);
        controller->loadGameLevel(GameLevelLoadSource::Selected);
        wait(1);
        modal::MessageRegistry::getInstance()->hideAll();
        wait(0.5f);
    }
    template <class Monitor>
    bool showHint() {
        const auto monitor = engine::RefPtr<Monitor>::adopt(new Monitor);
        monitor->init(stage->getCurrentMode()->getLevel());
        // The answer is kept before end(), and the second between them gives the message time to
        // come up.
        const bool shown = monitor->showHint();
        wait(1);
        monitor->end();
        return shown;
    }
};

TEST_F(SpareLessons, ABonusIsOneMoreShapeHoweverOftenTheLevelIsTried) {
    play("-tag bonus");
    BoardGameLevelDefinition* definition = controller->getGameDefinition();
    // The text has a single stage, and the tag makes it two when the level is loaded.
    EXPECT_EQ(definition->getBoardStageCount(), 2);
    EXPECT_EQ(definition->findFault(), "");
    controller->reloadGameLevel(false, GameLevelUnloadSource::Restart);
    wait(1);
    // The reload goes on with the same definition object, so a bonus added at each load would show
    // here as a third stage.
    EXPECT_EQ(controller->getGameDefinition(), definition);
    EXPECT_EQ(definition->getBoardStageCount(), 2);
}

TEST_F(SpareLessons, ABirdComesInAndTalks) {
    play("");
    auto lesson = engine::RefPtr<TutorialLevel>::adopt(new TutorialLevel);
    lesson->createChef();
    muvex::Action* steps[] = {lesson->createChefTransitionInAction(),
                              lesson->createChefBubbleCreateAction("Look up there!"),
                              lesson->createCharacterMessageBubbleFastforwardOnTapAction(30)};
    // The steps were handed to the session's action manager and not to the lesson, which is why
    // they are dropped there too before the lesson is let go.
    QRVGameplaySession::getInstance()->getActionManager()->runActions(steps, std::size(steps));
    lesson->showCompleteShapeHintArrow();
    lesson->showHandFollowingTouchEvents();
    lesson->setXHintBackgroundVisible(true);
    wait(3);
    const auto isHat = [](engine::Node* node) { return node->getName() == "chef-hat"; };
    EXPECT_TRUE(muvex::nodehelper::set(stage)->findchild(isHat, true));
    // Counted while the lesson still has its helpers on the stage, so a smaller number afterwards
    // shows that stopping took some of them away.
    const std::size_t before = stage->getChildrenCount();
    lesson->stop();
    QRVGameplaySession::getInstance()->getActionManager()->dropAllActions();
    lesson.reset();
    wait(1);
    EXPECT_LT(stage->getChildrenCount(), before);
    // A bubble may remain a child of the stage, but then it has to be invisible.
    for (const auto& child : stage->getChildren()) {
        EXPECT_FALSE(dynamic_cast<CharacterMessageBubble*>(child.get()) && child->isVisible())
            << "its words go with it";
    }
}

TEST_F(SpareLessons, HintsIntroduceThemselves) {
    play("");
    EXPECT_TRUE(showHint<FirstTimeAutosolveHintGameLevelMonitor>());
    EXPECT_TRUE(isShown("tutorial-first-time-auto-solve"));
    // Clears the first hint's message, so that the second hint starts from a stage without one.
    modal::MessageRegistry::getInstance()->hideAll();
    wait(1);
    EXPECT_TRUE(showHint<FirstTimeReplayHintGameLevelMonitor>());
    EXPECT_TRUE(isShown("tutorial-first-time-replay"));
    // After the replay hint has introduced itself, the stored setting has to be on.
    EXPECT_TRUE(stored(AppSession::ReplayHintEnabled)->getbool());
}

TEST_F(SpareLessons, ThePlayerChoosesAShapeFirst) {
    play("");
    const auto lesson = engine::RefPtr<MultiBlockSelectTutorialLevel>::adopt(new MultiBlockSelectTutorialLevel);
    // This reference keeps the mode alive while the stage is reset, so the same mode can be set
    // again afterwards.
    const engine::RefPtr<GameMode> mode = stage->getCurrentMode();
    mode->cleanupMode();  // as at the end of a level, or its search keeps the old board
    stage->reset();
    stage->setGameMode(mode);
    lesson->start();
    wait(1);
    EXPECT_TRUE(controller->getGameplayOverlayLayer());
    // No touch is made here. The event alone stands for the player's choice, and it has to take
    // the overlay away.
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_MULTIBLOCK_SELECTED);
    wait(1);
    EXPECT_FALSE(controller->getGameplayOverlayLayer());
}

}  // namespace
}  // namespace quorvel
