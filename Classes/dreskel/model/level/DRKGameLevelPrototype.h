#pragma once

#include "dreskel/model/level/DRKGameLevel.h"
#include "dreskel/model/level/LevelFiles.h"

namespace dreskel {

// Sets up a race as the level's files describe it: island, stars, rods, trees, racers, their guides and the camera.
class DRKGameLevelPrototype {
public:
    DRKGameLevelPrototype(DRKGameLevel& level, const LevelFiles& files);

    void build();

private:
    using Entity = LevelFiles::Entity;

    void layTiles(Entity* entity, muvex::parser::TiledWorldObject* island);
    void addIsland(Entity* entity);
    void strewStars(const Island& island, int trough);
    void addGravityRods();
    void addRacer(Player* racer, const PlayerPhysics& physics);
    void addRival(Entity* place, const engine::Vec2& offset, const PlayerPhysics& physics);
    void tuneRacers();
    void addProgressBars();
    void attendToPlayer();

    DRKGameLevel& level_;
    const LevelFiles& files_;
    const int laps_;
};

}  // namespace dreskel
