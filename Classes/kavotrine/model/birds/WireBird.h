#pragma once

#include "muvex/view/effects/Particle.h"
#include "wires/model/wire/WireBird.h"

namespace kavotrine {

// A neighbour who snores on a wire, until it parts.
class WireBird : public wires::WireBird {
public:
    static WireBird* create();

    void attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) override;
    // Thrown up from its wire after so many seconds, it lands with a bump. Who was hit is pressed flat first.
    void startle(float delay, bool hit);
    void flyAway() override;
    void update(float dt) override;
    void removeFromPath() override;

protected:
    std::string getDayPath(WireBirdType type, WireBirdState state) const override;
    float getWidth(WireBirdType type, bool big) const override;

private:
    static constexpr int STARTLE_TAG = 15;

    void snoreFromTheBeak();
    void stretch(float width, float height, float lift);  // shares of its usual size, and units

    engine::RefPtr<muvex::Particle> zzz_;
    float usualScale_ = 1;
};

}  // namespace kavotrine
