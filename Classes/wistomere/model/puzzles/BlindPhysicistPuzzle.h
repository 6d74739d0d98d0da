#pragma once

#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// A blind man, bitten by a snake, has to tell black pills from white ones. The sun is the clue.
class BlindPhysicistPuzzle : public Puzzle {
private:
    bool tell() override;
    bool getBitten(SceneLoadContext* scene);
};

}  // namespace wistomere
