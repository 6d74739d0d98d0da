#pragma once

#include "common/app/GameMain.h"

namespace sklenta {

// The car game's application: the loading screen, then the road.
class Main : public common::GameMain {
public:
    void init() override;
};

}  // namespace sklenta
