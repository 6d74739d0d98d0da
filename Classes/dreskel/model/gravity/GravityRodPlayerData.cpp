/*
 * Updates the turn count and reports the end of a turn, even when nothing was counted. With 2
 * turns counted, coming out below gives 3, but coming out above leaves 2.
 */
#include "dreskel/model/gravity/GravityRodPlayerData.h"

#include "dreskel/model/gravity/GravityRod.h"
#include "muvex/model/events/EventDispatcher.h"

namespace dreskel {

void GravityRodPlayerData::leaveTurn(bool upsideDown, int step) {
    const bool odd = regionCounter % 2 == 1;  // never below zero
    if (odd != upsideDown) regionCounter += step;
    muvex::EventDispatcher::dispatchEvent(GravityRod::EVENT_GRAVITYPLANE_CHANGED, this);
}

}  // namespace dreskel
