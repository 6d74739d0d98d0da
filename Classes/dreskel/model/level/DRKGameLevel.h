#pragma once

#include "dreskel/model/islands/IslandManager.h"
#include "dreskel/model/level/Stars.h"
#include "dreskel/model/players/EntityManager.h"
#include "dreskel/model/players/Reins.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayBootstrapObject.h"

namespace dreskel {

class Display;
class LevelFiles;

// The course of a race and who is on it.
class DRKGameLevel : public muvex::GameLevel, public muvex::GameplayBootstrapObject {
public:
    static constexpr int NUMBER = 999;  // of the level that is raced

    struct Standing {
        int place = 1;
        int racers = 1;
    };

    void setDisplay(Display* display) { display_ = display; }  // before it is built
    Display* getDisplay() const { return display_; }

    void bootstrap() override {}
    void build(const LevelFiles& files);  // once
    bool isBuilt() const { return built_; }

    void setTotalLapCount(int laps);
    // The player has done all laps, or gets no further while every rival has.
    bool isRaceOver() const;
    bool isPlayerHome() const;
    Standing getStanding() const;  // behind every rival that has done all laps

    void toggleApplyPlayerForce();  // between a hint for the player and driving in the player's place

    muvex::WorldGrid* getWorldGrid() const { return worldGrid_; }
    IslandManager* getIslandManager() const { return islandManager_; }
    EntityManager* getEntityManager() const { return entityManager_; }
    Reins* getReins() const { return reins_; }
    Stars* getStars() const { return stars_; }

private:
    Display* display_ = nullptr;
    bool built_ = false;
    int totalLaps_ = 0;
    muvex::AtomicRef<muvex::WorldGrid*> worldGrid_ = muvex::autoreleased(new muvex::WorldGrid(64));
    muvex::AtomicRef<IslandManager*> islandManager_ = muvex::autoreleased(new IslandManager);
    muvex::AtomicRef<EntityManager*> entityManager_ = muvex::autoreleased(new EntityManager);
    muvex::AtomicRef<Reins*> reins_ = muvex::autoreleased(new Reins(entityManager_));
    muvex::AtomicRef<Stars*> stars_ = muvex::autoreleased(new Stars);
};

}  // namespace dreskel
