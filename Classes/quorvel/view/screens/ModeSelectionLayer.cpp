/*
 * Puts a framed shade on the layer and adds one button for each row of MODES, all in one pass of
 * init.
 */
#include "quorvel/view/screens/ModeSelectionLayer.h"

#include "common/view/screens/Backdrops.h"
#include "engine/scene/Label.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"

namespace quorvel {

using muvex::nodehelper;

namespace {

// The height y is a fixed position that does not shrink with the scale; the rows lie 130 apart.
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

    // Buttons shrink on screens narrower than 300 and never grow: a width of 240 gives 0.8, a
    // width of 450 gives 1.
    const float scale = std::min(1.0f, nodehelper::vs.width / 300);
    common::addFramedShade(this, 0);

    for (const Mode& mode : MODES) {
        auto* button = engine::autoreleased(new muvex::SimpleButton);
        muvex::ContentLoader::init(button, mode.image);
        nodehelper::set(button)->scale(scale)->pos({muvex::VisibleRect::center().x, mode.y});
        button->setCallback([this] { setTouchEnabled(false); });
        // As a child of the button, the text moves and scales with it; its offset counts from the
        // button's lower left corner.
        auto* text = engine::Label::create(mode.text, "fonts/GameSans-Light.otf", 30, engine::Label::Align::Left);
        nodehelper::set(text)->anchor({0, 0})->pos({5, 2})->add(button);
        addButton(button);
    }
    return true;
}

}  // namespace quorvel
