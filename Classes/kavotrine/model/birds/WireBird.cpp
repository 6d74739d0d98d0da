#include "kavotrine/model/birds/WireBird.h"

#include "engine/base/Random.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/utils/render/nodehelper.h"

namespace kavotrine {

WireBird* WireBird::create() {
    auto* bird = engine::autoreleased(new WireBird);
    bird->init();
    bird->zzz_ = muvex::Particle::create("particles/zzz.plist", 0, false);
    return bird;
}

std::string WireBird::getDayPath(WireBirdType type, WireBirdState state) const {
    return "sleepy" + std::to_string(type + 1) + "-" + std::to_string(static_cast<int>(state) + 1) + ".png";
}

float WireBird::getWidth(WireBirdType type, bool big) const {
    const bool slim = type == 2 || type == 3;
    if (big) return slim ? 56 : 60;
    return slim ? 35 : 36;
}

void WireBird::attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) {
    wires::WireBird::attachTo(session, wire, link, size);
    zzz_->hook().zOrder(2).view();
    zzz_->start();
    snoreFromTheBeak();
    // Each has a rhythm of its own.
    zzz_->getEmitter()->settings().rate = engine::uniformFloat(0.35f, 0.7f);
}

void WireBird::snoreFromTheBeak() {
    zzz_->setSourcePosition(getPosition() + engine::Vec2(0.3f, 0.35f) * muvex::nodehelper::width(this));
}

void WireBird::flyAway() {
    wires::WireBird::flyAway();
    if (zzz_->hasParent()) zzz_->end();
}

void WireBird::update(float dt) {
    wires::WireBird::update(dt);
    snoreFromTheBeak();
}

void WireBird::removeFromPath() {
    zzz_->removeFromView();
    wires::WireBird::removeFromPath();
}

}  // namespace kavotrine
