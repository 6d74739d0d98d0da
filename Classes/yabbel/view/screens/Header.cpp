/*
 * Puts the mode button, the rail and the gear onto any screen that asks for them, and holds no
 * state of its own beyond the two fields that the caller fills in.
 */
#include "yabbel/view/screens/Header.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "yabbel/view/Palette.h"

namespace yabbel {

using muvex::nodehelper;

void Header::showOn(engine::Node* screen) const {
    modeButton.showOn(screen);
    // A rail of diamonds edges the band.
    nodehelper* rail =
        muvex::spritehelper::newsprite("bar.png")->scaleXToWidth(nodehelper::vs.width)->scaleYToHeight(6);
    rail->color(modeButton.fillColor)->add(screen)->posrparent({0.5f, 0.85f});
    auto* picture = muvex::spritehelper::newsprite("settingsIcon.png")->name("settingsButton")->stw(20);
    engine::Node* gear =
        picture->color(inkOn(modeButton.backgroundColor))->add(screen)->posrparent({0, 1})->addpos({20, -20})->get();
    // The action is copied, so the gear doesn't depend on this Header after showOn. Whether a
    // transition is running is asked at each tap.
    const auto open = [onSettings = onSettings] {
        if (!pelkin::LoadingScene::isTransitioning()) onSettings();
    };
    muvex::buttonhelper::set(gear)->callback(open)->touchareascale(2)->setsimplepopout();
}

}  // namespace yabbel
