#include "lumotrine/model/WireBird.h"

#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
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
    forgetSight();
    stopActionByTag(SWELL_TAG);
    wires::WireBird::attachTo(session, wire, link, size);
    touchyRadius_ = RADIUS_PER_WIDTH * muvex::nodehelper::width(this) * getTouchyShare();
}

float WireBird::getTouchyShare() const { return model().getLevelStateTracker().level.kind ? 0.6f : 1; }

void WireBird::swell() {
    if (getActionByTag(SWELL_TAG)) return;
    const float size = getScale();
    muvex::actionhelper* swell = muvex::actionhelper::newaction()->sequence()->scaleto(0.12f, 1.5f * size);
    swell->scaleto(0.3f, size)->easesineinout()->end()->tag(SWELL_TAG)->run(this);
}

void WireBird::explode() {
    if (std::exchange(exploded_, true)) return;
    auto* blast = muvex::Particle::create("particles/explosion.plist", -1);
    blast->setName("explosion");
    blast->hook().pos(getPosition()).zOrder(302).view();
}

void WireBird::update(float dt) {
    if (exploded_) return removeFromPath();
    secondsInSight_ = wasOnScreen() ? secondsInSight_ + dt : 0;
    wires::WireBird::update(dt);
}

}  // namespace lumotrine
