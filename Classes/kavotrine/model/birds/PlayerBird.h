#pragma once

#include "kavotrine/model/Display.h"
#include "wires/model/player/PlayerBird.h"

namespace kavotrine {

// The little aviator. Every wire that it touches parts; a sleeper or a live wire ends its flight.
class PlayerBird : public wires::PlayerBird {
public:
    static PlayerBird* create();

    bool init() override;
    void reset() override;
    void update(float dt) override;

    void cheer(float delay);  // only to be seen
    // After the run has ended at a sleeper: everything stands still for a moment, then the bird is dizzy until it
    // comes round.
    void crash();
    void comeRound() override;

protected:
    void onHop() override;
    void onElectrocute() override;
    void onTurnAtWall() override;
    void onTouchWire(wires::WireLink* link) override;
    void onTouchWireBird(wires::WireBird* sleeper) override;

private:
    void tumble();

    wires::BirdSkeleton* figure() const { return aviator_->getSkeleton(); }

    Display::Aviator* aviator_ = nullptr;      // a child
    engine::RefPtr<wires::WireBird> sleeper_;  // that it has bumped into last
};

}  // namespace kavotrine
