#pragma once

#include "quorvel/model/hints/SolutionDrawing.h"
#include "quorvel/model/history/GameLevelStageMoves.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

class BoardGameLevelDefinition;
class BoardSolutionSummary;
class BoardStage;
class GameLevelState;
class StateChangeMonitor;

// Plays the stages of a level one after another. Whenever the player's set has picked something up, its shape must fit
// into the stage's: then play goes on, or the next stage comes. Otherwise the level is lost at once.
class MissionGameMode : public GameMode {
public:
    explicit MissionGameMode(BoardGameLevelDefinition* definition);
    ~MissionGameMode() override;

    bool init() override;
    void initGameBoard() override;
    bool initCurrentStage();  // lays it out; false when there is none
    void cleanupMode() override;
    bool hasNextState() override;
    bool advanceStage(bool force) override;  // `force`: whatever the set looks like

    BlockColor getBlockColor() override;
    Points getCurrentShapePoints() override;
    virtual Points getShapePoints(int stage);
    Points getShapePointsForBlockSet(BlockSet* set) override;  // what it has to become next
    bool showHints(bool animate, bool reuse, bool, const std::function<void(SolutionDrawer*)>& callback) override;
    virtual SolutionDrawer* showHints(const BoardSolutionSummary* summary, bool animate, bool reuse, bool);
    bool undo() override;

    BoardGameLevelDefinition* getDef() const { return definition_; }
    virtual int getCurrentStageIndex() { return stageIndex_; }
    virtual GameLevelStageMovesIterator* getMovesIterator() { return movesIterator_; }  // null without recorded moves
    virtual bool isCurrentStageIterative();   // the set grows by one block at a time
    virtual bool isCurrentStageCollective();  // the shape is gathered in one go
    void checkSpawnMarks();                   // replaces the blocks that have been picked up

private:
    BoardStage* stage() const;  // null after the last one
    void listen();
    void initCalculator();
    void resumeLevel();

    // --- Laying out ---
    bool layStage();
    bool layIterative();
    void layShapes(int stage, BlockColor color, BlockType type);
    void freeShapes();  // those of this stage may be picked up now
    void pushBlockSet(const BoardStage* stage);
    void keepSpawnedBlocks(bool (*isKept)(const Block*));
    void showNextShape();

    // --- The end of a stage ---
    bool fits(const BlockList& blocks);
    void clearBlockSet(bool last);
    void completeLevel();

    void removeHint();

    BoardGameLevelDefinition* definition_;  // the controller keeps it
    int stageIndex_ = 0;
    int pickedUp_ = 0;  // blocks of an iterative stage that haven't been replaced yet
    Points nextShape_;  // in an iterative stage: the set with one more block, as the preview shows it
    engine::RefPtr<StateChangeMonitor> history_;
    engine::RefPtr<GameLevelStageMovesIterator> movesIterator_;
    engine::RefPtr<GameLevelState> levelState_;
    engine::RefVector<SolutionDrawing> hintDrawings_;
};

}  // namespace quorvel
