/*
 * Holds the energy at its highest value so far while the ship flickers; the hold is over when the
 * blink begins.
 */
#include "vashtel/model/powerups/FullEnergyPowerup.h"

#include "muvex/utils/render/ActionUtils.h"
#include "vashtel/model/Display.h"

namespace vashtel {

void FullEnergyPowerup::activate() {
    ShipPowerup::activate();
    const auto holdEnergy = [this](float) {
        // After 0.7, a fall to 0.65 is put back to 0.7.
        highestProgress_ = std::max(highestProgress_, display().easyAdvanceProgress());
        display().setEasyAdvanceProgress(highestProgress_);
    };
    runAndEnd([&](muvex::actionhelper* steps) {
        addFlicker(steps->spawn()->updatefunc(4, holdEnergy), 50);
        addBlink(steps->end());
    });
}

}  // namespace vashtel
