/*
 * Gives a bullet its picture, its round body and its end. A collision only schedules burst, which
 * throws out pieces from a cache that all bullets share, then frees the body and takes the bullet
 * out of view.
 */
#include "vashtel/model/obstacles/Bullet.h"

#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/ContentLoader.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

int Bullet::CollisionType = -1;

Bullet* Bullet::create() {
    auto* bullet = engine::autoreleased(new Bullet);
    muvex::ContentLoader::init(bullet, "pathDot.png");
    return bullet;
}

void Bullet::initCollition() {
    // Box2D checks the whole path of a bullet body, so that a fast one doesn't jump through
    // another moving body between two steps.
    running::physics()
        ->createRoundBody()
        .friction(0)
        .density(0.01f)
        .setBullet(true)
        .setHolder(CollisionType)
        .build(this);
    running::physics()->collideOnlyWithShipAndWall(getBody());
}

void Bullet::handleCollision(muvex::CollisionEntityHolder*, b2Body*) {
    // Box2D forbids destroying a body inside a contact callback, so the burst waits until later.
    muvex::EventScheduler::scheduleFunction([this] { burst(); }, 0, this);
}

ObstacleManager::Cache* Bullet::getDestroyParticleCache() {
    auto* pieces = running::model()->getObstacleManager()->getNodeCache("bulletDestroyCache", [] {
        auto* piece = CollisionEntity::create();
        piece->setLocalZOrder(30);
        return piece;
    });
    pieces->maximumCount = 50;
    return pieces;
}

void Bullet::burst() {
    // Two contacts can schedule two bursts, and the gun's timer may have freed the body already.
    // Whoever comes late stops here.
    if (!getBody()) return;
    display().explodeToPieces(this, getDestroyParticleCache(), getColor(), 0.5f, 5);
    freeBody();
    removeFromView();
}

}  // namespace vashtel
