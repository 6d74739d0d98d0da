/*
 * Builds a screen that dims what lies under it and puts two buttons on top. Both fade it away
 * through overlays::fadeAway, and the play button has the flow hide the pause once the fade is
 * done.
 */
#include "dreskel/view/screens/PauseGameplayLayer.h"

#include "dreskel/view/Flow.h"
#include "dreskel/view/hud/Lettering.h"
#include "dreskel/view/screens/Overlays.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/nodehelper.h"

namespace dreskel {

using engine::Vec2;

PauseGameplayLayer* PauseGameplayLayer::create() {
    auto* screen = new PauseGameplayLayer;
    return engine::created(screen, screen->init());
}

bool PauseGameplayLayer::init() {
    using namespace overlays;
    GameplayLayer::init();
    setName("pauseScreen");
    setKeyboardEnabled(true);
    fillScreen(this);
    dim(this);

    // Fraction (1, 0) is the lower right corner; the offset brings the button 30 units inwards on
    // both axes.
    const Vec2 corner = placeIn(this, 1, 0) + Vec2(-30, 30);
    addButton(createButton("button_selection", corner, [this] { hideAndShowMenu(); }))->setRadiusScale(1.5f);
    addButton(createButton("button_play", placeIn(this, 0.5f, 0.5f),
                           [this] { fadeAway(this, [] { flow()->hidePause(); }); }));
    muvex::backkey::closes(this, [this] { hideAndShowMenu(); });
    muvex::nodehelper::set(lettering::withShadow("Paused"))->pos(placeIn(this, 0.5f, 1) - Vec2(0, 100))->add(this);
    return true;
}

void PauseGameplayLayer::hideAndShowMenu() { overlays::fadeAway(this); }

}  // namespace dreskel
