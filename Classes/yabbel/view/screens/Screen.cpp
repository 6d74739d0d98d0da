#include "yabbel/view/screens/Screen.h"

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
    auto* listener = engine::TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this, then = std::move(then)](engine::Touch*, engine::Event*) {
        muvex::audiohelper::play("audio/continueLevel.mp3", false, true);
        leave(then);
        return true;
    };
    engine::InputDispatcher::get().add(listener, this);
}

}  // namespace yabbel
