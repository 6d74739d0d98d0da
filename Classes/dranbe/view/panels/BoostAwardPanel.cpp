/*
 * Builds the panel that presents one boost, its picture over a turning spiral with a text and one
 * button. What open() makes hangs on the panel, and the button's callback closes it.
 */
#include "dranbe/view/panels/BoostAwardPanel.h"

#include "dranbe/Mvc.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/Overlays.h"
#include "dranbe/view/hud/BoostButton.h"
#include "dranbe/view/panels/Panel.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

void BoostAwardPanel::open(model::BoostType type) {
    // Without a dim Panel::create() would not turn on swallowsTouches by itself, so it is set
    // here. The background does not close the panel; the button and the back key do.
    Panel* panel =
        Panel::create("scenes/boost-award", {.dimAlpha = 0, .swallowsTouches = true, .closesOnBackground = false},
                      {"spiral", "buttonBottom"});
    if (!panel) return;
    panel->stayAfterPlay();  // it comes only once
    addGradient(panel, rgba(0xFFFFFF), rgba(0xE65C33), rgba(0xEDCF1A, 50))
        ->setPosition(Mvc::layer()->getPosition() - panel->getPosition());

    Node* spiral = panel->getSprite("spiral");
    actionhelper::newaction()->forever()->rotateby(4, 360)->end()->run(spiral);
    spritehelper::newsprite(BoostButton::getImage(type))
        ->stw(0.4f * nodehelper::vs.width)
        ->pos(spiral->getPosition())
        ->add(panel);

    Node* button = panel->createSceneButton(
        {.name = "button", .textKey = "activate", .sweeps = true, .takesBackKey = true}, [panel] {
            flow()->tryHidePauseLayer();
            Panel::click();
            panel->close();
        });
    // Indexed by the enum's value, so the order has to follow model::BoostType.
    constexpr const char* TEXTS[] = {"magnet-powerup", "freeze-powerup", "bubble-powerup"};
    labelhelper::color(ColorRgb::WHITE)
        ->newlabel(28, localised(TEXTS[static_cast<int>(type)]))
        ->wrapWords(0.85f * nodehelper::vs.width);
    // The text has to fit under the button: with the button's lower edge at 200 it may be 180
    // high, and the 20 left over hold the gap of 10.
    labelhelper::helper()
        ->scaleToMaxHeight(button->getBoundingBox().getMinY() - 20)
        ->add(panel)
        ->offsetfrom(button, {0, -10}, {0, -1});
    panel->show();
}

}  // namespace dranbe::view
