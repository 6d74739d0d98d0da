/*
 * Surrounds one planet with sample objects, from a power-up and an orbit to a monster and a ghost
 * ship. The juice meter is shown first and doubles as the mark that this was done: while it has a
 * parent, another call adds nothing. Offsets are fractions of the planet's radius, so the
 * arrangement grows and shrinks with the planet.
 */
#include "vashtel/controller/Curiosities.h"

#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/attachments/PlanetEnergyAttachement.h"
#include "vashtel/model/bricks/BrickManager.h"
#include "vashtel/model/juice/JuiceMeter.h"
#include "vashtel/model/monsters/Monster.h"
#include "vashtel/model/obstacles/Cannon.h"
#include "vashtel/model/orbits/PlanetOrbit.h"
#include "vashtel/model/orbits/Satellite.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GhostShip.h"

namespace vashtel {

void showCuriosities(Planet* planet) {
    if (running::model()->getJuiceMeter()->hasParent()) return;
    running::model()->getJuiceMeter()->hook().view(muvex::viewlayer::PLAIN);
    BrickManager::create();
    planet->addPowerupMushroom();

    auto* energy = PlanetEnergyAttachement::create();
    planet->addPlanetAttachement(energy);
    energy->addEnergy(0.6f);

    // The orbit sits on the planet's centre, and its children are placed relative to it. With a
    // radius of 100 the orbit gets 80 and the cannon hangs 55 below the centre.
    auto* orbit = PlanetOrbit::create();
    orbit->hook().pos(planet->getPosition()).zOrder(10).view().updatable();
    orbit->init(0.8f * planet->getRadius(), 48);
    orbit->addChild(Satellite::create("circleWithDot.png", 0.8f * planet->getRadius(), 0));
    Cannon* cannon = Cannon::create();
    cannon->setPositionY(-0.55f * planet->getRadius());
    orbit->addChild(cannon);

    Monster::create()
        ->hook()
        .pos(planet->getPosition() - engine::Vec2(0.55f * planet->getRadius(), 0))
        .zOrder(10)
        .view();
    // The vector holds ten equal steps, copied from the one given.
    auto* ghost = GhostShip::create(std::vector<GhostShip::Step>(10, {{0, -12}, 36}));
    ghost->hook().pos(planet->getPosition() + engine::Vec2(0.5f, 0.3f) * planet->getRadius()).zOrder(10).view();
    ghost->initAnimation();
}

}  // namespace vashtel
