#pragma once

#include "dranbe/model/obstacles/SausageSpike.h"
#include "dranbe/model/sausage/SausageSpawnPoint.h"

#include <vector>

namespace dranbe::model {

// What the player flings: a soft chain of twelve discs. It finds out by itself that it has met a spike, or has come to
// rest. It stays in the world until `destroy`.
class Sausage : public engine::Ref {
public:
    static constexpr int BODIES = 12;
    static constexpr float getLengthForTargetRadius(float radius) { return radius * 6.4f; }
    static constexpr float getRadiusForTargetLength(float length) { return length / 6.4f; }

    // It hangs straight down from `top` (metres). The radius is in points.
    static Sausage* create(const b2Vec2& top, float radius, bool isDouble = false);
    void destroy();

    const std::vector<b2Body*>& getBodies() const { return bodies_; }  // from the top; none after `destroy`
    float getRadius() const { return radius_; }
    bool isDouble() const { return double_; }

    bool isStuck() const { return stuck_; }
    const Vec2& getAttachPoint() const { return attachPoint_; }
    void attachToSpike(SausageSpike* spike, b2Body* sausageBody, const Vec2& spikeLine);  // not during a step

    bool isSleeping() const;  // it has lain still for two seconds, or was given up
    void forceSleep() { forcedSleep_ = true; }
    void resetSleepMovementCounter() { restStep_ = 0; }

    bool didTouchSurface() const { return surfaceContacts_ > 0; }
    bool didTouchSurfaceLastFrame() const { return stepsSinceSurface_ < 30; }
    bool isFlung() const { return didTouchSurface() && !didTouchSurfaceLastFrame(); }

    void setFrozen(bool frozen);  // a frozen one sticks from any side
    bool isFrozen() const { return frozen_; }
    bool wasFrozen() const { return wasFrozen_; }

    void setHighLinearDamping() { setLinearDamping(1); }
    void setNormalLinearDamping() { setLinearDamping(0.5f); }
    void setLinearDamping(float damping);
    void setGravityScale(float scale);

    SausageSpawnPoint* getSpawnPoint() const { return spawnPoint_; }
    void setSpawnPoint(SausageSpawnPoint* point) { spawnPoint_ = point; }

    int pinIndex = 0;  // how many the hand has brought before it
    int zOrder = 0;
    bool held = false;
    bool takesOneSpike = false;    // one that lies across two leaves the other to the next
    float restSpeedThreshold = 1;  // metres a second along either axis

private:
    void createPhysics(const b2Vec2& top);
    void stepPhysics();
    void turnWithSpike();
    bool touchesSurface() const;
    void beginContact(engine::Ref* other);

    std::vector<b2Body*> bodies_;
    RefPtr<SausageSpawnPoint> spawnPoint_;
    RefPtr<SausageSpike> spike_;  // that it is stuck on
    float radius_ = 0;
    Vec2 attachPoint_;
    bool double_ = false;
    bool stuck_ = false;
    bool moving_ = true;  // or one that is let go onto something might never come to rest
    bool frozen_ = false;
    bool wasFrozen_ = false;
    bool forcedSleep_ = false;
    std::uint64_t restStep_ = 0;  // when it came to rest; 0: it hasn't
    b2Vec2 restPlace_{0, 0};      // where its middle was then
    bool patted_ = false;         // the spatula has touched it since
    int surfaceContacts_ = 0;
    int stepsSinceSurface_ = 0;
};

}  // namespace dranbe::model
