/*
 * Draws a line by stretching and turning one sprite that is anchored at the middle of its lower
 * end.
 */
#include "muvex/view/LineNode.h"

#include "muvex/utils/render/nodehelper.h"

#include <numbers>

namespace muvex {

bool LineNode::init() {
    nodehelper::set(this)->init("pixel.png")->anchor({0.5f, 0})->stw(2);
    return true;
}

void LineNode::set(const engine::Vec2& from, const engine::Vec2& to) {
    from_ = from;
    to_ = to;
    const engine::Vec2 way = to - from;
    // The unturned sprite points up and rotation runs clockwise: a way to the right has angle 0
    // and gets pi / 2.
    nodehelper::set(this)->pos(from)->rotrad(std::numbers::pi_v<float> / 2 - way.angle())->scaleYToHeight(way.length());
}

}  // namespace muvex
