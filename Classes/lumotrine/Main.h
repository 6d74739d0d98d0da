#pragma once

#include "wires/Main.h"

namespace lumotrine {

// The game of the ball that drops through hoops on wires.
class Main : public wires::Main {
public:
    void init() override;

private:
    void offerCalls() override;
};

}  // namespace lumotrine
