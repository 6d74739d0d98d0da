/*
 * Tints the whole gravity area with one colour through the base class; a second addDim() replaces
 * the first shade.
 */
#pragma once

#include "vashtel/model/attachments/PlanetAttachement.h"

namespace vashtel {

// A shade over a planet.
class PlanetDimNodeAttachement : public PlanetAttachement {
public:
    static PlanetDimNodeAttachement* create() { return engine::autoreleased(new PlanetDimNodeAttachement); }
    void addDim(const engine::ColorRgbaF& color) { coverGravityArea(color); }
};

}  // namespace vashtel
