/*
 * Sends three arrows up again and again, each on its own endless loop of waiting, rising and going
 * back below the edge.
 */
#include "vashtel/view/effects/ArrowBackgroundEffect.h"

#include "engine/base/Random.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

ArrowBackgroundEffect* ArrowBackgroundEffect::create() {
    auto* effect = engine::autoreleased(new ArrowBackgroundEffect);
    effect->init();
    return effect;
}

bool ArrowBackgroundEffect::init() {
    using engine::uniformFloat;
    Sprite::init();
    // An arrow starts its own height below the edge, so with 1.3 screen heights one of up to 0.3
    // of the screen gets out at the top.
    const Vec2 rise(0, nodehelper::visibler({0, 1.3f}).y);
    for (int i = 0; i < 3; ++i) {
        Node* arrow = spritehelper::newsprite("ui/arrowsup.png")->anchor({0.5f, 0})->add(this)->get();
        const auto lineUp = [arrow] {
            nodehelper::set(arrow)->xr(uniformFloat(0, 1))->y(-arrow->getContentSize().height);
        };
        lineUp();
        // Delay and flight time are drawn once for each arrow and stay; only the place across
        // changes from round to round.
        auto* flight = actionhelper::newaction()->forever()->sequence()->delay(uniformFloat(0, 2));
        flight->moveby(uniformFloat(2, 4), rise)->easeexpout()->func(lineUp)->end()->end()->run(arrow);
    }
    return true;
}

}  // namespace vashtel
