#pragma once

#include "simulation/Main.h"

namespace torvid {

// Starts the harbour pub.
class Main : public simulation::Main {
public:
    void init() override;
};

}  // namespace torvid
