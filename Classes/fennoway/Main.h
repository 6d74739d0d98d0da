#pragma once

#include "common/app/GameMain.h"

namespace fennoway {

// Tumblepatch, the drop game.
class Main : public common::GameMain {
public:
    void init() override;
    void didEnterBackground() override;
};

}  // namespace fennoway
