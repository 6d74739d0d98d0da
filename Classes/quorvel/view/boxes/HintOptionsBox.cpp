/*
 * Offers the player a video and pays for it with hints. The button starts the video and closes the
 * box; the answer arrives later through a callback, which fills the stock and shows a hint button
 * as the reward. The look of the button depends on whether its pictures are there, but both looks
 * run the same function.
 */
#include "quorvel/view/boxes/HintOptionsBox.h"

#include "common/scene/Scene.h"
#include "engine/services/Social.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/boxes/ScenePictures.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/HintStock.h"
#include "quorvel/view/flow/OutsideWorld.h"

namespace quorvel {

using engine::Node;
using muvex::nodehelper;
using muvex::stringhelper;

namespace {

constexpr int HINTS_FOR_A_VIDEO = 3;

}  // namespace

void HintOptionsBox::show() {
    Panel panel("hint-options");
    if (!panel.mayOpen()) return;
    const engine::RefPtr<common::Scene> pictures = common::Scene::create("scenes/hint-options");
    Node* content = panel.addContent({0.75f * nodehelper::vs.width, 125});
    // May run after the box is gone, so it captures nothing from it. A video without a reward
    // changes nothing.
    const auto onRewarded = [](bool rewarded) {
        if (!rewarded) return;

        // The stock is filled before the reward button is made, so that the button can show the
        // new count from the start.
        flow::hints()->addHints(HINTS_FOR_A_VIDEO);
        flow::boxes()->showRewardLayer(running::scene()->createHintButton(true, 0.4f * nodehelper::vs.width));
    };
    const auto watch = [onRewarded] {
        engine::Social::get().logEvent("Show Hint Video Ad");
        flow::outside()->showVideoAd(onRewarded);
        modal::MessageRegistry::getInstance()->hide("hint-options");
    };
    const std::string text = stringhelper::get("paused", "watch-ad");
    // Two of buttonBottom and two of buttonShadow are asked for, as the button takes those with
    // index 1. If the check fails, a plain text button stands in.
    if (pictures->requireAll({"watchAdButtonTop", "buttonBottom", "buttonBottom", "buttonShadow", "buttonShadow"})) {
        Buttons::createSceneButton(pictures->getImage("watchAdButtonTop"), pictures->getImage("buttonBottom", 1),
                                   pictures->getImage("buttonShadow", 1), pictures->getImage("highlightStripes", 1),
                                   text, addStage(content, pictures), watch, true);
    } else {
        TextButton{{0.6f * nodehelper::vs.width, 45}, panel.box->getDefaultButtonColor(), text, watch}.addTo(content,
                                                                                                             {});
    }
    panel.display->verticalPosition = 0.5f;
    panel.open(stringhelper::get("paused", "get-hints"));
}

}  // namespace quorvel
