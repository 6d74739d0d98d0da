/*
 * Gives collectables a round body and lets them be taken once. take marks the pickup and leaves
 * the rest to an action, which frees the body and calls onTaken; initCollision clears the mark for
 * another use.
 */
#include "vashtel/model/pickups/Pickup.h"

#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

bool Pickup::initWithPicture(const std::string& picture, float width) {
    muvex::ContentLoader::init(this, picture);
    muvex::ResolutionUtil::scaleNodeToWidth(this, width);
    return true;
}

void Pickup::initCollision() {
    taken_ = false;
    running::physics()->createRoundBody().density(density_).setHolder(collisionType_).build(this);
    getBody()->SetGravityScale(0);
    running::physics()->collideOnlyWithShip(getBody());
}

void Pickup::reset() {
    freeBody();
    removeFromView();
}

bool Pickup::take() {
    if (std::exchange(taken_, true)) return false;
    // This waits for the action because Box2D cannot destroy a body during a contact.
    const auto leave = [this] {
        // onTaken may make an owner drop its reference, as Planet does with stars, and the pickup
        // is still needed afterwards.
        engine::keepForFrame(this);
        freeBody();
        onTaken();
        removeFromView();
    };
    muvex::actionhelper::newaction()->func(leave)->run(this);
    return true;
}

}  // namespace vashtel
