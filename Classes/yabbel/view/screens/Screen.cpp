#include "yabbel/view/screens/Screen.h"

#include "common/view/screens/AnyTouch.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "pelkin/LoadingScene.h"

namespace yabbel {

using muvex::nodehelper;
using pelkin::LoadingScene;

Screen::Screen() { nodehelper::set(this)->size(nodehelper::vs)->pos(nodehelper::vo); }

void Screen::leave(const Action& then) {
    if (!LoadingScene::isTransitioning()) LoadingScene::leave(this, then);
}

void Screen::leaveOnTouch(Action then) {
    common::takeTouches(this, [this, then = std::move(then)] {
        muvex::audiohelper::play("audio/continueLevel.mp3", false, true);
        leave(then);
    });
}

}  // namespace yabbel
