/*
 * Covers the screen with a colour that spreads from a point, and uncovers it again through a
 * widening hole. Both ways redraw one pen node on every step of a half-second action. Once the
 * disc has grown, a plain rectangle takes its place. Closing clears out whatever is on the layer,
 * draws the hole and removes the layer when the time is up.
 */
#include "vashtel/view/screens/CircleDimLayer.h"

#include "engine/scene/DrawNode.h"

#include <algorithm>
#include <numbers>

namespace vashtel {

engine::ColorRgbaF CircleDimLayer::themeColor() {
    return colorhelper::from(dress::palette().dimColor)->deltargb(30)->seta(200)->get4F();
}

CircleDimLayer* CircleDimLayer::create(const engine::ColorRgbaF& color) {
    auto* dim = engine::autoreleased(new CircleDimLayer(color));
    dim->init();
    return dim;
}

bool CircleDimLayer::init() {
    Layer::init();
    nodehelper::set(this)->swallowtouchesunder(-1);
    return true;
}

Node* CircleDimLayer::createDim() const {
    return primitivehelper::newprimitive()
        ->fillcolor(color_)
        ->drawfillsquare({{}, getContentSize()})
        ->zorder(-1)
        ->get();
}

// A growing disc of dim, or all but that disc. `reach` is its last radius, in lengths of the screen.
Node* CircleDimLayer::addGrowingCircle(const Vec2& point, float reach, bool hole) {
    constexpr int SEGMENTS = 128;
    auto* pen = engine::DrawNode::create();
    addChild(pen, -1);
    const float longest = std::max(nodehelper::vs.width, nodehelper::vs.height);
    // The lambda outlives this call inside the action, so it copies its values. On a screen 320 by
    // 480, a reach of 1.5 gives a last radius of 720.
    const auto draw = [this, pen, point, hole, last = longest * reach, far = longest * 3](float progress) {
        const float radius = last * progress;
        pen->clear();
        if (!hole) return pen->drawSmoothCircle(point, radius, SEGMENTS, color_);
        const auto at = [&](int segment, float distance) {
            return point +
                   Vec2::forAngle(static_cast<float>(segment) * 2 * std::numbers::pi_v<float> / SEGMENTS) * distance;
        };
        // The hole is left free by a ring of 128 four-cornered pieces, each 2.8 degrees wide. The
        // last piece ends at the full turn and closes the ring.
        for (int i = 0; i < SEGMENTS; ++i)
            pen->drawSolidPoly({at(i, radius), at(i, far), at(i + 1, far), at(i + 1, radius)}, color_);
    };
    // Drawn once right away, so a closing layer is still dimmed before the action's first step.
    draw(0);
    actionhelper::newaction()->updatefunc(0.5f, draw)->easesineout()->run(pen);
    return pen;
}

void CircleDimLayer::transitionIn(const Vec2& point) {
    Node* circle = addGrowingCircle(point, 1.2f, false);
    // The rectangle is laid before the disc removes itself, so no frame goes undimmed.
    const auto cover = [this] { nodehelper::set(createDim())->add(this); };
    actionhelper::newaction()->sequence()->delay(0.5f)->func(cover)->removeself()->end()->run(circle);
}

void CircleDimLayer::transitionOut(const Vec2& point) {
    if (std::exchange(closing_, true)) return;
    // Stops what is still running, such as an unfinished opening, and must come before the new
    // actions start.
    cleanup();
    // One of them may be the button that has just been tapped.
    for (Node* child : getChildren()) engine::keepForFrame(child);
    removeAllChildren();
    // The layer goes on taking touches while the hole grows.
    nodehelper::set(this)->swallowtouchesunder(-1);
    addGrowingCircle(point, 1.5f, true);
    actionhelper::newaction()->sequence()->delay(0.5f)->removeself()->end()->run(this);
}

}  // namespace vashtel
