#pragma once

#include "engine/base/Ref.h"

namespace quorvel {

class BoardGameLevelDefinition;

// Invents levels.
class EditorLevelGenerator : public engine::Ref {
public:
    EditorLevelGenerator();
    ~EditorLevelGenerator() override;

    int boardSize = 0;  // cells per side

    // False when no shape was found that can be put together.
    virtual bool generateStage(bool regenerate, int stage, int shapeSize, int maxPiece, int minPiece, bool forceSplit,
                               int boardSize);
    virtual BoardGameLevelDefinition* serialize();
};

}  // namespace quorvel
