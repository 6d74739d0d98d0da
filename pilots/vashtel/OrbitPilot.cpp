#include "pilots/vashtel/OrbitPilot.h"

#include "engine/files/KeyValueStore.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/VisibleRect.h"
#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/obstacles/MultiCollider.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"

namespace vashtel {

namespace {

const pilots::Licence<OrbitPilot> LICENCE("vashtel");

constexpr int GOAL_LEVEL = 4;
constexpr float AIM = 0.2f;               // radians beside the passage's direction that are good enough
constexpr int REACTION_FRAMES = 10;       // before which nobody lets go again
constexpr int PATIENCE_FRAMES = 120;      // after which a ship that is still there needs another go
constexpr int MOST_WAITING_FRAMES = 600;  // for a gap between bands

int level() { return running::scene()->getJuiceBar()->getLevelIndex(); }

bool hasEnded() { return running::controller()->isGameHasEnded(); }

}  // namespace

bool OrbitPilot::isShipInCorridor() {
    Ship* ship = running::model()->getShip();
    if (!ship->getBody() || Orbiter::searchGravityArea(nullptr, {.node = ship})) return true;
    // The rounded corner at a planet's way out gives a little more room.
    return std::ranges::any_of(running::model()->getPlanets(), [ship](const auto& planet) {
        return planet->getInnerLineStartPoint().distance(ship->getPosition()) < 45;
    });
}

bool OrbitPilot::reachGoal() {
    if (!tapToPlay()) return false;
    for (int wanted = 1; wanted <= GOAL_LEVEL; ++wanted) {
        if (!playOn() || level() != wanted) return false;
    }
    return true;
}

bool OrbitPilot::playOn() { return flyUntil(hasEnded) && goToNextRun(); }

bool OrbitPilot::findsProgress() { return tapToPlay() && level() > GOAL_LEVEL && !player.find("headline"); }

bool OrbitPilot::beginPlay() {
    if (!player.start()) return false;
    engine::KeyValueStore::get().setBool("tutorial_intro", true);
    engine::KeyValueStore::get().setInt("progress_levelIndex", 6);
    if (!player.start() || !tapToPlay()) return false;
    player.seconds(1);
    return true;
}

bool OrbitPilot::winFirst() { return player.start() && tapToPlay() && flyUntil(hasEnded); }

bool OrbitPilot::findsFirstWin() { return tapToPlay() && level() == 1 && !player.find("headline"); }

bool OrbitPilot::tapToPlay() {
    holding_ = false;
    if (!player.untilShown("tapToPlay")) return false;
    player.tap(muvex::VisibleRect::center());
    player.seconds(0.5f);  // until the first planet has opened
    return !player.find("closeButton") || player.tap("closeButton");
}

bool OrbitPilot::flyUntil(const std::function<bool()>& condition, float maxSeconds) {
    leaving_ = nullptr;
    for (float time = 0; !condition(); time += 1.0f / 60) {
        if (time > maxSeconds || !isShipInCorridor()) return false;
        steer();
        player.run().frame();
    }
    hold(false);
    return true;
}

void OrbitPilot::steer() {
    Ship* ship = running::model()->getShip();
    const auto* planet = dynamic_cast<Planet*>(ship->getActiveGravityArea());
    if (!planet || (planet == leaving_ && ++coastingFrames_ < PATIENCE_FRAMES)) {
        // Between two planets a push helps only a ship that has got stuck.
        return hold(!planet && ship->getVelocity().length() < 5);
    }
    leaving_ = nullptr;
    if (!holding_ || !ship->isPowerOn()) return hold(!holding_);  // a boost passage ends with the power off

    const PlanetPassage* way = planet->getForwardPlanetPassage();
    const engine::Vec2 velocity = ship->getVelocity();
    const float enough = ++circlingFrames_ < PATIENCE_FRAMES ? 15 : 3;  // behind a beam it gets no faster
    if (!way || !way->isVisible() || velocity.length() < enough || circlingFrames_ < REACTION_FRAMES) return;
    if (std::abs(velocity.angleTo(way->getDirection())) > AIM) return;
    if (circlingFrames_ < MOST_WAITING_FRAMES && isBarred(way)) return;
    hold(false);
    leaving_ = planet;
    coastingFrames_ = circlingFrames_ = 0;
}

// Follows the ship's way ahead, into the next planet, and the bands as they turn meanwhile.
bool OrbitPilot::isBarred(const PlanetPassage* way) {
    Ship* ship = running::model()->getShip();
    const engine::Vec2 velocity = ship->getVelocity() * muvex::PHYSICS_TO_VIEW;
    for (const Planet* planet : {way->getStartPlanet(), way->getEndPlanet()}) {
        auto* bands = dynamic_cast<MultiCollider*>(planet->getObstacle());
        for (float time = 0; bands && time < 1; time += 0.02f) {
            if (bands->covers(ship->getPosition() + velocity * time, 40, time)) return true;
        }
    }
    return false;
}

void OrbitPilot::hold(bool down) {
    if (std::exchange(holding_, down) == down) return;
    if (!down) return player.run().release();
    const engine::Node* button = player.find("powerButton");
    player.run().press(button ? player.centreOf(button) : muvex::VisibleRect::percent(0.75f, 0.2f));
}

// The first lesson ends by itself; after a crash and before a new kind of obstacle a card may have to be closed.
bool OrbitPilot::goToNextRun() {
    for (int look = 0; look < 60; ++look) {
        player.seconds(0.5f);
        if (player.find("closeButton")) {
            player.tap("closeButton");
        } else if (!hasEnded()) {
            player.seconds(1);
            return true;
        } else if (player.find("nextLevelButton")) {
            player.tap("nextLevelButton");
        } else if (player.find("restartButton")) {
            player.tap("restartButton");
        }
    }
    return false;
}

}  // namespace vashtel
