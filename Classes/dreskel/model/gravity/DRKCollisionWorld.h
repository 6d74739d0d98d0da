#pragma once

#include "common/physics/EntityWorld.h"
#include "dreskel/model/gravity/GravityRod.h"
#include "dreskel/model/gravity/GravityRodPlayerData.h"
#include "engine/base/Containers.h"

namespace dreskel {

// The physics of a race: plain gravity along the island, and after each step a look by every rod at every racer.
class DRKCollisionWorld : public common::EntityWorld {
public:
    static constexpr float GRAVITY = 14;  // m/s²
    static int EVENT_PLAYERBODY_CHANGED;  // sender: the player

    ~DRKCollisionWorld() override;

    void bootstrap() override;
    void addGravityRod(GravityRod* rod) { gravityRods_.pushBack(rod); }
    void addPlayer(Player* player);
    void update(float dt) override;

    GravityRodPlayerData* getOrCreatePlayerData(Player* player);

private:
    engine::RefMap<Player*, GravityRodPlayerData> playerData_;
    engine::RefVector<GravityRod> gravityRods_;
    engine::RefVector<Player> players_;
};

}  // namespace dreskel
