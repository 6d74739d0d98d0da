#include "quorvel/view/screens/ModeSelectionLayer.h"

#include "common/view/screens/Backdrops.h"
#include "engine/scene/Label.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"

namespace quorvel {

using engine::Vec2;
using muvex::nodehelper;

namespace {

struct Mode {
    const char* image;
    float y;           // from the middle of the screen
    const char* text;  // its key
};
constexpr Mode MODES[] = {
    {"layers/cyanMode.png", 120, "missions"},
    {"layers/greenMode.png", -10, "challenge"},
    {"layers/yellowMode.png", -140, "marathon"},
};

}  // namespace

bool ModeSelectionLayer::init() {
    GameplayLayer::init();

    const float scale = std::min(1.0f, nodehelper::vs.width / 300);
    common::addFramedShade(this, 0);

    for (const Mode& mode : MODES) {
        auto* button = engine::autoreleased(new muvex::SimpleButton);
        muvex::ContentLoader::init(button, mode.image);
        nodehelper::set(button)->scale(scale)->pos(muvex::VisibleRect::center() + Vec2(0, scale * mode.y));
        button->setCallback([this] { setTouchEnabled(false); });
        auto* text = engine::Label::create(muvex::stringhelper::get("misc", mode.text), "fonts/GameSans-Light.otf", 30,
                                           engine::Label::Align::Left);
        muvex::labelhelper::set(text)->maxLineWidth(0.8f * button->getContentSize().width);
        nodehelper::set(text)->anchor({0, 0})->pos({14, 12})->add(button);
        addButton(button);
    }
    return true;
}

}  // namespace quorvel
