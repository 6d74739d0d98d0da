/*
 * Leaves out the base activate(), hence no sound or particles; deactivate() stops the driving.
 */
#include "vashtel/model/powerups/CornerBoostShipPowerup.h"

#include "muvex/utils/render/ActionUtils.h"

namespace vashtel {

void CornerBoostShipPowerup::activate() {
    startDriving();
    runAndEnd([](muvex::actionhelper* steps) { steps->delay(0.05f); });
}

}  // namespace vashtel
