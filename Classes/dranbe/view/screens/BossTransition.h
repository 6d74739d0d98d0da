#pragma once

#include "dranbe/model/Basics.h"

namespace dranbe::view {

// Black closes in on a point, and opens again on a boss.
class BossTransition {
public:
    static void show(const Vec2& point, int bossIndex);
};

}  // namespace dranbe::view
