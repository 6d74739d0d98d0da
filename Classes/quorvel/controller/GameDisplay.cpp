/*
 * Carries out what the model asks of the outside, so that the model itself needs to know neither
 * the scene nor the controller. Requests about the picture go to the scene, those about touches,
 * moves and the end of a level to the controller. Both are looked up at each call, so the object
 * holds no state of its own, but it needs a running session.
 */
#include "quorvel/controller/GameDisplay.h"

#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/controller/steering/BoardManualControl.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/view/MainBoardView.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"

namespace quorvel {

namespace {

using running::controller;
using running::scene;

struct GameDisplay : Display {
    void showBoard(MainGameBoard* board) override { scene()->initMainGameBoard(board); }

    void beginUnseen(GameMode* mode) override {
        // The view is off before the mode arrives, so that the mode begins without being shown.
        scene()->setViewEnabled(false);
        scene()->setGameMode(mode);
    }

    muvex::random::Generator* recordedChance() override {
        // Null unless play is being recorded. The caller then has to take its chance from
        // elsewhere.
        return scene()->isRecordingGameplay() ? scene()->getTestRandomGenerator() : nullptr;
    }

    BoardView* createView(MainGameBoard* board) override { return MainBoardView::create(board); }
    BoardControl* createManualControl() override { return BoardManualControl::create(); }

    Kept<HintManager> createHintManager() override {
        auto* hints = engine::autoreleased(new HintManager);
        // Set up before it is handed over, so the model gets hints that are ready for use.
        hints->init();
        return Kept(hints);
    }

    Kept<QrvGameLevel> createScript(int levelNumber, const std::string& tag) override {
        return Kept(QrvGameLevel::createLevel(levelNumber, tag));
    }

    void startScript(QrvGameLevel* script) override { script->start(); }
    void stopScript(QrvGameLevel* script) override { script->stop(); }

    void setTouchesSteer(bool steer) override { controller()->setBoardInputEnabled(steer); }
    void stopSelectingBlock() override { controller()->stopSelectingBlockState(); }
    void tellMovedDown() override { controller()->blockMovedDown(); }
    void tellStopped() override { controller()->blockStopped(); }
    void tellRingFormed(int radius) override { controller()->blockRingFormed(radius); }

    void loseLevel(GameOverReason reason) override { controller()->showGameOverLayer(reason); }
    void leaveLevel(GameLevelUnloadSource source) override { controller()->unloadGameLevel(source); }

    void showResult(int moves) override {
        // The result belongs to the time after the level. If one is loaded, nothing is laid over
        // it.
        if (controller()->isLevelLoaded()) return;
        std::vector<int> best;
        int solutionCount = 0;
        // Fills in both variables. They begin as an empty list and 0, which the layer gets if the
        // call finds nothing to put there.
        GameplayCompleteLayer::getSolutionMoveCountsFromLevel(running::model()->getGameLevelId(), best, solutionCount);
        controller()->showLevelCompleteLayer(moves, best, solutionCount);
    }
};

}  // namespace

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace quorvel
