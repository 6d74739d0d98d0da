/*
 * Two sorts of confetti. The burst makes sprites that each carry their own flight and remove
 * themselves at its end; the fountain is one particle system that is recoloured while it runs.
 * Neither keeps any state outside the nodes that it adds.
 */
#include "common/view/effects/Confetti.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/effects/Particle.h"

namespace common {

using engine::Node;
using engine::uniformFloat;
using engine::uniformInt;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int CONFETTI_PIECES = 20;
constexpr int CONFETTI_COLORS[] = {0xF9B2A2, 0xF3F1A4, 0xAED8A3, 0xB4E4FA, 0xF7B8D4};

void throwPiece(Node* layer, float delay) {
    auto* look = muvex::spritehelper::newsprite("konfetti/eff" + std::to_string(uniformInt(1, 4)) + ".png");
    look->color(engine::pickOne(CONFETTI_COLORS));
    Node* piece = look->stw(uniformFloat(5, 15))->zorder(10)->visible(false)->add(layer)->posrparent({0.5f, 0})->get();

    // Speed and gravity count the whole flight as one unit of time.
    const Vec2 speed{uniformFloat(-200, 200), uniformFloat(500, 1000)};
    const auto fly = [piece, speed, start = piece->getPosition()](float time) {
        // Time runs from 0 to 1. A piece with an upward speed of 1000 is highest at about 0.76,
        // some 382 units up, and ends 346 above its start; one with 500 ends 154 below it.
        piece->setPosition(start + speed * time - Vec2(0, 1308 * time * time / 2));
    };
    actionhelper::newaction()->sequence()->delay(delay)->show()->updatefunc(1.5f, fly)->removeself()->end()->run(piece);
    // This runs beside the flight with the same delay. Turning and fading take 1.25 + 0.25 = 1.5
    // seconds, so the piece has faded out just when the flight removes it.
    auto* turn = actionhelper::newaction()->sequence()->delay(delay);
    turn->rotateby(1.25f, uniformFloat(180, 600))->easesineinout()->fadeout(0.25f)->end()->run(piece);
}

}  // namespace

void throwConfetti(Node* layer) {
    for (int i = 0; i < CONFETTI_PIECES; ++i) throwPiece(layer, uniformFloat(0, 0.5f));
}

muvex::Particle* confettiFountain(Node* layer, const ConfettiFountain& settings) {
    auto* confetti = muvex::Particle::create("particles/konfettiPieces.plist", settings.seconds);
    nodehelper::set(confetti)->add(layer)->posrparent(settings.place)->zorder(settings.zOrder);
    // The callback has its own copy of nextColor, so the settings may go after this call.
    // nextColor must be set, as calling an empty function throws.
    confetti->schedule("color", [confetti, nextColor = settings.nextColor](float) {
        const engine::ColorRgbaF color(nextColor());
        confetti->setColors(color, color);
    });
    return confetti;
}

}  // namespace common
