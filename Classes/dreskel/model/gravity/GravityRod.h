#pragma once

#include "dreskel/model/gravity/GravityRodPlayerData.h"
#include "muvexparser/model/parser/ParserUtil.h"

namespace dreskel {

// An unseen rod that runs through the island. Beyond its ends gravity points at the end, so that racers swing round
// to the other side; there they get their gravity back, the right way up for that side.
class GravityRod : public engine::Ref, public muvex::parser::CollidableChain {
public:
    static int EVENT_GRAVITYPLANE_CHANGED;  // a racer has left a turn; sender: its GravityRodPlayerData

    void initCollisionChain(const std::vector<engine::Vec2>& points) override;  // the two ends, in any order
    virtual void monitorPlayer(Player* player) = 0;                             // every frame
    static GravityRodPlayerData* getOrCreatePlayerData(Player* player);

protected:
    void monitorTurn(Player* player, GravityRodPlayerData::Region turn);

private:
    static void swingRound(GravityRodPlayerData& data, const engine::Vec2& centre);
    void letGo(GravityRodPlayerData& data) const;

    engine::Vec2 leftPoint_;
    engine::Vec2 rightPoint_;
};

// Makes the turn at the rod's left end, where a lap is completed.
class LeftGravityRod : public GravityRod {
public:
    void monitorPlayer(Player* player) override { monitorTurn(player, GravityRodPlayerData::Region::LeftTurn); }
};

// Makes the turn at its right end.
class RightGravityRod : public GravityRod {
public:
    void monitorPlayer(Player* player) override { monitorTurn(player, GravityRodPlayerData::Region::RightTurn); }
};

}  // namespace dreskel
