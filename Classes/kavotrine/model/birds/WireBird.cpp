/*
 * Shows a sleeper with snores at its beak and the squash and leap of a startled one. attachTo
 * measures the usual scale, which stretch then multiplies, and startle builds its movement from
 * such stretches. The snores are placed anew on each update and end when the bird is startled or
 * flies away.
 */
#include "kavotrine/model/birds/WireBird.h"

#include "engine/base/Random.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace kavotrine {

WireBird* WireBird::create() {
    auto* bird = engine::autoreleased(new WireBird);
    bird->init();
    bird->zzz_ = muvex::Particle::create("particles/zzz.plist", 0, false);
    return bird;
}

std::string WireBird::getDayPath(WireBirdType type, WireBirdState state) const {
    // File names count from 1: type 2 in state 0 gives "sleepy3-1.png".
    return "sleepy" + std::to_string(type + 1) + "-" + std::to_string(static_cast<int>(state) + 1) + ".png";
}

float WireBird::getWidth(WireBirdType type, bool big) const {
    const bool slim = type == 2 || type == 3;
    if (big) return slim ? 56 : 60;
    return slim ? 35 : 36;
}

void WireBird::attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) {
    wires::WireBird::attachTo(session, wire, link, size);
    // A leap left from an earlier seat must not stretch the bird on its new one.
    stopActionByTag(STARTLE_TAG);
    // Taken before the first stretch, since stretch multiplies this value.
    usualScale_ = getScale();
    stretch(1, 1, 0);
    zzz_->hook().zOrder(2).view();
    zzz_->start();
    snoreFromTheBeak();
    // Each has a rhythm of its own.
    zzz_->getEmitter()->settings().rate = engine::uniformFloat(0.35f, 0.7f);
}

void WireBird::snoreFromTheBeak() {
    // The offset grows with the bird: at a width of 36 it is 10.8 across and 12.6 up.
    zzz_->setSourcePosition(getPosition() + engine::Vec2(0.3f, 0.35f) * muvex::nodehelper::width(this));
}

// The lift is in the anchor: the place is that of the body.
void WireBird::stretch(float width, float height, float lift) {
    setScale(usualScale_ * width, usualScale_ * height);
    // The scale has to be set first, as the lift is divided by the scaled height. At a height of
    // 40, a lift of 10 puts the anchor at 0.25 and so raises the picture.
    setAnchorPoint({0.5f, 0.5f - lift / (getContentSize().height * getScaleY())});
}

void WireBird::startle(float delay, bool hit) {
    if (zzz_->hasParent()) zzz_->end();
    const float leap = hit ? 0 : 14;
    // The flattening shows at once, while the movement after it still waits for the delay.
    if (hit) stretch(1.28f, 0.72f, -5);
    // The parabola peaks halfway at the full leap of 14 units, with 10.5 at a quarter; for the
    // bird that was hit it stays 0.
    const auto up = [=, this](float progress) { stretch(0.96f, 1.1f, 4 * leap * progress * (1 - progress)); };
    const auto land = [this](float progress) {
        // Starts squashed at 1.14 by 0.86 and 2 units low, and ends exactly in the usual shape.
        stretch(1.14f - 0.14f * progress, 0.86f + 0.14f * progress, -2 + 2 * progress);
    };
    // The tag lets attachTo find and stop the jump.
    muvex::actionhelper* jump = muvex::actionhelper::newaction()->sequence()->delay(delay)->updatefunc(0.2f, up);
    jump->updatefunc(0.15f, land)->easesineout()->end()->tag(STARTLE_TAG)->run(this);
}

void WireBird::flyAway() {
    wires::WireBird::flyAway();
    stretch(1, 1, 0);  // it may just have been startled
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
