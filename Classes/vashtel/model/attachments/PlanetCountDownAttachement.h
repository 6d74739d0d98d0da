#pragma once

#include "vashtel/model/attachments/PlanetAttachement.h"

namespace vashtel {

// A shade that shrinks onto the core while time runs out.
class PlanetCountDownAttachement : public PlanetAttachement {
public:
    static PlanetCountDownAttachement* create() { return engine::autoreleased(new PlanetCountDownAttachement); }
    void addCountDownNode() { coverGravityArea({0, 0, 0, 0.25f}); }
    void countDown(float seconds);
};

}  // namespace vashtel
