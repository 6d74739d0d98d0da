#pragma once

namespace dranbe::view {

// A winged badge that drifts down the screen and invites a tap.
class FlyingBadge {
public:
    static void showBoss(int bossIndex);  // over a level that is played; leads to the boss
    static void showSplitSausage();       // over the level cards; starts all levels anew with the double sausage
};

}  // namespace dranbe::view
