/*
 * Offers one boost in return for a video. open() builds the panel and its button; a click asks the
 * flow for the video and closes the panel, and earnBoost() runs later, if the video was watched.
 */
#include "dranbe/view/panels/BoostOptionsPanel.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/panels/Panel.h"
#include "engine/services/Social.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <string>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

constexpr const char* BOOST_NAMES[] = {"Magnet", "Freeze", "Bubble"};

// The count goes up before the level is looked at, so the boost is kept when no level is loaded by
// the time the video ends.
void earnBoost(model::BoostType type) {
    Mvc::model()->getBoost(type)->addCount(1);
    if (!Mvc::model()->isLevelLoaded()) return;
    Mvc::model()->getLevel()->activateBoost(type);
    flow()->tryHidePauseLayer();
}

}  // namespace

void BoostOptionsPanel::open(model::BoostType type) {
    Panel* panel = Panel::create("scenes/boost", {.rises = true}, {"bg", "watchAdButtonBottom"});
    if (!panel) return;
    panel->addText(localised("boost-options"), 50, Panel::TITLE_COLOR, 0.85f);
    panel->addText(localised("no-thanks"), 36, Panel::TITLE_COLOR, 0.15f);

    const std::string chosen = BOOST_NAMES[static_cast<int>(type)];
    const Panel::Stack stack{
        .name = "watchAdButton", .textKey = "watch-ad", .textAt = 0.5f, .textWidth = 0.525f, .sweeps = true};
    Node* button = panel->createSceneButton(stack, [panel, type, chosen] {
        Social::get().logEvent("Boost Video Selected " + chosen);
        // The callback holds the type and not the panel, because the panel is closed right after
        // the video is asked for.
        flow()->showVideoAd([type](bool watched) {
            if (watched) earnBoost(type);
        });
        panel->close();
    });
    // The scene has an icon for each boost, such as "watchAdIconFreeze". Those found go into the
    // button, and just the chosen one is visible.
    for (const std::string name : BOOST_NAMES) {
        if (Node* icon = panel->getSprite("watchAdIcon" + name))
            nodehelper::set(icon)->moveInside(button)->visible(name == chosen);
    }
    panel->show();
}

}  // namespace dranbe::view
