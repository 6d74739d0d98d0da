/*
 * Draws a theme's colours as discs round the lower left corner, cut to the shape of a box by a
 * stencil. show() can be called again to repaint the same swatch, as happens when its theme is
 * bought.
 */
#include "vashtel/view/shop/ThemeSwatch.h"

#include "engine/scene/DrawNode.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

ThemeSwatch* ThemeSwatch::create(float side, const Palette* palette) {
    auto* swatch = engine::autoreleased(new ThemeSwatch);
    swatch->setContentSize({side, side});
    Node* shape = spritehelper::newsprite("ui/themebox.png")->anchor({0, 0})->stw(side)->get();
    swatch->window_ = muvex::clipperhelper::newclip()->stencil(shape)->alphathreshold(0.5f)->add(swatch)->get();
    // The frame hides the hard edge of the cut, and sets red skies off from the red panel.
    spritehelper::newsprite("ui/themeframe.png")->stw(side * 1.04f)->add(swatch)->center(nullptr);
    swatch->show(palette);
    return swatch;
}

void ThemeSwatch::show(const Palette* palette) {
    using engine::ColorRgba;
    const auto color = [palette](engine::ColorRgb Palette::*role, const ColorRgba& grey) {
        return engine::ColorRgbaF(palette ? ColorRgba(palette->*role) : grey);
    };
    const float side = getContentSize().width;
    // Only the painting inside the cut is replaced; the frame is a child of the swatch and stays.
    window_->removeAllChildren();
    auto* ground = engine::DrawNode::create();
    ground->drawSolidRect({}, {side, side}, color(&Palette::backgroundColor, {200, 200, 200, 200}));
    window_->addChild(ground);
    const auto addDisc = [&](float radius, const engine::ColorRgbaF& paint) {
        auto* disc = engine::DrawNode::create();
        disc->drawSmoothCircle({}, radius * side, 64, paint);
        window_->addChild(disc);
    };
    // The largest comes first, so that each smaller disc lies on top. At a side of 50 the radii
    // are 35, 31.5 and 10.5, and the corner leaves a quarter of each in view.
    addDisc(0.7f, color(&Palette::planetColor, {100, 100, 100, 100}));
    addDisc(0.63f, color(&Palette::obstacleColor, {150, 150, 150, 100}));
    addDisc(0.21f, color(&Palette::highlightColor, {50, 50, 50, 100}));
}

}  // namespace vashtel
