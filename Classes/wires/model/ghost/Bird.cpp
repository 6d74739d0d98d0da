/*
 * Builds the ghost bird and turns its hops and moods into movements of its figure. A hop flaps the
 * wings and kicks the body by the normal at the path's current point, so the path has to be set
 * before the first hop.
 */
#include "wires/model/ghost/Bird.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/path/Path.h"
#include "wires/model/path/PathBlock.h"
#include "wires/model/player/BirdSkeleton.h"

#include <box2d/box2d.h>

namespace wires::ghost {

Bird* Bird::create(muvex::CollisionWorld& world, muvex::Path* path, BirdSkeleton* figure) {
    auto* bird = engine::autoreleased(new Bird);
    bird->setPath(path);
    bird->figure_ = figure;
    bird->initBody(world, CollisionType, CollisionFilter, PathBlock::CollisionFilter);
    bird->wear(figure);
    bird->getBody()->SetFixedRotation(true);
    bird->setBodyPosition(path->getCurrentPoint());
    // Neither gravity nor an impulse moves a static body, so the bird stays put until GhostSession
    // makes it dynamic at the first recorded state.
    engine::physics::setType(bird->getBody(), b2_staticBody);
    bird->syncPhysicsWithView();
    return bird;
}

void Bird::setPath(muvex::Path* path) { path_ = path; }

void Bird::hop() {
    figure_->flap();
    kick(path_->getCurrentNormal());
}

void Bird::makeSad() { figure_->makeSad(); }

void Bird::reset() { figure_->makeNormal(); }

void Bird::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) { turnAtWall(other->type); }

}  // namespace wires::ghost
