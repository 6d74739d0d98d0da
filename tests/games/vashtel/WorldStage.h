/*
 * Brings the game up in a known state and gives tests direct hands on the running world. A test
 * calls begin() first, which starts the game with its lessons marked as done and taps into play;
 * newRun() then restarts within that game. The accessors look the model up afresh on each call, so
 * they follow a restart. With put(), a place from on() or inPassageFrom() becomes the ship's
 * position without any flying.
 */
#pragma once

#include "engine/files/KeyValueStore.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/persistencehelper.h"
#include "pilots/vashtel/OrbitPilot.h"
#include "tests/Game.h"
#include "vashtel/VSHGameplaySession.h"
#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"

#include <box2d/box2d.h>

namespace vashtel {

// The game of a player who has had the first lesson, with the ship at rest on the first planet.
class WorldStage : public GameTest {
protected:
    using Vec2 = engine::Vec2;

    WorldStage() : GameTest("vashtel") {}

    void begin(int level = 4) {
        ASSERT_TRUE(start());
        for (int key :
             {Key::TutorialIntro, Key::TutorialHoldDown, Key::TutorialReleaseAtRightTime, Key::TutorialFirstGameOver}) {
            muvex::persistencehelper::key(key)->setbool(true);
        }
        muvex::persistencehelper::key(Key::LevelIndex)->setint(level)->flush();
        // The flush has to come before this second start, which is to find the lessons and the
        // level in the store. A failed ASSERT leaves only begin(), so the calling test would go
        // on.
        ASSERT_TRUE(start());
        ASSERT_TRUE(pilot.tapToPlay());
    }

    // A destroyed ship goes through the game over screen first; otherwise the run is declared
    // ended by hand. The mode is set before the restart so that the new run is built for it.
    void newRun(GameMode mode = GameMode::Mission) {
        if (ship()->isDestroyed()) {
            ASSERT_TRUE(untilShown("gameOver") && pilot.goToNextRun());
        }
        running::controller()->setGameHasEnded(true);
        model()->setGameMode(mode);
        running::controller()->restartGame();
        run().frames(2);
    }

    static VSHGameplayModel* model() { return running::model(); }
    static GravityShip* ship() { return model()->getShip(); }
    static Planet* planet(int sequence) { return model()->getPlanetBySequence(sequence); }
    static float speed() { return ship()->getVelocity().length(); }

    static void put(const Vec2& place, const Vec2& velocity = {}) {
        ship()->setPosition(place);
        ship()->setBodyPosition(place);
        ship()->getBody()->SetLinearVelocity({velocity.x, velocity.y});
        // Box2D does not wake a sleeping body for a zero velocity, the default here, and a body
        // left asleep would not move.
        ship()->getBody()->SetAwake(true);
    }
    // A share of the radius away from its centre.
    static Vec2 on(int sequence, float share, float angle = 0) {
        return planet(sequence)->getPosition() + Vec2::forAngle(angle) * planet(sequence)->getRadius() * share;
    }
    static Vec2 inPassageFrom(int sequence) {
        PlanetPassage* passage = planet(sequence)->getForwardPlanetPassage();
        // Starts midway between the two lines' near points and goes 10 units further along the
        // passage.
        return passage->getSecondLine().start.midpoint(passage->getFirstLine().end) + passage->getDirection() * 10;
    }
    bool flyTo(int sequence) {
        return pilot.flyUntil([=] { return model()->getCurrentPlanetSequence() >= sequence; });
    }

    OrbitPilot pilot{*this};
};

}  // namespace vashtel
