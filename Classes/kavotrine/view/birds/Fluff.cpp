/*
 * Adds small passing pictures to a parent node. Puffs and flashes each run one short action
 * sequence, while leaves and feathers share one computed flight. Every sequence ends by removing
 * its node, so a caller keeps no pointer and has nothing to clear away.
 */
#include "kavotrine/view/birds/Fluff.h"

#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

#include <cmath>
#include <numbers>

namespace kavotrine::fluff {

using engine::Node;
using engine::uniformFloat;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int BEHIND_THE_AVIATOR = 299;
constexpr int IN_FRONT = 303;

Node* add(Node* parent, const char* picture, const Vec2& at, float width, int zOrder) {
    return muvex::spritehelper::newsprite(picture)->add(parent)->stw(width)->pos(at)->zorder(zOrder)->get();
}

void sail(Node* light, const Vec2& push, float fall, float seconds) {
    const Vec2 from = light->getPosition();
    const float turn = uniformFloat(0, 360), swings = seconds * uniformFloat(0.7f, 1.1f);
    // Each place is worked out afresh from the start, so no error builds up from frame to frame.
    // Halfway through, the push is 1 - 0.5^4 = 94% done but the fall only a quarter, so the thing
    // darts out first and sinks later.
    const auto place = [=](float progress) {
        const float slowing = 1 - std::pow(1 - progress, 4.0f);
        const float swing = std::sin(2 * std::numbers::pi_v<float> * swings * progress);
        light->setPosition(from + push * slowing + Vec2(8 * swing * progress, -fall * progress * progress));
        light->setRotation(turn + 50 * swing + 90 * slowing);
        // Fully opaque for the first three quarters of the flight, then fading evenly: at progress
        // 0.9 the opacity is 0.4 * 255 = 102.
        light->setOpacity(static_cast<int>(255 * std::min(1.0f, 4 * (1 - progress))));
    };
    // Sets the random turn at once, before the action takes its first step.
    place(0);
    actionhelper::newaction()->sequence()->updatefunc(seconds, place)->removeself()->end()->run(light);
}

}  // namespace

void puff(Node* parent, const Vec2& at, float width) {
    Node* cloud = nodehelper::set(add(parent, "puff.png", at, width, BEHIND_THE_AVIATOR))->opacity(0.8f)->get();
    actionhelper* thin = actionhelper::newaction()->sequence()->spawn()->fadeout(0.35f);
    thin->scaleby(0.35f, 0.4f)->moveby(0.35f, Vec2(0, -8))->easesineout()->end()->removeself()->end()->run(cloud);
}

void flash(Node* parent, const Vec2& at, float width) {
    Node* star = nodehelper::set(add(parent, "bump.png", at, width, BEHIND_THE_AVIATOR))->scaleBy(0.7f)->get();
    // Undoes the starting scale of 0.7, so the star grows to exactly the width asked for.
    actionhelper* burst = actionhelper::newaction()->sequence()->scaleby(0.06f, 1 / 0.7f);
    burst->fadeout(0.08f)->removeself()->end()->run(star);
}

void leaf(Node* parent, const Vec2& at, const Vec2& push) {
    sail(add(parent, "leaf.png", at, 9, IN_FRONT), push, 110, 1);
}

void feather(Node* parent, const Vec2& at, const Vec2& push, float seconds) {
    // The fall grows with the time: a flight of 3 seconds sinks 120 units.
    sail(add(parent, "feather.png", at, uniformFloat(8, 11), IN_FRONT), push, 40 * seconds, seconds);
}

}  // namespace kavotrine::fluff
