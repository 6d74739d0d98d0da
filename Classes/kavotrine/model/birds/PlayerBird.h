#pragma once

#include "wires/model/player/BirdSkeleton.h"
#include "wires/model/player/PlayerBird.h"

namespace kavotrine {

// The little aviator. Every wire that it touches parts; a sleeper or a live wire ends its flight.
class PlayerBird : public wires::PlayerBird {
public:
    static PlayerBird* create();

    bool init() override;
    void reset() override;

protected:
    void onHop() override { figure_->flap(); }
    void onElectrocute() override;
    void onTouchWire(wires::WireLink* link) override;
    void onTouchWireBird(wires::WireBird*) override { figure_->makeSad(true); }

private:
    wires::BirdSkeleton* figure_ = nullptr;  // a child
};

}  // namespace kavotrine
