#pragma once

#include "wistomere/model/puzzles/Puzzle.h"

namespace wistomere {

// Four guests, two bottles, and an antidote that kills whoever doesn't need it. The bottles' levels are the clue.
class DrinkBarPuzzle : public Puzzle {
private:
    bool tell() override;
    void serveGuest(SceneLoadContext* scene, int guest, Unit& time);
    void bringBadNews(SceneLoadContext* scene, Unit& time);
    void handOutAntidote(SceneLoadContext* scene, Unit& time);
};

}  // namespace wistomere
