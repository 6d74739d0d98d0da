#pragma once

#include "dreskel/model/players/Player.h"

namespace dreskel {

// Where a racer is on its way round the island, and how many turns lie behind it.
class GravityRodPlayerData : public engine::Ref {
public:
    enum class Region { LeftTurn, RightTurn, Straight };

    explicit GravityRodPlayerData(Player* player) : player(player) {}

    // The racer has come out of a turn. It counts, forwards or backwards, when the side has changed.
    void setNextGravityRegion(bool upsideDown) { leaveTurn(upsideDown, 1); }
    void setPrevGravityRegion(bool upsideDown) { leaveTurn(upsideDown, -1); }

    int getLap() const { return regionCounter / 2; }  // laps completed

    const muvex::AtomicRef<Player*> player;
    int regionCounter = 0;  // turns completed: odd under the island
    Region regionState = Region::Straight;
    float savedDamping = 0;  // the body's own, from before the turn

private:
    void leaveTurn(bool upsideDown, int step);
};

}  // namespace dreskel
