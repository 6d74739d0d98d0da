#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "vashtel/model/GameMode.h"
#include "vashtel/model/obstacles/ObstacleType.h"

#include <deque>
#include <string>

namespace engine {
class Node;
}

namespace vashtel {

class EnemyShip;
class EnergyAwareShipPropeller;
class Obstacle;
class Planet;
class PlanetPassage;

// Decides what stands in the player's way: obstacles on planets, rivals, and the motor that each mode gives the ship.
class ObstacleManager : public engine::Ref {
public:
    using Cache = muvex::ExpandingObjectCache<engine::Ref*>;

    static ObstacleManager* create();
    ~ObstacleManager() override;

    void reset();
    void warnOfAll();  // of the obstacles on a path that outlives a reset()

    void setNextObstacleParameters();       // draws how many passages come first
    bool generateObstacle(Planet* planet);  // one that the player has unlocked, or none
    static Obstacle* placeObstacle(ObstacleType type, Planet* planet);
    static Obstacle* generateMonster(Planet* planet) { return placeObstacle(ObstacleType::Monster, planet); }
    static Obstacle* generateGun(Planet* planet) { return placeObstacle(ObstacleType::Gun, planet); }
    static Obstacle* generateShuffleSpike(Planet* planet) { return placeObstacle(ObstacleType::ShuffleSpikes, planet); }
    static engine::ColorRgb generateObstacleColor();      // one that shows on the present palette
    static EnemyShip* generateRaceEnemy(Planet* planet);  // none without a planet

    // Pools that obstacles of one kind share.
    Cache* getCache(const std::string& name) const { return caches_.at(name); }
    void registerCache(const std::string& name, Cache* cache);
    // The pool of that name, made on first use; its nodes are in use while they have a parent.
    Cache* getNodeCache(const std::string& name, const std::function<engine::Node*()>& make);

    engine::Node* addFollowPointerBubble(engine::Node* followed);  // hidden; it goes with the next reset()
    bool setObstacleOnArrowBubble(Obstacle* obstacle);  // false when it has no sign for that, or outside a mission
    Planet* getAnnouncedPlanet() const { return announced_; }  // where the bubble points, or null

private:
    ObstacleManager();
    void init();
    void equipShip();

    void addPassage(PlanetPassage* passage);
    void occupy(Planet* planet);
    void reachPlanet(int sequence);
    void handOverEnergy(Planet* planet);

    void addFollowBubble();
    void warnOf(Planet* planet);
    void announce(Planet* planet);
    void stopAnnouncing();
    void stepAnnouncements();

    GameMode mode_ = GameMode::Mission;
    int passagesUntilObstacle_ = 0;
    int highestObstacleIndex_ = 0;
    bool collidersEnabled_ = false;
    engine::RefVector<engine::Node> arrowBubbles_;
    engine::Node* followBubble_ = nullptr;  // one of them, in the mission mode
    Planet* announced_ = nullptr;
    std::deque<Planet*> pendingObstaclePlanets_;
    engine::RefMap<std::string, Cache> caches_;
    engine::RefPtr<EnergyAwareShipPropeller> energyPropeller_;
};

}  // namespace vashtel
