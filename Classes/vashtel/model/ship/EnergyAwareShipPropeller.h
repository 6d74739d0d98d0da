#pragma once

#include "vashtel/model/attachments/PlanetEnergyAttachement.h"
#include "vashtel/model/ship/ShipPropeller.h"

namespace vashtel {

// The motor of the feed mode, which runs on a planet's energy. It doesn't look for gravity areas by itself.
class EnergyAwareShipPropeller : public ShipPropeller {
public:
    static EnergyAwareShipPropeller* create() { return engine::autoreleased(new EnergyAwareShipPropeller); }

    void setPlanetEnergyAttachement(PlanetEnergyAttachement* energy) { energy_ = energy; }
    void update(float dt) override;

private:
    engine::RefPtr<PlanetEnergyAttachement> energy_;
};

}  // namespace vashtel
