/*
 * Replays a list of recorded steps as a chain of actions: the callback that closes one step starts
 * the next, until the list is used up. Offsets are relative, so the ghost has to stand at its
 * starting point when initAnimation() sets the chain going.
 */
#include "vashtel/model/ship/GhostShip.h"

#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "vashtel/model/pickups/Star.h"
#include "vashtel/model/ship/Ship.h"

namespace vashtel {

GhostShip* GhostShip::create(std::vector<Step> steps) {
    auto* ghost = engine::autoreleased(new GhostShip);
    muvex::ContentLoader::init(ghost, Ship::getShipTexturePath());
    muvex::ResolutionUtil::scaleNodeToWidth(ghost, 42);
    ghost->steps_ = std::move(steps);
    return ghost;
}

void GhostShip::initAnimation() {
    lastPosition_ = getPosition();
    step();
}

void GhostShip::step() {
    if (next_ == steps_.size()) return;
    // The index moves on before the action runs, so the callback finds the following step.
    const auto& [offset, rotation] = steps_[next_++];
    lastPosition_ = getPosition();
    // clang-format off
    muvex::actionhelper::newaction()->sequence()
        ->spawn()->moveby(0.2f, offset)->rotateby(0.2f, muvex::MathUtils::fmod_signed(rotation, 360))->end()
        ->func([this] { step(); })
        ->end()->run(this);
    // clang-format on
}

void GhostShip::handleCollision(muvex::CollisionEntityHolder* other, b2Body*) {
    if (other->type != Star::CollisionType) return;
    auto* star = static_cast<Star*>(other->entity);
    // A star that refuses to be taken gives no sparkle.
    if (star->take()) star->sparkle();
}

}  // namespace vashtel
