#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "tests/games/quorvel/PuzzleStage.h"
#include "tests/games/quorvel/Wanderer.h"

namespace quorvel {
namespace {

using muvex::EventDispatcher;

class Levels : public PuzzleStage, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        PuzzleStage::SetUp();
        controller->loadCharacterDefinition();
        EventDispatcher::registerListener(QrvEvent::ON_LEVEL_COMPLETE, stage, [this](muvex::Event*) { ++completed; });
        EventDispatcher::registerListener(QrvEvent::ON_LEVEL_GAMEOVER, stage, [this](muvex::Event*) { ++lost; });
    }

    // The autopilot takes the shortest way through each stage.
    void play() {
        for (int frame = 0; frame < 6000 && !completed && !lost; ++frame) {
            MainGameBoard* board = stage->getMainGameBoard();
            if (board && board->isBoardEnabled() && !controller->isSolving()) controller->solveMoves(100, false, true);
            run.frames(1);
        }
    }

    int completed = 0;
    int lost = 0;
};

TEST_P(Levels, CanBePlayedToTheirEnd) {
    const int count = model->getLevelPack(GetParam())->getLevelCount(true);
    // The very first level can only be built from the blocks that its script lays.
    for (int i = GetParam() == 0 ? 1 : 0; i < count; ++i) {
        const engine::RefPtr<BoardGameLevelDefinition> definition =
            model->getLevelDef(GameLevelId::create(GetParam(), i));
        ASSERT_TRUE(definition) << "level " << i;
        definition->setTag("");  // lessons talk a lot
        model->getGameLevelId()->setPack(GetParam());
        model->getGameLevelId()->setLevel(i);
        const int games = definition->getBoardStage(0)->isIterative() ? 5 : 1;  // by chance, or always the same
        for (int game = 0; game < games; ++game) {
            controller->setNextGameDefinition(definition);
            completed = lost = 0;
            controller->loadGameLevel(GameLevelLoadSource::Selected);
            stage->setVisible(false);
            play();
            EXPECT_EQ(completed, 1) << "level " << i << (lost ? " is lost" : "");
            controller->unloadGameLevel(GameLevelUnloadSource::Leave);
            wait(1.5f);
        }
    }
}

// Nobody is taught to drag upwards, and where that still leads on the game doesn't say that the level is lost.
TEST_P(Levels, LeadOnWithoutADragUpwards) {
    for (int i = 0; i < model->getLevelPack(GetParam())->getLevelCount(true); ++i) {
        const engine::RefPtr<BoardGameLevelDefinition> level = model->getLevelDef(GameLevelId::create(GetParam(), i));
        for (int stage = 0; stage < level->getBoardStageCount(); ++stage) {
            if (level->getBoardStage(stage)->isIterative()) continue;  // by chance, and on boards without holes
            EXPECT_EQ(Wanderer(level, stage).countPlacesThatOnlyADragUpwardsLeaves(), 0)
                << "level " << i << ", stage " << stage;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Packs, Levels, testing::Range(0, 5));

}  // namespace
}  // namespace quorvel
