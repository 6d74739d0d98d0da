#include "muvex/Main.h"

#include "engine/app/Director.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/view.h"

#include <cstdlib>

namespace muvex {

using engine::Director;

namespace {

// In units. Pictures are drawn with two pixels for each, for a screen of 640 × 960.
constexpr float SHORT_SIDE = 320;
constexpr float LONG_SIDE = 480;
constexpr float PIXELS_PER_UNIT = 2;

}  // namespace

bool Main::didFinishLaunching() {
    auto& director = Director::get();
    if (!director.getView()) director.setView(engine::View::create("Game"));
    if (!director.getView()) return false;

    std::srand(static_cast<unsigned>(engine::Clock::date()));
    engine::Files::get().setSearchPaths({"normal", "nonspritesheet", "illustrator"});
    createOrientation();
    // These measure the screen, so the orientation comes first.
    VisibleRect::reset();
    nodehelper::inithelper();
    view::init();
    init();
    return true;
}

void Main::didEnterBackground() {
    Director::get().stopAnimation();
    Director::get().pause();
    timehelper::pause();
}

void Main::willEnterForeground() {
    Director::get().stopAnimation();
    Director::get().resume();
    Director::get().startAnimation();
    timehelper::resume();
}

void Main::createOrientation() { createPortraitOrientation(); }

// Where a notch takes some of the height, the design area grows by as much, so that its safe part keeps its height.
void Main::createPortraitOrientation() {
    auto* screen = Director::get().getView();
    const engine::Rect safe = screen->getSafeAreaRect(), visible = screen->getVisibleRect();
    const float heightRatio = safe == visible ? 1 : safe.size.height / visible.size.height;
    screen->setDesignResolution(SHORT_SIDE, LONG_SIDE / heightRatio);
    Director::get().setContentScaleFactor(PIXELS_PER_UNIT);
}

void Main::createLandscapeOrientation() {
    Director::get().getView()->setDesignResolution(LONG_SIDE, SHORT_SIDE);
    Director::get().setContentScaleFactor(PIXELS_PER_UNIT);
}

}  // namespace muvex
