/*
 * Builds pressable sprites of two kinds. The helper calls work on a current object: each
 * newscale9sprite(), newsprite() or buttonhelper::set() picks it, and the helper() and callback()
 * calls after it go on with that one, so their order matters.
 */
#include "common/view/buttons/ExtrudedButton.h"

#include "engine/scene/Sprite.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace common {

using namespace engine;
using namespace muvex;

Sprite* ExtrudedButton::create(const Size& size, int baseDarkerBy, const Settings& settings) {
    const ColorRgb baseColor = colorhelper::from(settings.color)->deltargb(-baseDarkerBy)->get3B();
    Sprite* face = nodehelper::newscale9sprite("small")->size(size)->color(settings.color)->getsprite();
    // The base hangs 2 units below the face and is drawn behind it. The press effect below gets
    // the same name and the same 2, so change them together.
    nodehelper::newscale9sprite("small")->size(size)->color(baseColor)->anchor({0, 0})->pos({0, -2});
    nodehelper::helper()->zorder(-1)->name("bottom")->add(face);

    buttonhelper::set(face);
    buttonhelper::callback(settings.onClick)->touchareascale(1)->disableonclick(settings.disableOnClick);
    buttonhelper::helper()->setverticalextrusion("bottom", 2);
    return face;
}

Sprite* ExtrudedButton::create(const Pictures& pictures, const Settings& settings) {
    const Size up = nodehelper::gettexturesize(pictures.up);
    const Size pressed = nodehelper::gettexturesize(pictures.pressed);
    Sprite* button = spritehelper::newsprite(pictures.up)->color(settings.color)->stw(30)->getsprite();
    buttonhelper::set(button);
    buttonhelper::callback(settings.onClick)->touchareascale(1.5f)->disableonclick(settings.disableOnClick);
    buttonhelper::helper()->setverticalextrusion(pictures.up, pictures.pressed, nullptr);

    // The middle of the shorter picture if both share their upper edge: with heights of 60 and 50,
    // y is 25 + 60 - 50 = 35.
    const Vec2 middle(pressed.width / 2, pressed.height / 2 + up.height - pressed.height);
    spritehelper::newsprite(pictures.icon)->stwh_min(pictures.iconSize, pictures.iconSize, false);
    spritehelper::helper()->pos(middle)->name("icon")->add(button);
    return button;
}

}  // namespace common
