#pragma once

#include "simulation/Main.h"

namespace ovrandel {

// Starts the rope and its two pegs.
class Main : public simulation::Main {
public:
    void init() override;
};

}  // namespace ovrandel
