#pragma once

#include "wires/Main.h"

namespace kavotrine {

// The game of the bird that hops down between sleepers on wires.
class Main : public wires::Main {
public:
    void init() override;

private:
    void offerCalls() override;
};

}  // namespace kavotrine
