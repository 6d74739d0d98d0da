#include "vashtel/view/screens/CircleDimLayer.h"

#include "engine/scene/ClippingNode.h"

#include <algorithm>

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

// `reach` is the circle's last radius, in lengths of the screen.
Node* CircleDimLayer::addGrowingCircle(const Vec2& point, float reach, bool hole) {
    constexpr float radius = 100;
    Node* circle = primitivehelper::newprimitive()
                       ->fillcolor({0, 0, 0, 1})
                       ->drawfillcircle(radius, 32)
                       ->pos(point)
                       ->scale(0)
                       ->get();
    Node* clip = muvex::clipperhelper::newclip()->stencil(circle)->inverted(hole)->zorder(-1)->add(this)->get();
    clip->addChild(createDim());
    const float scale = std::max(nodehelper::vs.width, nodehelper::vs.height) * reach / radius;
    actionhelper::newaction()->scaleto(0.5f, scale)->easesineout()->run(circle);
    return clip;
}

void CircleDimLayer::transitionIn(const Vec2& point) {
    Node* clip = addGrowingCircle(point, 1.2f, false);
    const auto cover = [this] { nodehelper::set(createDim())->add(this); };
    actionhelper::newaction()->sequence()->delay(0.5f)->func(cover)->removeself()->end()->run(clip);
}

void CircleDimLayer::transitionOut(const Vec2& point) {
    if (std::exchange(closing_, true)) return;
    cleanup();
    // One of them may be the button that has just been tapped.
    for (Node* child : getChildren()) engine::keepForFrame(child);
    removeAllChildren();
    nodehelper::set(this)->swallowtouchesunder(-1);
    addGrowingCircle(point, 1.5f, true);
    actionhelper::newaction()->sequence()->delay(0.5f)->removeself()->end()->run(this);
}

}  // namespace vashtel
