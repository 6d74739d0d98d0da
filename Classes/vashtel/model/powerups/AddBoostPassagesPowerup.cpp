/*
 * Marks a run of passages as boosts, then looks twice a second whether the ship still has one
 * ahead, and ends the powerup when it hasn't.
 */
#include "vashtel/model/powerups/AddBoostPassagesPowerup.h"

#include "muvex/utils/render/ActionUtils.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/ship/Ship.h"

namespace vashtel {

void AddBoostPassagesPowerup::activate() {
    ShipPowerup::activate();
    const auto* model = running::model();
    Planet* first = model->getClosestPlanet(ship_);
    if (!first) first = model->getPlanetBySequence(model->getCurrentPlanetSequence() + 1);  // it is on its way there
    setBoostRecursive(first, 5);
    runAndEnd([this](muvex::actionhelper* steps) {
        // 60 rounds of 0.5 seconds make the limit of 30 seconds.
        steps->repeat(60)->sequence()->delay(0.5f)->func([this] { endWhenUsedUp(); })->end()->end();
    });
}

void AddBoostPassagesPowerup::setBoostRecursive(Planet* planet, int count) {
    // Stops early at a planet that has no way out yet, so fewer passages may be marked.
    for (; count > 0 && planet && planet->getForwardPlanetPassage(); --count, planet = planet->getNextPlanet()) {
        planet->getForwardPlanetPassage()->setBoostEnabled(true);
    }
}

void AddBoostPassagesPowerup::endWhenUsedUp() {
    const Planet* planet = running::model()->getClosestPlanetToShipWithinRadius();
    // Between planets nothing can be told, so the next round decides.
    if (!planet) return;
    const PlanetPassage* ahead = planet->getForwardPlanetPassage();
    if (ahead && ahead->isBoostEnabled()) return;
    endSound();
    // Replaces the very sequence that is calling this.
    runAndEnd([this](muvex::actionhelper* steps) { addBlink(steps); });
}

}  // namespace vashtel
