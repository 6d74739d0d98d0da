#pragma once

#include "sklenta/model/levels/Level.h"

namespace sklenta::model {

class WallRayCastCallback;

class LevelSupervisor;

// A car: a small round body that is pushed along its heading, turned away from walls and braked.
class Character : public engine::Ref {
public:
    static Character* create(World& world);
    void startLoop(const engine::Vec2& point);  // puts it on its active level there, facing along the road
    void destroy();

    // Cancelling a handle takes that control off again.
    muvex::Cancellable* createAutomaticControls();               // steers
    muvex::Cancellable* createArtificialIntelligenceControls();  // brakes
    muvex::Cancellable* createTouchControls();                   // brakes as long as a finger is down
    void driveOffWhen(std::function<bool()> isTime);             // waits for that, asked each frame; then the first two
    void destroyControls();
    void createCollectibleCollisionListener();

    bool isBraking() const { return braking_; }
    bool isWaiting() const { return !accelerating_; }
    void kick();  // sets it spinning
    void setCharacterTiltDirection(int direction) { tiltDirection_ = direction; }
    int getTiltDirection() const { return tiltDirection_; }  // 1: it turns left, -1: right

    // The levels whose road is awake around it. The active one is that on which it drives.
    void addLevel(Level* level);
    void removeLevel(Level* level);
    void setLevelSupervisor(LevelSupervisor* supervisor);  // starts at the front of its level; may be null
    LevelSupervisor* getLevelSupervisor() const { return supervisor_; }
    bool isPlayer() const;
    void setActiveLevel(const Level* level);  // one of its levels, from the front
    Level* getActiveLevel() const { return activeCamera_ ? activeCamera_->getLevel() : nullptr; }
    LevelCamera* getActiveCamera() const { return activeCamera_; }
    LevelCamera* getCamera(const Level* level) const;  // null when it isn't one of its levels

    b2Body* getBody() const { return body_; }
    engine::Vec2 getPosition() const { return SCALE.fromMeters(body_->GetPosition()); }
    engine::Vec2 getHeading() const;
    // Reports -1 for a left and 1 for a right wall within the distance, the nearest last; nothing when there is none.
    WallRayCastCallback* findWallAhead(const std::function<void(int)>& report, float distance,
                                       float spreadDegrees) const;

private:
    explicit Character(World& world) : world_(world) {}
    void createBody();
    void destroyBody();
    muvex::Cancellable* addControl(std::function<void()> eachFrame);
    void drive();
    void updateCameras();
    void addFingers(int more);

    World& world_;
    common::OwnedBody body_;
    bool accelerating_ = false;
    bool braking_ = false;
    int fingers_ = 0;  // that are down
    int tiltDirection_ = 0;
    int lastWallSeen_ = 0;
    LevelSupervisor* supervisor_ = nullptr;
    std::vector<std::unique_ptr<LevelCamera>> cameras_;
    LevelCamera* activeCamera_ = nullptr;
    engine::RefVector<muvex::Cancellable> controls_;
};

}  // namespace sklenta::model
