/*
 * Lets sixty coloured scraps fall over the stage under one node. Each starts after a delay of its
 * own, sways and flips on its way down and removes itself; the node follows when the slowest can
 * be done.
 */
#include "wistomere/view/story/PaperRain.h"

#include "engine/base/Random.h"
#include "wistomere/model/Builders.h"

#include <cmath>

namespace wistomere {

Node* rainPaper(Node* stage) {
    using engine::uniformFloat;
    constexpr int SCRAPS = 60;
    constexpr int CLOTHES[] = {0xE2552D, 0xF6C945, 0x5BA077, 0x8C6BA6, 0x2F6F73, 0xFFF8EA, 0xE9B44C};

    Node* rain = nodehelper::set(Node::create())->name("paperRain")->zorder(9)->add(stage)->get();
    const Rect screen = visibleRect();
    for (int i = 0; i < SCRAPS; ++i) {
        Node* scrap = newRectangle({-3, -1.8f, 6, 3.6f}, engine::pickOne(CLOTHES))->add(rain)->get();
        const Vec2 start(screen.getMinX() + uniformFloat(0, screen.size.width), screen.getMaxY() + 8);
        const float sway = uniformFloat(6, 18), turns = uniformFloat(1, 3), depth = screen.size.height + 16;
        // Over a time from 0 to 1 a scrap falls from 8 above the screen to 8 below it. The cosine
        // squeezes and mirrors its height, so it seems to tumble.
        const auto fall = [=](float time) {
            const float angle = 6.28f * turns * time;
            nodehelper::set(scrap)->pos(start + Vec2(sway * std::sin(angle), -depth * time))->sy(std::cos(2 * angle));
        };
        // Puts the scrap above the screen at once, as its fall may be delayed by up to a second.
        fall(0);
        auto* steps = actionhelper::newaction()->sequence()->delay(uniformFloat(0, 1));
        steps->updatefunc(uniformFloat(1.6f, 2.6f), fall)->removeself()->end()->run(scrap);
        // 3.6 seconds cover the longest delay and fall, 1 + 2.6; the node goes 0.1 later.
        actionhelper::newaction()->rotateby(3.6f, uniformFloat(-500, 500))->run(scrap);
    }
    actionhelper::newaction()->sequence()->delay(3.7f)->removeself()->end()->run(rain);
    return rain;
}

}  // namespace wistomere
