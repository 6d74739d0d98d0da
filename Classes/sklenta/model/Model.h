#pragma once

#include "sklenta/model/World.h"
#include "sklenta/model/car/Character.h"
#include "sklenta/model/car/WallRayCastCallback.h"
#include "sklenta/model/supervisors/LevelSupervisor.h"

namespace sklenta::model {

// The game without its picture: a car on a road that is laid ahead of it and taken up behind.
class Model : public engine::Ref {
public:
    enum class Start { Race, Tutorial };

    ~Model() override;

    void init(Display* display);
    void createWorld(Start start = Start::Race);  // in place of the one that is there
    void destroyWorld();

    void setGamePaused(bool paused);  // the bodies stand still; the loop goes on
    bool isGamePaused() const { return !world_.collisions->getRunning(); }
    void undoLevel() { world_.tour.choose(world_.tour.getChoice() - 1); }  // in a pause
    void advanceLevel() { world_.tour.choose(world_.tour.getChoice() + 1); }
    void gameOver() {}  // the road has no end

    void schedule(engine::Ref* owner, std::function<void()> function, float seconds) {
        world_.calls.schedule(owner, std::move(function), seconds);
    }

    // See Character::findWallAhead, which casts three rays with one such callback.
    WallRayCastCallback* findWallAheadOfCharacter(const Character* car, const std::function<void(int)>& report,
                                                  float distance, float spreadDegrees) const {
        return car->findWallAhead(report, distance, spreadDegrees);
    }
    static WallRayCastCallback* createRayCast(std::function<void(b2Body*)> onHit) {
        return WallRayCastCallback::create(std::move(onHit));
    }

    Character* getPlayer() const { return player_; }
    void setLevelSupervisor(LevelSupervisor* supervisor) { world_.current = supervisor; }
    LevelSupervisor* getLevelSupervisor() const { return world_.current; }
    muvex::CollisionWorld* getCollisionWorld() const { return world_.collisions; }
    muvex::MainGameLoop* getLoop() const { return world_.loop; }
    const common::ContactFilter& getContactFilter() const { return CONTACTS; }
    common::ContactListener* getContactListener() const { return world_.contacts; }
    World& getWorld() { return world_; }
    Tour& getTour() { return world_.tour; }

private:
    World world_;
    engine::RefPtr<Character> player_;
};

}  // namespace sklenta::model
