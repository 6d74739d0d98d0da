/*
 * Builds two screens that go away without a tap. Both load a layout, tell closeSoon what to do at
 * the end and are then shown; the two seconds count from when whenReady lets the action start, not
 * from the call. The gameplay intro also slides two halves in over turning buttons while a line of
 * text drifts up.
 */
#include "fennoway/view/screens/IntroScreen.h"

#include "fennoway/view/Palette.h"
#include "fennoway/view/glitter/LineEffect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace fennoway {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

IntroScreen* IntroScreen::openGameplayIntro(const std::string& text) {
    auto* screen = engine::autoreleased(new IntroScreen);
    screen->load("gameplayIntro",
                 {.dimAlpha = 200, .usesZOrders = true, .swallowsTouches = true, .closesOnBackground = false});
    addTurningButtons(screen, -1);
    screen->addHalf("Top", 1);
    screen->addHalf("Bottom", -1);

    muvex::labelhelper::color(rgb(0x6D6E71))->newlabel(20, text)->scaleToMaxWidth(0.9f * nodehelper::vs.width);
    Node* line = muvex::labelhelper::helper()->add(screen)->center(nullptr)->get();
    actionhelper::newaction()->moveby(2, Vec2(0, 10))->run(line);

    screen->closeSoon(nullptr);
    screen->show();
    return screen;
}

IntroScreen* IntroScreen::openShortIntro(std::function<void()> onDone) {
    auto* screen = engine::autoreleased(new IntroScreen);
    screen->load("shortIntro", {.closesOnBackground = false});
    screen->closeSoon(std::move(onDone));
    screen->showOnceDimmed();
    return screen;
}

void IntroScreen::addHalf(const std::string& side, float direction) {
    Node* half = nodehelper::set(Node::create())->add(this)->get();
    // The z orders leave 2 free for the line effect, which so lies over the mask and under the
    // banner.
    for (const auto& [part, z] : {std::pair("bg", 0), {"mask", 1}, {"banner", 3}, {"box", 4}}) {
        if (Node* picture = requireSprite(part + side)) nodehelper::set(picture)->moveInside(half)->zorder(z);
    }
    if (getSprite("mask" + side)) createLineEffect(half, getLayout()->getImage("mask" + side))->setLocalZOrder(2);
    if (Node* banner = getSprite("banner" + side)) addHeading(half, banner, "?", 10);

    // The two moves are relative and cancel out. With a height of 480 the top half starts at y
    // 240, moves by -240 to 0, then by 240 back out; direction -1 mirrors this for the bottom.
    const Vec2 away(0, direction * nodehelper::vs.height / 2);
    half->setPosition(away);
    actionhelper::newaction()
        ->sequence()
        ->moveby(2, -away)
        ->easeexpout()
        ->moveby(0.5f, away)
        ->easebackin()
        ->end()
        ->run(half);
}

void IntroScreen::closeSoon(std::function<void()> onDone) {
    // An empty onDone, such as the nullptr of the gameplay intro, is skipped; a real one runs
    // before the screen closes.
    const auto leave = [this, onDone = std::move(onDone)] {
        if (onDone) onDone();
        close();
    };
    whenReady([this, leave] { actionhelper::newaction()->sequence()->delay(2)->func(leave)->end()->run(this); });
}

}  // namespace fennoway
