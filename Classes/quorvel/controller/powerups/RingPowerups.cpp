#include "quorvel/controller/powerups/RingPowerups.h"

#include "quorvel/Play.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

void RingClearPowerup::begin() {
    play::board()->forceRing();
    deactivate();
}

void AutoCompletePowerup::begin() {
    for (int ring = 0; ring < 10; ++ring) {
        if (play::board()->calculateRingGaps(ring) < 2 * (ring + 1)) play::board()->forceRing(ring + 1);
    }
    deactivate();
}

void FillTwoRandomPowerup::begin() {
    for (int i = 0; i < 2; ++i) play::board()->fillRandomBlock();
    deactivate();
}

}  // namespace quorvel
