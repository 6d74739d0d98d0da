/*
 * Lays out a menu of game modes over a darkened view. The entries of MODES drive the loop, which
 * makes a button with an image and a label for each and registers it with the layer.
 */
#include "quorvel/view/screens/spare/ModeSelectionLayer.h"

#include "engine/scene/Label.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/DrawNode.h"

namespace quorvel {

using engine::Vec2;
using muvex::nodehelper;

namespace {

// One button of the menu; y is its height on the layer, while x is the middle of the visible area
// for all.
struct Mode {
    const char* image;
    float y;
    const char* text;
};
constexpr Mode MODES[] = {
    {"layers/cyanMode.png", 360, "MISSIONS"},
    {"layers/greenMode.png", 230, "2 MINUTE\nCHALLENGE"},
    {"layers/yellowMode.png", 100, "MARATHON"},
};

}  // namespace

bool ModeSelectionLayer::init() {
    GameplayLayer::init();
    const Vec2 corner = nodehelper::vo, size(nodehelper::vs);
    auto* shade = muvex::DrawNode::create();
    // The corners go round from the lower left. The fill is black at 40 percent, with a white
    // outline.
    shade->drawPolygon({corner, corner + Vec2(size.x, 0), corner + size, corner + Vec2(0, size.y)}, {0, 0, 0, 0.4f}, 3,
                       {1, 1, 1, 1});
    addChild(shade);

    for (const Mode& mode : MODES) {
        auto* button = engine::autoreleased(new muvex::SimpleButton);
        muvex::ContentLoader::init(button, mode.image);
        button->setPosition(muvex::VisibleRect::center().x, mode.y);
        button->setCallback([this] { setTouchEnabled(false); });
        auto* text = engine::Label::create(mode.text, "fonts/GameSans-Light.otf", 30, engine::Label::Align::Left);
        // Anchored at its lower left corner, so a text of two lines grows upward from the button's
        // bottom edge.
        nodehelper::set(text)->anchor({0, 0})->pos({5, 2})->add(button);
        addButton(button);
    }
    return true;
}

}  // namespace quorvel
