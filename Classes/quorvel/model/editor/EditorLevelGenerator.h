#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/editor/EditorStage.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"

#include <vector>

namespace quorvel {

class BoardSolutionSummary;
class EditorGameMode;

// Invents levels stage by stage: a shape, the pieces that it falls into, and where they lie. It needs the playing board
// for that, so the level on it ends.
class EditorLevelGenerator : public engine::Ref {
public:
    EditorLevelGenerator();
    ~EditorLevelGenerator() override;

    int boardSize = 0;  // cells per side
    BoardStageType stageType = BoardStageType::None;
    int moveLimit = 0;
    int movesForTwoStars = 0;
    int movesForThreeStars = 0;
    int difficulty = 0;
    Points blankPoints;
    Points spikePoints;

    EditorStage* getStage(int index);  // made when it isn't there yet

    // Sizes in cells. With `regenerate` there is a new shape, with `forceSplit` it falls into new pieces; a board size
    // above 0 replaces the old one. Always true: whether the pieces can be put together is for a search to say.
    virtual bool generateStage(bool regenerate, int stage, int shapeSize, int maxPiece, int minPiece, bool forceSplit,
                               int boardSize);
    virtual bool generateStage(const Points& points, int stage, int shapeSize, int maxPiece, int minPiece,
                               bool forceSplit, int boardSize);
    virtual void generateBlocks(int stage, int size) { getStage(stage)->generateShape(size); }
    virtual bool splitBlocks(int stage, int maxPiece, int minPiece);
    virtual bool spawnBlocks(int stage);  // on a board of its own; false when one finds no room

    virtual BoardGameLevelDefinition* serialize();  // without stages that have no shape
    virtual void deserialize(BoardGameLevelDefinition*) {}
    virtual void saveLevel(int level, const std::vector<int>& permutation);  // as that level of the current pack
    // Of the board that is being played. They stay until the next search.
    virtual std::vector<BoardSolutionSummary*> calculateSolutions();

    virtual void offsetBoard(const engine::Vec2& by);
    virtual void resize(int size);  // blanks and spikes off the new board go

private:
    void leaveBoard();

    engine::RefPtr<EditorGameMode> mode_;  // while it is on the board
    engine::RefVector<EditorStage> stages_;
};

}  // namespace quorvel
