#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/Kept.h"
#include "quorvel/model/board/BoardTypes.h"

#include <functional>

namespace quorvel {

class BlockSet;
class BoardSolutionCalculator;
class GameBoardManager;
class MainGameBoard;
class QrvGameLevel;
class SolutionDrawer;
class SpawnBlockManager;

// The rules on the playing board: what the player builds next, whether it fits, and when the level is done.
class GameMode : public engine::Ref {
public:
    // What lies on the board beside the player's set.
    enum class SpawnType : int {
        OneByOne = 0,          // single blocks, one after another
        Collective = 1,        // the parts of the shape
        DoubleCollective = 2,  // and those of the next one, held back
        AllCollective = 3,
        BlankCollective = 5,  // the parts of all shapes, free to be taken
    };

    GameMode();
    ~GameMode() override;

    virtual bool init();
    virtual void initGameBoard() {}  // makes the board and hands it to the scene
    virtual void update(float dt);   // one frame
    virtual bool cleanup();
    virtual void cleanupMode() {}  // the level is left

    virtual bool hasNextState() = 0;
    virtual bool advanceStage(bool force) = 0;  // true when a next stage has been set up

    virtual BlockColor getBlockColor() { return BlockColor::Red; }  // of the set to come
    virtual Points getCurrentShapePoints() { return {}; }           // what the player has to build
    virtual Points getShapePointsForBlockSet(BlockSet* set);

    virtual bool showHints(bool, bool, bool, const std::function<void(SolutionDrawer*)>&) { return false; }
    virtual void solveShape() {}
    virtual void solveMoves(int) {}
    virtual bool undo() { return false; }

    virtual void setAutoSpawnEnabled(bool enabled) { autoSpawnEnabled_ = enabled; }
    virtual SpawnType getSpawnType() { return spawnType_; }

    MainGameBoard* getBoard() const { return board_; }
    QrvGameLevel* getLevel() const { return level_; }  // null when nothing is scripted
    SpawnBlockManager* getSpawnBlockManager() const { return spawnBlockManager_; }
    BoardSolutionCalculator* getSolutionCalculator() const { return solutionCalculator_; }
    engine::RefVector<Block>& getSpawnedBlocks() { return spawnedBlocks_; }  // loose ones that lie on the board

protected:
    MainGameBoard* board_ = nullptr;  // the scene keeps it
    engine::RefPtr<SpawnBlockManager> spawnBlockManager_;
    engine::RefPtr<GameBoardManager> gameBoardManager_;
    engine::RefPtr<BoardSolutionCalculator> solutionCalculator_;
    engine::RefVector<Block> spawnedBlocks_;  // loose ones that haven't been picked up
    bool autoSpawnEnabled_ = false;
    SpawnType spawnType_ = SpawnType::OneByOne;
    Kept<QrvGameLevel> level_;
    bool initialised_ = false;
};

}  // namespace quorvel
