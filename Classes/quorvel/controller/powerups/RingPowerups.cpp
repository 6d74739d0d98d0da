/*
 * Changes the board right in begin() and ends there too, so nothing is left to put back.
 */
#include "quorvel/controller/powerups/RingPowerups.h"

#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void RingClearPowerup::begin() {
    running::board()->forceRing();
    deactivate();
}

void AutoCompletePowerup::begin() {
    for (int ring = 0; ring < 10; ++ring) {
        // Ring 0 is filled with at most one gap, ring 3 with at most seven.
        if (running::board()->calculateRingGaps(ring) < 2 * (ring + 1)) running::board()->forceRing(ring + 1);
    }
    deactivate();
}

void FillTwoRandomPowerup::begin() {
    for (int i = 0; i < 2; ++i) running::board()->fillRandomBlock();
    deactivate();
}

}  // namespace quorvel
