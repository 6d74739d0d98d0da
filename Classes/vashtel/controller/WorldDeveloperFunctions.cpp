/*
 * Gives scripts and the developer console named calls that put things of the world in front of the
 * ship at once. Calls with a number pass through addNumbered, which reads and checks it before the
 * action runs; the actions find their planet through planetOfShip. The calls act on the running
 * game, so a model, a ship and a controller must exist when one is made, though not yet when the
 * calls are registered.
 */
#include "vashtel/controller/WorldDeveloperFunctions.h"

#include "engine/app/DeveloperFunctions.h"
#include "muvex/utils/VisibleRect.h"
#include "vashtel/VSHGameplaySession.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/World.h"
#include "vashtel/model/attachments/PlanetEnergyAttachement.h"
#include "vashtel/model/bricks/BrickManager.h"
#include "vashtel/model/juice/JuiceMeter.h"
#include "vashtel/model/monsters/Monster.h"
#include "vashtel/model/obstacles/Cannon.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/orbits/PlanetOrbit.h"
#include "vashtel/model/orbits/Satellite.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GhostShip.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"

#include <charconv>

namespace vashtel {

namespace {

// Counts from the planet the ship has reached: at sequence 4, ahead 1 looks up 5. Null when the
// path has no such planet at the moment.
Planet* planetOfShip(int ahead = 0) {
    return play::model()->getPlanetBySequence(play::model()->getCurrentPlanetSequence() + ahead);
}

// Text that can't be read as an int, empty text included, leaves number at -1 and is refused like
// any negative one. Reading stops at the first other character, so "7x" counts as 7. The function
// runs only for 0 to highest, and its own answer is passed on.
void addNumbered(const std::string& name, int highest, std::function<bool(int)> function) {
    engine::DeveloperFunctions::addWithArgument(name, [=](const std::string& word) {
        int number = -1;
        std::from_chars(word.data(), word.data() + word.size(), number);
        return number >= 0 && number <= highest && function(number);
    });
}

// The cast relies on the range that addNumbered has checked.
bool placeAhead(int type, int ahead) {
    Planet* planet = planetOfShip(ahead);
    return planet && ObstacleManager::placeObstacle(static_cast<ObstacleType>(type), planet);
}

// The juice meter's parent serves as the mark that this has run: once the meter is in the view, a
// second call does nothing.
void showCuriosities() {
    Planet* planet = planetOfShip();
    if (!planet || play::model()->getJuiceMeter()->hasParent()) return;
    play::model()->getJuiceMeter()->hook().view(muvex::viewlayer::plain);
    BrickManager::create();
    planet->addPowerupMushroom();

    auto* energy = PlanetEnergyAttachement::create();
    planet->addPlanetAttachement(energy);
    energy->addEnergy(0.6f);

    auto* orbit = PlanetOrbit::create();
    orbit->hook().pos(planet->getPosition()).zOrder(10).view().updatable();
    // Everything is sized by the planet: with a radius of 200 the orbit and its satellite lie at
    // 160, and the cannon 110 below the centre.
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
    auto* ghost = GhostShip::create(std::vector<GhostShip::Step>(10, {{0, -12}, 36}));
    ghost->hook().pos(planet->getPosition() + engine::Vec2(0.5f, 0.3f) * planet->getRadius()).zOrder(10).view();
    ghost->initAnimation();
}

}  // namespace

void addWorldDeveloperFunctions() {
    addNumbered("obstacle", 8, [](int type) { return placeAhead(type, 0); });
    addNumbered("next-obstacle", 8, [](int type) { return placeAhead(type, 1); });
    addNumbered("powerup", 4, [](int type) {
        // The old power-up goes first, so that two never overlap on the ship.
        world::ship()->removePowerup();
        world::ship()->activatePowerup(type, true);
        return true;
    });
    addNumbered("palette", 12, [](int theme) {
        themeshelper::setPalette(theme);
        // Marking the game as ended makes the restart lay a new path even if the ship is still on
        // its first planet.
        play::controller()->setGameHasEnded(true);
        play::controller()->restartGame();
        return true;
    });
    engine::DeveloperFunctions::add("curiosities", showCuriosities);
}

}  // namespace vashtel
