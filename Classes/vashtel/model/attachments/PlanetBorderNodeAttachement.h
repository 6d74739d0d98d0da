#pragma once

#include "vashtel/model/attachments/PlanetAttachement.h"

namespace vashtel {

// A coloured ring round a planet's gravity area.
class PlanetBorderNodeAttachement : public PlanetAttachement {
public:
    static PlanetBorderNodeAttachement* create() { return engine::autoreleased(new PlanetBorderNodeAttachement); }
    void addBorder(const engine::ColorRgbaF& color, float width);  // in 64ths of the gravity radius
};

}  // namespace vashtel
