/*
 * Puts up the menu and hands over to the game. A tap on the play button starts a fade, whose
 * callback takes the menu out of the scene and then calls onPlay. The pulse of the button and the
 * motion of the logo are endless actions on those two nodes.
 */
#include "fennoway/view/screens/MenuScreen.h"

#include "common/view/effects/Sparkle.h"
#include "common/view/screens/Backdrops.h"
#include "engine/base/Random.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"

namespace fennoway {

using engine::Node;
using muvex::actionhelper;

MenuScreen* MenuScreen::open(std::function<void()> onPlay) {
    auto* menu = engine::autoreleased(new MenuScreen);
    menu->load("menu", {.dimAlpha = 0, .closesOnBackground = false});
    menu->setLocalZOrder(0);

    common::addBackdrop(menu, {255, 255, 255, 255}, -1);
    addTurningButtons(menu, -1);
    if (Node* logo = menu->requireSprite("logo")) animateLogo(logo);
    menu->addPlayButton(std::move(onPlay));

    // It has no fade of its own: it always appears behind something that is leaving.
    menu->show();
    // Has to follow show(), to end actions running on the menu itself and make it opaque at once.
    // The button and the logo keep theirs.
    menu->stopAllActions();
    menu->setOpacity(255);
    return menu;
}

void MenuScreen::addPlayButton(std::function<void()> onPlay) {
    Node* button = wayOut("playButton");
    // Read before the pulse starts, which is relative to it: a scale of 0.8 grows to 0.92 and
    // shrinks back to 0.8.
    const float scale = button->getScale();
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->scaleto(0.5f, 1.15f * scale)
        ->scaleto(1, scale)
        ->end()
        ->end()
        ->run(button);

    const auto play = [this, onPlay = std::move(onPlay)] {
        playClickSound();
        // The RefPtr keeps the menu alive until the fade calls back. If it has left the scene by
        // then, onPlay is not called.
        const auto behindTheCover = [self = engine::RefPtr(this), onPlay](Node*, muvex::Cancellable* cover) {
            cover->cancel();
            if (!self->isRunning()) return;
            self->removeFromParent();
            onPlay();
        };
        pelkin::LoadingScene::fade(behindTheCover, 0, {235, 235, 235, 255}, nullptr);
    };
    addButton(button, play, ONE_SHOT);
}

void MenuScreen::animateLogo(Node* logo) {
    actionhelper* bob = actionhelper::newaction()->forever()->sequence()->moveby(1, engine::Vec2(0, 10))->easesinein();
    bob->moveby(1.5f, engine::Vec2(0, -10))->easesineout()->end()->end()->run(logo);

    actionhelper* wobble = actionhelper::newaction()->forever()->sequence();
    // The angles are drawn once, while the action is built, so every round repeats them: say 7,
    // -5, 9, -6, then 0.
    for (float side : {1, -1, 1, -1}) wobble->rotateto(0.1f, side * engine::uniformFloat(5, 10));
    wobble->rotateto(0.2f, 0)->easebackout()->delay(2)->end()->end()->run(logo);

    common::Sparkle{.minWidth = 20, .maxWidth = 60}.addTo(logo, true, 0.25f);
}

}  // namespace fennoway
