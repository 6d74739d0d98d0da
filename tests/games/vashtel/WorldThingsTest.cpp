/*
 * Checks how obstacles, guns, the monster, orbits, the juice meter, spawn points and the ghost
 * behave in a running game. Apart from the plain calculation of spike angles, the tests bring the
 * game up with begin() and then act on the live model. The typical obstacle test places an
 * obstacle with meet(), sets the ship down with put() and lets time run in crashesWithin(). Since
 * the model is shared with the running game, the order of restart, placing and waiting matters
 * throughout.
 */
#include "engine/physics/Physics.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "tests/games/vashtel/WorldStage.h"
#include "vashtel/controller/Running.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/attachments/PlanetEnergyAttachement.h"
#include "vashtel/model/juice/JuiceMeter.h"
#include "vashtel/model/monsters/SpawnManager.h"
#include "vashtel/model/obstacles/GunObstacle.h"
#include "vashtel/model/obstacles/MonsterObstacle.h"
#include "vashtel/model/obstacles/MultiCollider.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/obstacles/RotatingSpikesObstacle.h"
#include "vashtel/model/orbits/PlanetOrbit.h"
#include "vashtel/model/ship/EnergyAwareShipPropeller.h"
#include "vashtel/model/ship/GhostShip.h"
#include "vashtel/model/themes/themeshelper.h"

#include <set>

namespace vashtel {

class OrbitThings : public WorldStage {
protected:
    // On the second planet of a new run, with nothing to protect the ship.
    Obstacle* meet(ObstacleType type) {
        // The powerup goes after the restart, so that one handed out by the new run cannot save
        // the ship. Sequences count from 0, so planet(1) is the second planet; the ship gets there
        // only when a test puts it.
        newRun();
        ship()->removePowerup();
        return ObstacleManager::placeObstacle(type, planet(1));
    }
    // Returns as soon as the ship is destroyed, and false only once the whole time has passed. An
    // EXPECT_FALSE on it therefore also serves as a wait of that length.
    bool crashesWithin(float time) {
        return until([] { return ship()->isDestroyed(); }, time);
    }
};

TEST_F(OrbitThings, ObstaclesKillWhereTheyAreAndNowhereElse) {
    using enum ObstacleType;
    struct Case {
        const char* what;
        ObstacleType type;
        // Called only after the obstacle has had its 0.7 seconds, so a place worked out from its
        // position or rotation fits where it is by then.
        std::function<Vec2(Obstacle*)> place;
        float seconds;
        bool deadly;
    };
    // The node's rotation is in degrees and runs against the angles of Vec2::forAngle, hence the
    // conversion and the minus sign.
    const auto hand = [](Obstacle* it) { return -muvex::MathUtils::toRad(it->getRotation()); };
    // A distance from the rim is turned into a share of the radius: with a radius of 100, 1 - 30 /
    // 100 gives 0.7, which is 30 units inside the rim.
    const Case cases[] = {
        {"by the spiked core", StaticSpikes, [](auto*) { return on(1, 0.3f) + Vec2(21, 0); }, 2, true},
        {"far from it", StaticSpikes, [](auto*) { return on(1, 0.7f); }, 3, false},
        {"in the beam's way", Electricity, [](auto*) { return on(1, 0.5f); }, 2, true},
        {"inside the teeth", RotatingSpikes, [](auto*) { return on(1, 1 - 30 / planet(1)->getRadius(), 0.15f); }, 1,
         true},
        {"well within their ring", RotatingSpikes, [](auto*) { return on(1, 0.55f); }, 3, false},
        {"on the hand", ShiftingSpike, [&](auto* it) { return on(1, 0.6f, hand(it)); }, 0.1f, true},
        {"behind its pivot", ShiftingSpike, [&](auto* it) { return on(1, 0.6f, hand(it) + PI); }, 0.1f, false},
        {"at the ball", OrbitingSpikeBall, [](auto* it) { return it->getPosition() + Vec2(0, 45); }, 0.2f, true},
        {"across from it", OrbitingSpikeBall, [](auto*) { return on(1, 0.7f, PI); }, 1, false},
    };
    begin();
    for (const auto& [what, type, place, time, deadly] : cases) {
        Obstacle* obstacle = meet(type);
        // Gives the obstacle time to come into place before the ship is set down, as the shortest
        // rows allow only 0.1 seconds for the crash.
        seconds(0.7f);
        put(place(obstacle));
        EXPECT_EQ(crashesWithin(time), deadly) << what;
    }
}

TEST_F(OrbitThings, OnlyTheOuterEdgeOfASpikedBandKills) {
    begin();
    for (const auto& [spiked, fromOutside] : {std::pair{true, true}, {true, false}, {false, true}}) {
        newRun();
        ship()->removePowerup();
        // Far inside the rim, so that the ship can come from either side.
        const float radius = planet(1)->getRadius() * 0.6f;
        // The offset counts from the planet's rim, so a band inside has a negative one: a radius
        // of 100 gives 60 - 100 = -40. The RefPtr keeps the band alive until the test has detached
        // it.
        const engine::RefPtr band(
            Collider::create({.offset = radius - planet(1)->getRadius(), .spiked = spiked, .width = 10, .speed = 0}));
        band->attachToPlanet(planet(1));
        const Vec2 out = Vec2::forAngle(0.5f);
        // The ship starts on one side of the band and moves straight at it, inwards from 34 units
        // outside or outwards from 26 units inside.
        put(planet(1)->getPosition() + out * (radius + (fromOutside ? 34.f : -26.f)), out * (fromOutside ? -2.f : 2.f));
        EXPECT_EQ(crashesWithin(0.4f), spiked && fromOutside) << spiked << fromOutside;
        band->detachFromPlanet();
    }
}

TEST_F(OrbitThings, ASpikedBandStrikesOnceAlsoAtAShipThatAPowerUpSaves) {
    begin();
    const float radius = planet(1)->getRadius() * 0.6f;
    const engine::RefPtr band(
        Collider::create({.offset = radius - planet(1)->getRadius(), .spiked = true, .width = 10, .speed = 0}));
    band->attachToPlanet(planet(1));
    const Vec2 out = Vec2::forAngle(0.5f);
    // The order matters. The protected pass comes first and uses up the band's one strike; the
    // second pass meets the same band without a powerup and must survive for that reason.
    for (const bool isProtected : {true, false}) {
        ship()->removePowerup();
        if (isProtected) ship()->activatePowerup(PowerupType::KickBoost, false);
        put(planet(1)->getPosition() + out * (radius + 34), out * -2);
        EXPECT_FALSE(crashesWithin(0.4f)) << isProtected;
    }
    band->detachFromPlanet();
}

TEST_F(OrbitThings, AShipCannotSlipIntoTheEndOfABand) {
    begin();
    const float radius = planet(0)->getRadius() * 0.5f;
    const engine::RefPtr band(Collider::create({.offset = radius - planet(0)->getRadius(), .width = 44, .speed = 0}));
    band->attachToPlanet(planet(0));
    // Half the width of 44 is added to the radius, so the ship heads for the middle of the band's
    // end. It starts 25 units below the planet's centre and must not rise beyond 15 below it.
    put(planet(0)->getPosition() + Vec2(radius + 22, -25), {0, 3});
    EXPECT_FALSE(until([] { return ship()->getPositionY() > planet(0)->getPositionY() - 15; }, 0.5f));
    band->detachFromPlanet();
}

TEST_F(OrbitThings, ABandThatPinchesTheShipAgainstAWallLetsItGo) {
    begin();
    for (int i = 0; i < 8; ++i) {
        newRun();
        const Vec2 place = inPassageFrom(0);
        // Puts the middle of the 40 wide band on the ship. With a planet radius of 100 and the
        // ship 130 from the centre, the offset is 130 - 100 - 20 = 10, so the band reaches from
        // 110 to 150.
        const float offset = place.distance(planet(0)->getPosition()) - planet(0)->getRadius() - 20;
        const engine::RefPtr band(Collider::create({.offset = offset, .width = 40, .speed = i < 4 ? 180.f : 60.f}));
        band->attachToPlanet(planet(0));
        put(place);
        const auto hasTurnedTwice = [&] {
            // Checked at each poll and not just at the end, so a ship that is pushed out and comes
            // back is noticed too.
            EXPECT_TRUE(pilot.isShipInCorridor()) << i;
            return band->getBody()->GetAngle() > 4 * PI;
        };
        // Read as degrees a second, the slower speed of 60 needs 12 seconds for the two turns,
        // which the limit of 14 leaves room for.
        EXPECT_TRUE(until(hasTurnedTwice, 14)) << i;
        band->detachFromPlanet();
    }
}

TEST_F(OrbitThings, SpikesAreCentredOnTheirBand) {
    std::vector<Vec2> points;
    std::vector<float> angles;
    Collider::createSpikePoints(points, angles, 45, 10, 100, 5);
    ASSERT_EQ(angles.size(), 4u);
    // Four spikes 10 degrees apart span 30 of the 45 degrees, which leaves 7.5 at either end: the
    // first sits at 7.5 and the last at 37.5.
    EXPECT_NEAR(muvex::MathUtils::fromRad(angles.front()), 7.5f, 0.01f);
    EXPECT_NEAR(muvex::MathUtils::fromRad(angles.back()), 37.5f, 0.01f);
}

// Or it would lie on the ship when play goes on.
TEST_F(OrbitThings, WhoPausesBeforeAnObstacleComesFindsItWhereItWas) {
    begin();
    for (const auto& [type, angle] : {std::pair{ObstacleType::ShiftingSpike, PI}, {ObstacleType::RotatingSpikes, 1}}) {
        SCOPED_TRACE(static_cast<int>(type));
        meet(type);
        put(on(1, 1 - 30 / planet(1)->getRadius(), angle));
        run().frames(2);
        running::controller()->setGamePaused(true);
        // The pause falls two frames after the ship is set down, while the obstacle is still
        // arriving. Had its arrival run on during these 2.2 seconds, the ship would crash at once
        // on resuming. The last check, with its 7 seconds, shows that the obstacle still comes and
        // kills.
        EXPECT_FALSE(crashesWithin(2.2f));
        running::controller()->setGamePaused(false);
        EXPECT_FALSE(crashesWithin(0.8f));
        EXPECT_TRUE(crashesWithin(7));
    }
}

TEST_F(OrbitThings, EveryObstacleLeavesNothingWhenItGoes) {
    begin();
    const auto holdings = [] {
        return std::pair(engine::physics::bodyCount(),
                         ship()->getParent()->getChildrenCount() + planet(1)->getChildrenCount());
    };
    for (int type = 0; type <= 8; ++type) {
        // Counted anew for each type, so that something left behind by one type does not fail
        // those after it.
        const auto before = holdings();
        ObstacleManager::placeObstacle(static_cast<ObstacleType>(type), planet(1));
        seconds(2);
        planet(1)->setObstacle(nullptr);
        seconds(3);
        EXPECT_EQ(holdings(), before) << type;
    }
}

TEST_F(OrbitThings, TheMonsterLocksTheShipInUntilItIsCaught) {
    begin();
    // Held by a RefPtr because the monster is asked about its cage and its parent after it has
    // been caught and taken out of the scene.
    const engine::RefPtr monster(static_cast<MonsterObstacle*>(meet(ObstacleType::Monster)));
    run().frames(2);
    EXPECT_FALSE(monster->isCageClosed());
    // Adding PI to the monster's angle puts the ship on the opposite side, inside the planet but
    // out of reach, so the cage closes without a catch.
    put(on(1, 0.6f, (monster->getPosition() - planet(1)->getPosition()).angle() + PI));
    run().frames(3);
    EXPECT_TRUE(monster->isCageClosed());

    // A fifth of the way from the monster towards the point at share 0.6 on the same side: a
    // monster at share 1 would have the ship at 0.92, close enough to catch it.
    put(monster->getPosition().lerp(on(1, 0.6f, (monster->getPosition() - planet(1)->getPosition()).angle()), 0.2f));
    run().frames(4);
    EXPECT_FALSE(monster->isCageClosed() || monster->hasParent() || ship()->isDestroyed());
    EXPECT_TRUE(flyTo(2));
}

TEST_F(OrbitThings, ShuffleSpikesPayForStayingInAndKillAtTheRim) {
    begin();
    meet(ObstacleType::ShuffleSpikes);
    put(on(1, 0.64f));  // just short of halfway from the core to the rim
    seconds(2.2f);
    EXPECT_EQ(running::scene()->getScore(), 10 + 20);
    EXPECT_TRUE(flyTo(2));

    meet(ObstacleType::ShuffleSpikes);
    put(on(1, 0.6f, -PI / 2));
    run().frames(3);
    // Keeps the ship where it is and only gives it a speed of 15 towards the passage, so that it
    // meets the spikes at the rim on its way out.
    put(ship()->getPosition(), (inPassageFrom(1) - ship()->getPosition()).normalized() * 15);
    EXPECT_TRUE(crashesWithin(1));
}

TEST_F(OrbitThings, AGunSleepsUntilTheShipIsNearAndItsBulletsKill) {
    begin();
    ship()->removePowerup();
    GunObstacle* gun = GunObstacle::create();
    gun->attachToPlanet(planet(4));
    seconds(3);
    // The cache appears only with the gun's waking, so a null here means that it has slept for the
    // 3 seconds.
    EXPECT_EQ(model()->getObstacleManager()->getCache("gunBullets"), nullptr);

    put(on(4, 0.7f));
    EXPECT_TRUE(until([] { return model()->getObstacleManager()->getCache("gunBullets"); }, 2));
    run().frames(20);
    // The gun's own actions are stopped first, as they could turn it away again before the shot.
    // Rotation 0 then aims at the ship, which was put at angle 0.
    gun->stopAllActions();
    gun->setRotation(0);
    gun->shootBullet();
    EXPECT_TRUE(crashesWithin(1));
}

TEST_F(OrbitThings, AGunOfNoKnownKindIsHarmless) {
    begin();
    GunObstacle* gun = GunObstacle::create(static_cast<GunObstacle::Type>(3));
    gun->attachToPlanet(planet(0));
    seconds(3);
    // The gun still comes to full size; only the shooting is left out.
    EXPECT_EQ(gun->getScale(), 1);
    EXPECT_TRUE(GunObstacle::getBulletCache()->objects().empty());
}

TEST_F(OrbitThings, ObstaclesComeWithTheirLevelsInMissionsAndCannonsInTheirMode) {
    using enum ObstacleType;
    struct Case {
        int level;
        GameMode mode;
        std::set<ObstacleType> kinds;
    };
    const Case cases[] = {
        {4, GameMode::Mission, {}},
        {5, GameMode::Mission, {Collider}},
        {25, GameMode::Mission, {Collider, StaticSpikes, Electricity, RotatingSpikes}},
        {25, GameMode::Race, {}},
        {2, GameMode::Gravity, {Gun}},
    };
    for (const auto& [level, mode, kinds] : cases) {
        begin(level);
        // Gathers the kinds over 25 runs, so that a choice made by chance has time to show up. The
        // set is compared as a whole: a kind that is missing fails just as one too many does.
        std::set<ObstacleType> seen;
        for (int i = 0; i < 25; ++i) {
            newRun(mode);
            for (Planet* it : model()->getPlanets()) {
                if (!it->getObstacle()) continue;
                seen.insert(it->getObstacle()->getType());
                EXPECT_TRUE(it->getSequence() > 0 && it->getSequence() < display().maxSequence());
            }
            if (mode != GameMode::Mission) continue;
            if (const Planet* announced = model()->getObstacleManager()->getAnnouncedPlanet()) {
                // Collider is the enumerator here, brought in by the using enum above, and hides
                // the class of the same name that other tests create.
                EXPECT_NE(announced->getObstacle()->getType(), Collider);
            }
        }
        EXPECT_EQ(seen, kinds) << level;
    }
}

TEST_F(OrbitThings, ObstaclesNeverTakeTheColourOfTheirGround) {
    begin();
    themeshelper::setPalette(10);  // amber discs
    for (int i = 0; i < 50; ++i) EXPECT_NE(ObstacleManager::generateObstacleColor(), engine::ColorRgb(252, 176, 23));
}

TEST_F(OrbitThings, AFedShipDiesWhenItsPlanetIsUsedUp) {
    begin();
    newRun(GameMode::Feed);
    auto* energy = PlanetEnergyAttachement::create();
    planet(0)->addPlanetAttachement(energy);
    energy->addEnergy(0.4f);  // a second's worth above the core
    // The cast is unchecked and relies on the Feed run having given the ship this kind of
    // propeller. The propeller gets the same attachment as the planet, so that flying draws on the
    // energy added above.
    static_cast<EnergyAwareShipPropeller*>(ship()->getPropeller())->setPlanetEnergyAttachement(energy);
    ship()->setActiveGravityArea(planet(0));
    model()->setShipPowerOn(true);
    EXPECT_FALSE(crashesWithin(1.2f));
    EXPECT_TRUE(crashesWithin(3));
}

TEST_F(OrbitThings, AnOrbitHasDotsOnlyOnTheScreen) {
    begin();
    PlanetOrbit* orbit = PlanetOrbit::create();
    orbit->setPosition(muvex::VisibleRect::center());
    running::scene()->addChild(orbit);
    // The position has to be set before init(), which leaves out dots that would lie off the
    // screen.
    orbit->init(100, 24);
    EXPECT_EQ(orbit->getChildrenCount(), 24u);

    PlanetOrbit* half = PlanetOrbit::create();
    half->setPosition(muvex::VisibleRect::left() - Vec2(5, 0));
    running::scene()->addChild(half);
    half->init(100, 24);
    // The dots are 15 degrees apart and the centre lies 5 units off the left edge, so a dot shows
    // if 100 * cos(angle) exceeds 5. That holds from -75 to 75 degrees, which makes 11.
    EXPECT_EQ(half->getChildrenCount(), 11u);
    half->scheduleUpdate();
    seconds(1);
    half->setPositionX(half->getPositionX() - 70);
    seconds(1);
    // Now the centre is 75 units off, which leaves the dots at 0, 15 and 30 degrees to either
    // side: 5. The count follows the move only because updates were scheduled.
    EXPECT_EQ(half->getChildrenCount(), 5u);
}

TEST_F(OrbitThings, TheJuiceMeterDrainsItsLowestColourOnlyAndIsToppedUp) {
    begin();
    JuiceMeter* meter = model()->getJuiceMeter();
    // The RefPtr keeps the filling alive after the meter drops it, so that its parent can still be
    // asked for.
    const engine::RefPtr lowest(meter->getFillings().front());
    const float full = meter->getTotalFill(), second = meter->getFillings()[1]->getValue();
    ASSERT_GE(full, 1);
    // The next of the four colours, wrapping from 3 to 0, is sure to differ from the lowest one,
    // so nothing may drain.
    meter->shred(static_cast<Candy::Color>((static_cast<int>(lowest->getCandyColor()) + 1) % 4), 0.1f);
    EXPECT_EQ(meter->getTotalFill(), full);

    meter->shred(lowest->getCandyColor(), 0.5f);
    EXPECT_EQ(lowest->getParent(), nullptr);
    EXPECT_EQ(meter->getFillings().front()->getValue(), second);
    EXPECT_EQ(meter->getFillings().front()->getPositionY(), 0);
    // The bound depends on the start: a full of 1.2 must stay above 0.9, while a full of 2 must
    // stay above 1.
    EXPECT_GT(meter->getTotalFill(), std::min(1.0f, full - 0.3f));
}

TEST_F(OrbitThings, SpawnPointsGoRoundTheEdgeOfTheScreen) {
    begin();
    const engine::Rect screen = muvex::VisibleRect::getVisibleRect();
    std::set<std::pair<float, float>> directions;
    for (int i = 0; i < 24; ++i) {
        Vec2 place, direction;
        model()->getSpawnManager()->generateSpawnOrientation(place, direction);
        // Scales the screen so that its edges lie at -1 and 1. A place on the right edge, a
        // quarter of the height above the centre, becomes (1, 0.5), and the larger part is 1 for
        // any place on the edge.
        const Vec2 share = (place - muvex::VisibleRect::center()) * Vec2(2 / screen.size.width, 2 / screen.size.height);
        EXPECT_NEAR(std::max(std::abs(share.x), std::abs(share.y)), 1, 0.01f) << i;
        directions.emplace(direction.x, direction.y);
    }
    EXPECT_EQ(directions.size(), 4u);
}

TEST_F(OrbitThings, AGhostReplaysItsStepsAlwaysTurningClockwise) {
    begin();
    GhostShip* ghost = GhostShip::create({{{10, 0}, -90}, {{0, 20}, 450}});
    ghost->hook().view();
    ghost->initAnimation();
    seconds(1);
    EXPECT_LT(ghost->getPosition().distance({10, 20}), 0.01f);
    // The moves add up to (10, 20). The turns are brought into one clockwise round each: -90
    // becomes 270 and 450 becomes 90, so the ghost ends at 360 and has not turned back.
    EXPECT_NEAR(ghost->getRotation(), 270 + 90, 0.01f);
}

}  // namespace vashtel
