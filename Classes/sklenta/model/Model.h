#pragma once

#include "sklenta/model/World.h"
#include "sklenta/model/car/Character.h"
#include "sklenta/model/supervisors/LevelSupervisor.h"

namespace sklenta::model {

// The race without its picture: a car on a road that is laid ahead of it and taken up behind.
class Model : public engine::Ref {
public:
    enum class Start { Race, Tutorial };

    ~Model() override;

    void init(Mirrors* mirrors);
    void createWorld(Start start = Start::Race);  // in place of the one that is there
    void destroyWorld();
    // A car that drives itself, `ahead` units along the player's level from its start.
    Character* addRival(float ahead);

    void tapToContinue();             // counts only where the road asks for it
    void setGamePaused(bool paused);  // the bodies stand still; the loop goes on
    void undoLevel() {}               // the road has no way back

    Character* getPlayer() const { return player_; }
    LevelSupervisor* getLevelSupervisor() const { return world_.current; }
    muvex::CollisionWorld* getCollisionWorld() const { return world_.collisions; }
    muvex::MainGameLoop* getLoop() const { return world_.loop; }
    World& getWorld() { return world_; }

private:
    World world_;
    engine::RefPtr<Character> player_;
};

}  // namespace sklenta::model
