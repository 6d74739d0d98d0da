#pragma once

#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/state/GameLevelStageMoves.h"

namespace quorvel {

class BoardGameLevelDefinition;

// Plays the stages of a level one after another.
class MissionGameMode : public GameMode {
public:
    explicit MissionGameMode(BoardGameLevelDefinition* definition);
    ~MissionGameMode() override;

    bool init() override;
    void initGameBoard() override;
    bool initCurrentStage();
    void cleanupMode() override;
    bool hasNextState() override;
    bool advanceStage(bool force) override;

    BlockColor getBlockColor() override;
    Points getCurrentShapePoints() override;
    Points getShapePointsForBlockSet(BlockSet* set) override;
    bool showHints(bool, bool, bool, const std::function<void(SolutionDrawer*)>&) override;
    bool undo() override;

    BoardGameLevelDefinition* getDef() const { return definition_; }
    virtual int getCurrentStageIndex() { return stageIndex_; }
    virtual GameLevelStageMovesIterator* getMovesIterator() { return movesIterator_; }  // null without recorded moves
    virtual bool isCurrentStageIterative();   // the set grows by one block at a time
    virtual bool isCurrentStageCollective();  // the shape is gathered in one go

private:
    BoardGameLevelDefinition* definition_;  // the controller keeps it
    int stageIndex_ = 0;
    engine::RefPtr<GameLevelStageMovesIterator> movesIterator_;
};

}  // namespace quorvel
