#pragma once

#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

// An empty board for the level editor, with one single block at its edge.
class EditorGameMode : public GameMode {
public:
    static EditorGameMode* create(int boardSize);  // cells per side

    void initGameBoard() override;
    bool hasNextState() override { return false; }
    bool advanceStage(bool) override { return false; }

    virtual BlockList spawn(const Points& shape);  // somewhere near the edge; no blocks when there is no room
    const Points& getSpawnedShapePoints() const { return spawnedShapePoints_; }

private:
    Points spawnedShapePoints_;  // of all that was asked for
    int boardSize_ = 0;
};

}  // namespace quorvel
