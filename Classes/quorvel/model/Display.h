#pragma once

#include "quorvel/model/Kept.h"
#include "quorvel/model/levels/GameLevelSources.h"

#include <string>

namespace muvex::random {
class Generator;
}

namespace quorvel {

class BoardControl;
class BoardView;
class GameMode;
class HintManager;
class MainGameBoard;
class QrvGameLevel;

// All that the model asks of the scene and the controller, without having to know them.
class Display {
public:
    virtual ~Display() = default;

    virtual void showBoard(MainGameBoard* board) = 0;
    virtual void beginUnseen(GameMode* mode) = 0;            // moves are only tried out
    virtual muvex::random::Generator* recordedChance() = 0;  // null unless play is being recorded

    virtual BoardView* createView(MainGameBoard* board) = 0;
    virtual BoardControl* createManualControl() = 0;
    virtual Kept<HintManager> createHintManager() = 0;

    // The lesson of a level, and those who watch its player.
    virtual Kept<QrvGameLevel> createScript(int levelNumber, const std::string& tag) = 0;
    virtual void startScript(QrvGameLevel* script) = 0;
    virtual void stopScript(QrvGameLevel* script) = 0;

    virtual void setTouchesSteer(bool steer) = 0;
    virtual void stopSelectingBlock() = 0;
    virtual void tellMovedDown() = 0;
    virtual void tellStopped() = 0;
    virtual void tellRingFormed(int radius) = 0;

    virtual void loseLevel(GameOverReason reason) = 0;
    virtual void leaveLevel(GameLevelUnloadSource source) = 0;
    virtual void showResult(int moves) = 0;  // of the level that was completed, unless another one has begun
};

}  // namespace quorvel
