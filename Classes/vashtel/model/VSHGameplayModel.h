#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "muvex/model/path/PathDistanceListener.h"
#include "muvex/model/state/GameplayModel.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/GameMode.h"

#include <memory>
#include <string>

namespace engine {
class Node;
}
namespace muvex {
class CollisionEntityHolder;
class Path;
class PathCircleObjectGenerator;
}  // namespace muvex

namespace vashtel {

class Clock;
class CoinManager;
class CollisionPathManager;
class EnemyShip;
class GravityShip;
class JuiceMeter;
class ObstacleManager;
class Planet;
class ProgressManager;
class Ship;
class SpawnManager;
class Star;
class WallShredManager;

// A run: the ship, the endless row of planets that grows ahead of it, the combo and the game mode.
class VSHGameplayModel : public muvex::GameplayModel, public muvex::PathDistanceListener {
public:
    static int EVENT_SET_PLANET_SEQUENCE;  // sender: the boxed number of the planet that the ship has reached
    static int EVENT_PLANET_ADDED;         // sender: the planet
    static int EVENT_PLANET_REMOVED;       // sender: the planet
    static int EVENT_PASSAGE_ADDED;        // sender: the passage
    static int EVENT_GAME_RESTART_BEGIN;
    static int EVENT_GAME_RESTART_END;
    static int EVENT_PALETTE_CHANGED;

    static constexpr int NO_PLANET_SEQUENCE = 1000000;

    static VSHGameplayModel* create();
    static VSHGameplayModel* getInstance() { return instance; }
    VSHGameplayModel();
    ~VSHGameplayModel() override;

    void setDisplay(std::unique_ptr<Display> display) { display_ = std::move(display); }  // before the bootstrap
    Display& getDisplay() const { return *display_; }

    void bootstrap() override;  // after view, scene and collision world
    void update(float dt);
    void setGamePaused(bool paused);
    bool isRunning() const { return running_; }
    void restartGame(bool hadEnded);
    void shutDown();  // takes the world apart while view and physics are still there; twice is the same as once
    void disableControls() {}

    GravityShip* getShip() const { return ship_; }
    CoinManager* getCoinManager() const { return coinManager_; }
    ProgressManager* getProgressManager() const { return progressManager_; }
    CollisionPathManager* getCollisionPathManager() const { return collisionPathManager_; }
    SpawnManager* getSpawnManager() const { return spawnManager_; }
    JuiceMeter* getJuiceMeter() const { return juiceMeter_; }
    ObstacleManager* getObstacleManager() const { return obstacleManager_; }
    WallShredManager* getWallShredManager() const { return wallShredManager_; }
    muvex::Path* getPath() const { return path_; }

    // --- Planets ---
    void onAdvance(float length, engine::Vec2& point, engine::Vec2& normal, muvex::PathPoint* pathPoint) override;
    void addPlanet(Planet* planet);
    void removePlanet(Planet* planet);
    const engine::RefVector<Planet>& getPlanets() const { return planets_; }  // the active ones, the oldest first
    Planet* getPlanetBySequence(int sequence) const;
    Planet* getPlanetByName(const std::string& name) const;
    Planet* getClosestPlanet(const engine::Node* node) const;  // the first whose gravity area holds it, or null
    Planet* getClosestPlanetToShipWithinRadius() const;        // the first that holds the whole ship, or null
    int getLowestVisiblePlanetSequence() const;                // NO_PLANET_SEQUENCE when there is none
    int getCurrentPlanetSequence() const { return currentPlanetSequence_; }
    void setCurrentPlanetSequence(int sequence);  // only ever raises it
    void enterPlanet(Planet*) {}
    void exitPlanet(Planet* planet);
    void setAllowPlanetCreation(bool allow) { allowPlanetCreation_ = allow; }

    // --- Pickups ---
    Star* createStar();
    Clock* createClock();
    int getRunCoins() const { return runCoins_; }
    int takeRunCoins();

    // --- The ship ---
    void setShipPowerOn(bool on);
    // While set, a circling ship takes the passage as soon as it comes by.
    void setForceAdvancePlanets(bool force) { forceAdvancePlanets_ = force; }
    void setPowerupAdvancesPlanets(bool force) { powerupAdvancesPlanets_ = force; }  // leaves the second finger's alone
    bool isForceAdvancePlanets() const { return forceAdvancePlanets_ || powerupAdvancesPlanets_; }
    void handleShipWallContact(Ship* ship, muvex::CollisionEntityHolder* wall);

    // --- Modes. Keys and prices are -1 for a number that is no mode. ---
    void setGameMode(GameMode mode) { gameMode_ = mode; }
    GameMode getGameMode() const { return gameMode_; }
    GameMode getDefaultGameMode() const { return GameMode::Mission; }
    int getBestScorePersistenceKey() const;
    int getTimesPlayedPersistenceKey() const;
    int getCirclesPassedPersistenceKey() const;
    int getBestComboPersistenceKey() const;
    static int getTutorialShownPersistenceKey(GameMode mode);
    static int getGameModeEnabledPersistenceKey(GameMode mode);
    static bool isGameModeEnabled(GameMode mode);
    static void setGameModeEnabled(GameMode mode, bool enabled);  // not flushed
    static int getGameModePrice(GameMode mode);                   // coins

    // --- The combo ---
    int getCurrentCombo() const { return currentCombo_; }
    void incrementCombo();
    void showCombo(int count);
    void showAffirmation(int index);
    void hideCombo();
    void resetCombo();

    // --- Race enemies ---
    EnemyShip* addRaceEnemy(Planet* planet);
    void removeRaceEnemy(EnemyShip* enemy);
    void removeRaceEnemties();
    const engine::RefVector<EnemyShip>& getRaceEnemies() const { return raceEnemies_; }

private:
    static VSHGameplayModel* instance;

    void createCaches();
    void layPath();
    void renewPath();
    void connect(Planet* from, Planet* to);

    std::unique_ptr<Display> display_;
    engine::RefPtr<CoinManager> coinManager_;
    engine::RefPtr<GravityShip> ship_;
    engine::RefVector<EnemyShip> raceEnemies_;
    engine::RefVector<Planet> planets_;
    engine::RefPtr<ProgressManager> progressManager_;
    engine::RefPtr<CollisionPathManager> collisionPathManager_;
    engine::RefPtr<SpawnManager> spawnManager_;
    engine::RefPtr<JuiceMeter> juiceMeter_;
    engine::RefPtr<ObstacleManager> obstacleManager_;
    engine::RefPtr<WallShredManager> wallShredManager_;
    engine::RefPtr<muvex::ExpandingObjectCache<Planet*>> planetCache_;
    engine::RefPtr<muvex::ExpandingObjectCache<Star*>> starCache_;
    engine::RefPtr<muvex::ExpandingObjectCache<Clock*>> clockCache_;
    engine::RefPtr<muvex::Path> path_;
    engine::RefPtr<muvex::PathCircleObjectGenerator> planetGenerator_;

    GameMode gameMode_ = GameMode::Mission;
    int nextPlanetSequence_ = 0;
    int currentPlanetSequence_ = 0;
    int runCoins_ = 0;
    int currentCombo_ = 0;
    bool running_ = true;
    bool allowPlanetCreation_ = false;
    bool forceAdvancePlanets_ = false;
    bool powerupAdvancesPlanets_ = false;
    bool easyAdvanceFilling_ = false;  // neither, until the player has first pressed or let go
    bool easyAdvanceDraining_ = false;
};

}  // namespace vashtel
