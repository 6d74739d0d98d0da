/*
 * Lays sheets of colour over the whole display, including the margin beyond the visible part. Most
 * of the work is turning display coordinates into those of the parent.
 */
#include "common/view/screens/Backdrops.h"

#include "engine/scene/DrawNode.h"
#include "engine/scene/Layer.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/Cover.h"

namespace common {

using engine::Node;
using engine::Vec2;
using muvex::nodehelper;

Node* coverDisplay(Node* parent, Node* sheet, int zOrder) {
    const engine::Rect display = pelkin::Cover::screenWithMargin();
    nodehelper::set(sheet)
        ->size(display.size)
        ->pos(display.origin - parent->getPosition())
        ->zorder(zOrder)
        ->add(parent);
    return sheet;
}

Node* addBackdrop(Node* parent, const engine::ColorRgba& color, int zOrder) {
    return coverDisplay(parent, engine::ColorLayer::create(color), zOrder);
}

Node* flashBlack(Node* parent, int zOrder) {
    // Starts fully transparent, so that the fade in has somewhere to come from.
    Node* black = addBackdrop(parent, {0, 0, 0, 0}, zOrder);
    muvex::actionhelper::newaction()->sequence()->fadein(0.25f)->fadeout(0.25f)->removeself()->end()->run(black);
    return black;
}

Node* addFramedShade(Node* parent, int zOrder) {
    std::vector<Vec2> corners;
    for (const Vec2& corner : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
        // Each corner is converted separately, which also undoes a scale of the parent.
        corners.push_back(parent->convertToNodeSpace(muvex::view::getPositionRelativeVisible(corner)));
    }
    auto* shade = engine::DrawNode::create();
    shade->drawPolygon(corners, {0, 0, 0, 0.4f}, 3, {1, 1, 1, 1});
    parent->addChild(shade, zOrder);
    return shade;
}

void addUnsafeBand(Node* parent) {
    const float height = muvex::view::getSafeAreaBottomHeight();
    if (height <= 1) return;
    Node* band = addBackdrop(parent, {0, 0, 0, 255}, 500);
    // The sheet starts below the visible part. With a margin of 20 and an unsafe strip of 34, the
    // band must be 54 high to reach the strip's top.
    const float margin = muvex::view::getVisibleOrigin().y - pelkin::Cover::screenWithMargin().origin.y;
    nodehelper::set(band)->name("unsafeBand")->size({band->getContentSize().width, margin + height});
}

}  // namespace common
