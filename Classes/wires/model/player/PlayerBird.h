#pragma once

#include "wires/model/player/Hopper.h"

#include <functional>
#include <optional>

namespace wires {

class Egg;
class WireBird;
class WireLink;

// What the player steers. It turns at the walls, knocks eggs out of the sky and dies of lightning; what a wire and
// those who sit on it do to it is each game's own.
class PlayerBird : public Hopper {
public:
    static inline int CollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    PlayerBird();
    ~PlayerBird() override;
    bool init() override;

    void hop() final;            // only on the screen
    virtual void reset();        // for a new run
    virtual void comeRound() {}  // from what ended the last one, when the game goes on behind a menu
    void electrocute();          // only in a run
    bool isElectrocuted() const { return electrocuted_; }
    void setGameOverEnabled(bool enabled) { gameOverEnabled_ = enabled; }

    void pauseGravityFor(float seconds) { gravityPause_ = seconds; }
    bool isGravityPaused(float dt);  // counts the pause down

    // They only count up, so that a recorder can see what is new.
    int getHopSequence() const { return hopSequence_; }
    int getCollisionSequence() const { return collisionSequence_; }

    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) final;

protected:
    static constexpr float STANDSTILL_SECONDS = 0.06f;

    virtual void onHop() {}
    virtual void onElectrocute() {}
    virtual void onTurnAtWall() {}  // inside a physics step

    // These run inside a physics step, again and again while the touch lasts.
    virtual void onTouchWire(WireLink* link) = 0;
    virtual void onTouchWireBird(WireBird* bird) = 0;  // its wire is angry already; the run ends afterwards
    virtual void onTouchOther(int /* collisionType */) {}

    void standStill(const std::function<void()>& then);  // the whole world, for a moment
    void noteChangeOfCourse() { ++collisionSequence_; }  // one that no hop or touch explains: it is recorded
    bool breakWireAt(WireLink* link);                    // false when it has done so before

private:
    static constexpr int SHOCK_TAG = 12;

    void touchEgg(Egg* egg);

    std::optional<int> lastWire_;  // the number of the one hit last: the wire itself is strung again
    engine::RefPtr<Egg> egg_;      // touched last
    int hopSequence_ = 0;
    int collisionSequence_ = 0;
    bool gameOverEnabled_ = true;
    bool electrocuted_ = false;
    float gravityPause_ = 0;  // seconds
};

}  // namespace wires
