#pragma once

#include "simulation/Main.h"

namespace jumbrel {

// Starts the basketball court.
class Main : public simulation::Main {
public:
    void init() override;
};

}  // namespace jumbrel
