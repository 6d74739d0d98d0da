/*
 * Gives the screens their common size, their exit and their hint. A touch and the back key share
 * one action, which ends in leave, and leave does nothing while a transition is running, so a
 * second tap can't start another wipe.
 */
#include "yabbel/view/screens/Screen.h"

#include "common/view/buttons/Allure.h"
#include "common/view/screens/AnyTouch.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "yabbel/view/Words.h"

namespace yabbel {

using muvex::actionhelper;
using muvex::nodehelper;
using pelkin::LoadingScene;

Screen::Screen() { nodehelper::set(this)->size(nodehelper::vs)->pos(nodehelper::vo); }

void Screen::leave(const Action& then) {
    if (!LoadingScene::isTransitioning()) LoadingScene::leave(this, then);
}

void Screen::leaveOnTouch(Action then) {
    // The action owns its copy of then, as it is kept for both the touches and the back key after
    // this method returns.
    const auto goOn = [this, then = std::move(then)] {
        muvex::audiohelper::play("audio/continueLevel.mp3", false, true);
        leave(then);
    };
    common::takeTouches(this, goOn);
    muvex::backkey::closes(this, goOn);
}

void Screen::showHint(engine::ColorRgb ink, float delay) {
    engine::Node* hint = muvex::labelhelper::color(ink)
                             ->newlabel(25, getDialogText("tap-to-continue"))
                             ->scaleToMaxWidth(0.7f * getContentSize().width)
                             ->name("hint")
                             ->opacity(0)
                             ->add(this)
                             ->posrparent({0.5f, 0.1f})
                             ->get();
    // The hint is made with an opacity of 0 and stays unseen until the delay has passed.
    actionhelper::newaction()->sequence()->delay(delay)->fadein(0.25f)->end()->run(hint);
    common::breathe(hint, 1);
}

}  // namespace yabbel
