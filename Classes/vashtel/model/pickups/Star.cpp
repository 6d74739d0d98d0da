/*
 * Gives Pickup the coin's picture and a very light body, and announces the taking by an event that
 * carries the star.
 */
#include "vashtel/model/pickups/Star.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/view/effects/Particle.h"

namespace vashtel {

int Star::CollisionType = -1;
int Star::ON_STAR_PICKEDUP = muvex::EventDispatcher::registerEventName();

Star* Star::create() {
    auto* star = new Star;
    return engine::created(star, star->initWithPicture("collectable.png", 25));
}

void Star::sparkle() {
    auto* burst = muvex::Particle::create("particles/starpickup.plist", -1);
    // The place is read now, so call this before the star is moved away.
    burst->hook().pos(getPosition()).zOrder(10).view();
}

void Star::onTaken() { muvex::EventDispatcher::dispatchEvent(ON_STAR_PICKEDUP, this); }

}  // namespace vashtel
