#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/state/ReloadableStateObject.h"

namespace quorvel {

// Something strong that happens to the board once: a ring clears, the fall slows down.
class Powerup : public engine::Ref, public muvex::ReloadableStateObject {
public:
    // Both do nothing when it is so already.
    virtual void activate();
    virtual void deactivate();
    bool isActive() const { return active_; }
    void reloadState() override { deactivate(); }

protected:
    virtual void begin() = 0;
    virtual void end() {}  // puts back what it has changed

private:
    bool active_ = false;
};

// One that stops the board's clockwork while it lasts.
class PausingPowerup : public Powerup {
protected:
    void begin() override;
    void end() override;

private:
    bool wasRunning_ = true;
};

}  // namespace quorvel
