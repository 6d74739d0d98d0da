#pragma once

#include "engine/base/RefPtr.h"
#include "engine/frame/Action.h"

namespace muvex {
class actionhelper;
}

namespace vashtel {

class Ship;

// A while in which nothing but the clock harms the ship. It trails sparks, flickers, and blinks before the end.
class ShipPowerup : public engine::Ref {
public:
    virtual void activate();  // starts trail and jingle
    virtual void deactivate();
    virtual void extend() {}  // another one has been picked up
    void setSoundPaused(bool paused) const;

    virtual bool isUserPowerAllowed() const { return userPowerAllowed_; }
    virtual bool isShipInvincible() const { return true; }

protected:
    explicit ShipPowerup(Ship* ship) : ship_(ship) {}

    // The steps take the open sequence; the power-up ends after the last. An earlier sequence stops.
    void runAndEnd(const std::function<void(muvex::actionhelper*)>& steps);
    void addFlicker(muvex::actionhelper* steps, int times);  // 25 a second
    void addBlink(muvex::actionhelper* steps);               // two seconds
    virtual void startSound();
    virtual void endSound();

    // Power on, and into each passage that comes by.
    void startDriving();
    void stopDriving();

    Ship* ship_;  // it owns the power-up
    bool userPowerAllowed_ = true;

private:
    engine::RefPtr<engine::Action> running_;
    int sound_ = -1;
    bool driving_ = false;
};

}  // namespace vashtel
