#pragma once

#include "simulation/Main.h"

namespace hasprel {

// Starts the swarm of discs.
class Main : public simulation::Main {
public:
    void init() override;
};

}  // namespace hasprel
