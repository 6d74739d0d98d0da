#pragma once

#include "muvex/view/effects/Particle.h"
#include "wires/model/wire/WireBird.h"

namespace kavotrine {

// A neighbour who snores on a wire, until it parts.
class WireBird : public wires::WireBird {
public:
    static WireBird* create();

    void attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) override;
    void flyAway() override;
    void update(float dt) override;
    void removeFromPath() override;

protected:
    std::string getDayPath(WireBirdType type, WireBirdState state) const override;
    float getWidth(WireBirdType type, bool big) const override;

private:
    void snoreFromTheBeak();

    engine::RefPtr<muvex::Particle> zzz_;
};

}  // namespace kavotrine
