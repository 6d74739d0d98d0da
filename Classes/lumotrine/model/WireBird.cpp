/*
 * Runs a bomb's life on a wire: it swells once when first on screen, and when exploded it leaves a
 * blast and is removed by its next update. Attaching it clears both marks, so the same bomb can
 * serve again.
 */
#include "lumotrine/model/WireBird.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/view/effects/Particle.h"

namespace lumotrine {

WireBird* WireBird::create() {
    auto* bomb = engine::autoreleased(new WireBird);
    bomb->init();
    bomb->setName("bomb");
    return bomb;
}

void WireBird::attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) {
    exploded_ = false;
    seen_ = false;
    stopActionByTag(SWELL_TAG);
    wires::WireBird::attachTo(session, wire, link, size);
}

void WireBird::swell() {
    const float size = getScale();
    muvex::actionhelper* swell = muvex::actionhelper::newaction()->sequence()->scaleto(0.12f, 1.5f * size);
    swell->scaleto(0.3f, size)->easesineinout()->end()->tag(SWELL_TAG)->run(this);
}

void WireBird::explode() {
    if (std::exchange(exploded_, true)) return;
    auto* blast = muvex::Particle::create("particles/explosion.plist", -1);
    blast->setName("explosion");
    // The blast goes into the view on its own, not onto the bomb, so it plays on after the bomb
    // has been removed.
    blast->hook().pos(getPosition()).zOrder(302).view();
}

void WireBird::update(float dt) {
    if (exploded_) return removeFromPath();
    if (wasOnScreen() && !std::exchange(seen_, true)) swell();
    wires::WireBird::update(dt);
}

}  // namespace lumotrine
