/*
 * Builds four small panels: a question, a request to rate, a notice and a promotion. Each is made
 * by Panel::create(), filled, and shown at the end, and is given up quietly when a picture is
 * missing. Their buttons share closing(), which opens a page if one is given, clicks and closes.
 * The promotion also moves by itself and takes itself away.
 */
#include "dranbe/view/panels/SmallPanels.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/effects/Sparkles.h"
#include "dranbe/view/panels/Panel.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <functional>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

// What a button does that opens a page, if there is one, and closes its panel.
std::function<void()> closing(Panel* panel, void (Flow::*goToPage)() = nullptr) {
    // The flow is asked for at the click and not when the button is made; a null goToPage leaves
    // just the click and the closing.
    return [panel, goToPage] {
        if (goToPage) (flow()->*goToPage)();
        Panel::click();
        panel->close();
    };
}

}  // namespace

void SmallPanels::openDoYouLike() {
    Panel* panel = Panel::create("scenes/do-you-like", {.rises = true, .backgroundDelay = 1.25f},
                                 {"bg", "yesButtonBottom", "noButtonBottom"});
    if (!panel) return;
    flow()->showEmojiEffect();
    panel->addText(localised("do-you-like-this-game"), 50, Panel::TITLE_COLOR, 0.85f);
    panel->addText(localised("skip"), 36, Panel::FAINT_COLOR, 0.15f);
    // Makes the callback for either button. Both answers are thanked and stored, and the settings'
    // rate row goes by what is stored; skipping stores nothing.
    const auto answer = [panel](bool likes) {
        return [panel, likes] {
            flow()->showAchievement(likes ? "thank-you-casual" : "thank-you-formal", 3);
            Mvc::model()->setUserLikesGame(likes);
            closing(panel)();
        };
    };
    panel->createSceneButton({.name = "yesButton", .textKey = "loving-it", .sweeps = true}, answer(true));
    panel->createSceneButton({.name = "noButton", .textKey = "no-its-ok"}, answer(false));
    panel->show();
}

void SmallPanels::openReview() {
    Panel* panel = Panel::create("scenes/rate", {.rises = true, .backgroundDelay = 2}, {"bg", "okButtonBottom"});
    if (!panel) return;
    panel->stayAfterPlay();  // a level asks when it is won
    flow()->showEmojiEffect();
    panel->createSceneButton(
        {.name = "okButton", .textKey = "rate-game", .textAt = 0.6f, .textWidth = 0.75f, .pulses = true},
        closing(panel, &Flow::goToAppStore));
    panel->addText(localised("skip"), 32, Panel::FAINT_COLOR, 0.15f);
    panel->show();
}

// Both strings are shown as they come, so the caller has to localise them. The background does not
// close this panel; the button or the back key does.
void SmallPanels::openInfo(const std::string& title, const std::string& text) {
    Panel* panel = Panel::create("scenes/info", {.rises = true, .closesOnBackground = false}, {"bg", "okButtonBottom"});
    if (!panel) return;
    panel->addText(title, 50, Panel::TITLE_COLOR, 0.8f);
    panel->addText(text, 32, Panel::FAINT_COLOR, 0.15f);
    panel->createSceneButton(
        {.name = "okButton", .textKey = "ok", .textAt = 0.5f, .pulses = true, .takesBackKey = true}, closing(panel));
    panel->show();
}

void SmallPanels::openCrossPromo() {
    Panel* panel =
        Panel::create("scenes/promo", {.dimAlpha = 0, .backgroundTouchScale = 1}, {"bg", "promo", "okButtonBottom"});
    if (!panel) return;
    panel->createSceneButton({.name = "okButton", .textKey = "play", .textAt = 0.5f, .pulses = true},
                             closing(panel, &Flow::goToCrossPromo));
    panel->addText(localised("close"), 25, Panel::TITLE_COLOR, 0.05f);

    Node* picture = panel->getSprite("promo");
    // The position is taken now, before the panel is pushed below the screen further down, so a
    // tap on the picture brings it up to its full place.
    const auto lift = [panel, home = panel->getPosition()] {
        actionhelper::newaction()->moveto(0.5f, home)->easebackout()->run(panel);
    };
    // Not limited to one click, unlike the button: a tap on the picture lifts the panel and leaves
    // it open.
    panel->addButton(picture, lift, {.press = Panel::Press::Still, .touchScale = 1});
    for (int i = 0; i < 4; ++i) addSparkleEffect(picture, true);
    labelhelper::color(ColorRgb::WHITE)
        ->newlabel(40, localised("new-game"))
        ->zorder(1)
        ->add(picture)
        ->posrparent({0.5f, 0.9f});
    // The label is a child of the picture and would shrink or grow with it. A picture at scale 0.5
    // gives the label 2, which cancels out, before the caps in the picture's own units.
    labelhelper::helper()->scale(1 / picture->getScale())->scaleToMaxWidth(0.65f * picture->getContentSize().width);
    labelhelper::helper()->scaleToMaxHeight(0.18f * picture->getContentSize().height);

    panel->show();
    const float height = nodehelper::vs.height;
    // Has to follow show() and come before the moves, which are relative. At a height of 1000 the
    // panel starts 1000 below its place, rises to 600 below, and leaves after ten seconds.
    nodehelper::set(panel)->addy(-height);
    actionhelper::newaction()->sequence()->moveby(0.5f, Vec2(0, 0.4f * height))->easebackout()->delay(9.5f);
    // It sinks by a whole height and not by the 0.4 it rose, so that it also gets off the screen
    // after a tap has lifted it to its full place.
    actionhelper::helper()->moveby(0.5f, Vec2(0, -height))->easebackin()->removeself()->end()->run(panel);
}

}  // namespace dranbe::view
