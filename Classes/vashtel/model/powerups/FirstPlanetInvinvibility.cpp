/*
 * Waits for a planet sequence above 0 and then takes itself off the ship, without the base class's
 * sound, particles or timed steps.
 */
#include "vashtel/model/powerups/FirstPlanetInvinvibility.h"

#include "muvex/model/events/EventDispatcher.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/ship/Ship.h"

namespace vashtel {

FirstPlanetInvinvibility::~FirstPlanetInvinvibility() { muvex::EventDispatcher::deleteListeners(this); }

void FirstPlanetInvinvibility::activate() {
    muvex::EventDispatcher::registerListener(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, this,
                                             [this](muvex::Event* event) {
                                                 // Another powerup may have taken its place by then,
                                                 // and that one must stay.
                                                 if (numberOf(event) > 0 && ship_->getPowerup() == this)
                                                     ship_->removePowerup();
                                             });
}

}  // namespace vashtel
