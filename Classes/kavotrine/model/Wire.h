#pragma once

#include "wires/model/wire/Wire.h"

namespace kavotrine {

// A wire with a sleeper on every seat. Parting it is a point.
class Wire : public wires::Wire {
public:
    static Wire* create() { return engine::autoreleased(new Wire); }

    void generateBirds(wires::LevelSession* session) override;
    void onHit() override { fadeOutAllWireLinks(); }

    // Somebody has bumped into a sleeper: after so many seconds the others are thrown up, too, the nearest first.
    void startleAll(const wires::WireBird* hit, float delay);
    void dipAt(const engine::Vec2& place);

protected:
    void onTear() override;
};

}  // namespace kavotrine
