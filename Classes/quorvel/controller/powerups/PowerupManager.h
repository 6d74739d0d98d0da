#pragma once

#include "engine/base/Containers.h"
#include "muvex/model/state/GameplayBootstrapObject.h"
#include "muvex/utils/collections/Shapes.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/controller/powerups/Powerup.h"
#include "quorvel/controller/powerups/PowerupName.h"

namespace quorvel {

// Charges while the player places blocks: ten of them make a power-up. The puzzle doesn't have one yet: a game with
// power-ups makes it and gives it to the session.
class PowerupManager : public engine::Ref, public muvex::GameplayBootstrapObject {
public:
    ~PowerupManager() override;

    virtual void activatePowerup(PowerupName name);  // and charges anew
    virtual void powerupComplete(Powerup*) {}
    void bootstrap() override;
    virtual Powerup* getPowerup(PowerupName name);  // the same one each time; null for an unknown name

    float getFillRatio() const { return static_cast<float>(placed_) / FULL; }
    bool isCharged() const { return placed_ == FULL; }

private:
    static constexpr int FULL = 10;  // blocks

    void onBlockPlaced();
    void setPlaced(int blocks);
    void startTrail();

    engine::RefMap<PowerupName, Powerup> powerups_;
    int placed_ = 0;
    engine::RefPtr<muvex::Particle> trail_;  // runs along the board's edge for a moment once it is charged
};

}  // namespace quorvel
