#pragma once

#include "lumotrine/model/ball/ComboStreak.h"
#include "lumotrine/model/ball/PlayerSkin.h"
#include "wires/model/player/PlayerBird.h"

#include <utility>

namespace lumotrine {

// The ball. It rolls on the wires, is pulled through the hoops, sets off bombs, and gives up when its energy is gone.
class PlayerBird : public wires::PlayerBird {
public:
    static PlayerBird* create();

    bool init() override;
    void reset() override;  // puts the current skin on
    void update(float dt) override;

    void drop();                                                     // straight down through a hoop
    bool takeDropping() { return std::exchange(dropping_, false); }  // true: leave it unsteered for this step

    void beTheStar();  // larger, until the next run
    void crash();      // after a run that a bomb has ended: it is flung out of the smoke

    void onDunk() { streak_.dunk(); }
    int getPerfectComboStreak() const { return streak_.getLength(); }

    // The run then ends with the next hop, or a second after the next touch, unless a dunk comes first.
    void setEnergyDepleted(bool depleted) { energyDepleted_ = depleted; }

    void setSkin(PlayerSkin* skin);
    PlayerSkin* getSkin() const { return skin_; }  // null before the first run
    void setSkinEffect(PlayerSkin::EffectScale scale);
    PlayerSkin::EffectScale getSkinEffect() const;

protected:
    void onHop() override;
    void onTouchWire(wires::WireLink* link) override;
    void onTouchWireBird(wires::WireBird* bird) override;
    void onTouchOther(int collisionType) override;

private:
    static constexpr int LAST_SECOND_TAG = 13;
    static constexpr int STAR_TAG = 14;

    void giveUpIfSpent();

    engine::RefPtr<PlayerSkin> skin_;
    ComboStreak streak_;
    bool dropping_ = false;
    bool energyDepleted_ = false;
    bool hitABomb_ = false;
};

}  // namespace lumotrine
