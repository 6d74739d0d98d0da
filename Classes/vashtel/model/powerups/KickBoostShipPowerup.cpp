/*
 * The effect is over at once; the flicker of about a second and the blink only show it.
 */
#include "vashtel/model/powerups/KickBoostShipPowerup.h"

#include "vashtel/model/Display.h"

namespace vashtel {

void KickBoostShipPowerup::activate() {
    ShipPowerup::activate();
    display().setEasyAdvanceProgress(1);
    runAndEnd([this](muvex::actionhelper* steps) {
        addFlicker(steps, 25);
        addBlink(steps);
    });
}

}  // namespace vashtel
