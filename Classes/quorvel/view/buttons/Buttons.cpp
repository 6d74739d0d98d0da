/*
 * Makes the puzzle's buttons by dressing up the shared ones from `common` with colours from the
 * current palette. Extruded buttons are created whole from pictures or from a size, while a scene
 * button is put together from sprites that a scene file has already placed. The palette is read
 * when a button is made, so a later change of palette doesn't reach it through this code.
 */
#include "quorvel/view/buttons/Buttons.h"

#include "common/view/buttons/Allure.h"
#include "common/view/buttons/ExtrudedButton.h"
#include "common/view/buttons/PlainButtons.h"
#include "common/view/effects/Sparkle.h"
#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

using engine::ColorRgb;
using engine::Node;
using muvex::nodehelper;

ColorRgb Buttons::usualColor() { return engine::rgb(ColorPaletteManager::backgroundButtonColor); }

// A negative `color` stands for the palette's usual button colour. Zero doesn't: it is passed on
// as black.
Node* Buttons::createExcrudedButton(const std::string& image, const std::string& extrusionImage,
                                    const std::string& icon, Callback onClick, bool disableOnClick, float iconSize,
                                    int color) {
    const ColorRgb face = engine::rgb(color < 0 ? ColorPaletteManager::backgroundButtonColor : color);
    return common::ExtrudedButton::create({image, extrusionImage, icon, iconSize},
                                          {std::move(onClick), face, disableOnClick});
}

Node* Buttons::createExcrudedButton(const engine::Size& size, const ColorRgb& color, Callback onClick,
                                    bool disableOnClick) {
    return common::ExtrudedButton::create(size, 30, {std::move(onClick), color, disableOnClick});
}

// The face becomes the button, and the other sprites are moved inside it, the shadow behind and
// the top in front. They then follow the face when it moves or shrinks.
Node* Buttons::createSceneButton(common::Image* top, common::Image* face, common::Image* shadow,
                                 common::Image* highlight, const std::string& text, Node* parent, Callback onClick,
                                 bool disableOnClick) {
    Node* picture = face->sprite;
    picture->setColor(engine::rgb(ColorPaletteManager::backgroundOkButtonColor));
    Node* button = common::wrapPicture(picture, parent);

    const engine::Size size = picture->getContentSize();
    // The text is half as high as the face and at most 0.65 of its width: on a face of 200 by 80
    // it is 40 high and no wider than 130. The next line goes on with this same label through the
    // shared helper, so no other label may be made in between. With a top picture the text sits
    // slightly right of the middle.
    muvex::labelhelper::newlabel(40, text)->add(picture)->sth(size.height / 2)->scaleToMaxWidth(0.65f * size.width);
    muvex::labelhelper::helper()->posrparent({top ? 0.55f : 0.5f, 0.525f});
    if (top) nodehelper::set(top->sprite)->moveInside(picture)->zorder(1);
    nodehelper::set(shadow->sprite)->moveInside(picture)->zorder(-1);
    if (highlight) {
        // One random pause serves both the sweep and the flash, which keeps them in step, while
        // several buttons on a screen don't all shine at once.
        const float pause = engine::uniformFloat(1.5f, 3);
        common::sweepNowAndThen(nodehelper::set(highlight->sprite)->moveInside(picture)->get(), pause);
        common::flashNowAndThen(picture, pause, engine::EaseType::SineInOut);
    }

    if (!onClick) return button;  // it only looks like one
    common::shrinkWhilePressed(1);
    muvex::buttonhelper::set(button)->callback(std::move(onClick))->disableonclick(disableOnClick)->registertouch();
    return button;
}

void Buttons::addSparkleEffect(Node* node, bool forever) { common::Sparkle{}.addTo(node, forever); }

}  // namespace quorvel
