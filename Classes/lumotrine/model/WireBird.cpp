#include "lumotrine/model/WireBird.h"

#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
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
    wires::WireBird::attachTo(session, wire, link, size);
}

float WireBird::getTouchyShare() const { return model().getLevelStateTracker().level.kind ? 0.6f : 1; }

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
