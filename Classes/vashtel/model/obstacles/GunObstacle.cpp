/*
 * Puts a gun on a planet, which waits for the ship to come near and then aims and fires in an
 * endless cycle. update watches the distance and calls startFiring once, with started_ barring a
 * second cycle. The numbers for each type come from GUN_ROWS. Bullets come from a cache that the
 * guns share, and a timer takes each away if nothing else has.
 */
#include "vashtel/model/obstacles/GunObstacle.h"

#include "engine/physics/Vectors.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/obstacles/Bullet.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"

namespace vashtel {

using muvex::MathUtils;

namespace {

struct GunRow {
    const char* picture;
    float wakesAt;  // gravity radii
    float bulletWidth;
    int shots;
    float squashSeconds, springSeconds;
    float fanDegrees;   // between two shots
    float restSeconds;  // after the last
};

// In the order of GunObstacle::Type.
constexpr GunRow GUN_ROWS[] = {
    {"entities/cannon.png", 4, 20, 1, 0.5f, 0.5f, 0, 0},
    {"entities/cannon3.png", 3, 15, 3, 0.2f, 0.1f, 10, 0},
    {"entities/cannon2.png", 3, 20, 2, 0.2f, 0.1f, 0, 1},
};

// Without a picture the gun gets a plain init, and no distance is below a wake distance of 0, so
// it never fires.
constexpr GunRow UNKNOWN_GUN{nullptr, 0, 20, 0, 0, 0, 0, 0};

const GunRow& rowOf(GunObstacle::Type type) {
    const auto row = static_cast<size_t>(type);
    return row < std::size(GUN_ROWS) ? GUN_ROWS[row] : UNKNOWN_GUN;
}

}  // namespace

GunObstacle* GunObstacle::create(Type type) {
    auto* gun = new GunObstacle;
    gun->type_ = type;
    const char* picture = rowOf(type).picture;
    return engine::created(gun, picture ? gun->initTinted(picture, 30) : gun->init());
}

void GunObstacle::attachToPlanet(Planet* planet) {
    settleOn(planet);
    // A gun without a picture may have no height, and would divide by zero.
    if (const engine::Size size = getContentSize(); size.height > 0) {
        // The height becomes the core's diameter plus 20: a core radius of 40 and a picture 50
        // high give scale 2.
        setScale((2 * planet->getCoreRadius() + 20) / size.height);
        // The gun turns about the point half its height in from the left end: for a picture 80 by
        // 50 that is 25, or 0.3125 of the width.
        setAnchorPoint({size.height / size.width / 2, 0.5f});
    }
    hook().pos(planet->getPosition()).view();
    scheduleUpdate();
}

void GunObstacle::update(float) {
    if (started_ || !isWatchingShip()) return;
    if (running::ship()->getPosition().distance(getPosition()) < rowOf(type_).wakesAt * planet_->getRadius())
        startFiring();
}

void GunObstacle::startFiring() {
    started_ = true;
    const GunRow& row = rowOf(type_);
    // Read before the cycle squashes the gun, so that each spring returns to the attached size.
    const float scale = getScale();
    auto* cycle = muvex::actionhelper::newaction()->forever()->sequence();
    // chance() is asked while the cycle is built, so a gun repeats the same aiming time and the
    // same swerve in every round.
    cycle->updatefunc(0.2f + chance(), [this](float) { aim(); });
    cycle->rotateby(0.2f, (2 * chance() - 1) * 50);
    for (int shot = 0; shot < row.shots; ++shot) {
        if (shot > 0) cycle->delay(0.2f);
        // Three shots with 10 degrees between them spread over 20.
        if (shot > 0 && row.fanDegrees > 0) cycle->rotateby(0.1f, row.fanDegrees);
        // The shot comes when the squash is complete, before the gun springs back.
        cycle->scaleto(row.squashSeconds, 0.85f * scale, scale)->func([this] { shootBullet(); });
        cycle->scaleto(row.springSeconds, scale)->easeelasticout();
    }
    cycle->delay(row.restSeconds)->end()->end()->run(this);
}

void GunObstacle::aim() {
    // Rotation is in degrees clockwise, the vector's angle in radians anticlockwise, hence the
    // minus.
    const float atShip = -MathUtils::fromRad((running::ship()->getPosition() - getPosition()).angle());
    // Each call turns the gun by a twentieth of what is missing, so it trails a moving ship: 100
    // degrees off, it turns 5, then 4.75.
    setRotation(getRotation() + 0.05f * MathUtils::getRotationDeltaDeg(atShip, getRotation()));
}

ObstacleManager::Cache* GunObstacle::getBulletCache() {
    return running::model()->getObstacleManager()->getNodeCache("gunBullets", Bullet::create);
}

void GunObstacle::shootBullet() {
    auto* bullet = static_cast<Bullet*>(getBulletCache()->get());
    const engine::ColorRgbaF ground(themeshelper::getCurrentPalette()->obstacleColor);
    // The bullet contrasts with the obstacle colour: a mean of 0.3 gives white, 0.7 black.
    bullet->setColor((ground.r + ground.g + ground.b) / 3 < 0.5f ? engine::ColorRgb::WHITE : engine::ColorRgb::BLACK);
    muvex::ResolutionUtil::scaleNodeToWidth(bullet, rowOf(type_).bulletWidth);
    bullet->hook().pos(getPosition()).zOrder(getLocalZOrder() - 1).view().updatable();
    bullet->setGunType(type_);
    // Makes the body that the force below needs.
    bullet->initCollition();

    const engine::Vec2 force = engine::Vec2::forAngle(-MathUtils::toRad(getRotation())) * 4;
    bullet->getBody()->ApplyForceToCenter(engine::physics::toB2(force), true);
    // A bullet that hits nothing is gone after two seconds.
    muvex::actionhelper::newaction()->sequence()->delay(2)->freebody()->removefromview()->end()->run(bullet);
}

}  // namespace vashtel
