#pragma once

#include "kavotrine/KVTGameplaySession.h"
#include "pilots/kavotrine/WirePilot.h"
#include "tests/wires/WiresTest.h"

namespace kavotrine {

using State = KVTGameplayController::State;

// Of whichever player's game is running.
inline KVTGameplayModel& game() { return *KVTGameplaySession::getInstance()->getModel(); }
inline KVTGameplayController& flow() { return *KVTGameplaySession::getInstance()->getController(); }
inline wires::Wire& nextWire() { return *game().getLevelSession()->getTopMostWire(); }

struct WireGame : WiresTest {
    WireGame() : WiresTest("kavotrine") {}

    // With exactly that score: on its way into a sleeper the pilot may still take a point.
    bool endARunAt(int score) {
        game().setEggsEnabled(false);
        if (!pilot.enterRun() || !pilot.flyTo(score)) return false;
        flow().showGameOver();
        seconds(1.2f);
        return true;
    }

    WirePilot pilot{*this};
};

}  // namespace kavotrine
