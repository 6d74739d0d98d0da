#pragma once

#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// A king promises a wedding on a day that the groom can't foresee, and the groom rides away.
class TrickyKingPuzzle : public Puzzle {
private:
    bool tell() override;
    void showSuitors(SceneLoadContext* scene, Unit time);
    void bringKnight(Node* knight, const Unit& at);
    void sendKnightAway(Node* knight, const Unit& at);
};

}  // namespace wistomere
