#pragma once

#include "wires/model/wire/Wire.h"

namespace kavotrine {

// A wire with a sleeper on every seat. Parting it is a point.
class Wire : public wires::Wire {
public:
    static Wire* create() { return engine::autoreleased(new Wire); }

    void generateBirds(wires::LevelSession* session) override;
    void onHit() override { fadeOutAllWireLinks(); }

protected:
    void onTear() override;
};

}  // namespace kavotrine
