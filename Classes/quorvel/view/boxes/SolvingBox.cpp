/*
 * Starts a search for a hint and shows a box with a cancel button until the outcome comes in. The
 * hint stock gets a callback that hides the box and passes the outcome on, and returns the search
 * that the button cancels. Boxes that hold play are closed before the search starts, because the
 * hint is played on the board underneath.
 */
#include "quorvel/view/boxes/SolvingBox.h"

#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "pelkin/SheetLoader.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/character/HintGlove.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/HintStock.h"
#include "quorvel/view/flow/LevelFlow.h"

namespace quorvel {

using engine::Node;
using engine::RefPtr;
using engine::Size;
using muvex::nodehelper;
using muvex::stringhelper;

void SolvingBox::show(muvex::Cancellable* search) {
    Panel panel("solving");
    if (!panel.mayOpen()) return;
    const Size size(nodehelper::vs.width * 0.6f, 20);
    Node* content = panel.addContent(size);
    const engine::ColorRgb dark = engine::rgb(ColorPaletteManager::backgroundDarkColor);
    muvex::labelhelper::color(dark);
    auto* label = muvex::labelhelper::newlabel(14, stringhelper::get("misc", "solving"))
                      ->scaleToMaxWidth(size.width / 2)
                      ->add(content)
                      ->pos({10, 0})
                      ->get();
    // Placed after the label, because its position is measured from it.
    nodehelper::set(pelkin::addLoadingFigure(content, 0))->color(dark)->offsetfrom(label, {-20, 0}, {-1, 0});

    const RefPtr<muvex::Cancellable> running = search;  // alive as long as the box
    panel.box->addCustomTextButton(
        stringhelper::get("message-buttons", "cancel"), [running] { running->cancel(); }, Buttons::REFUSE_COLOR, 0);
    panel.box->setDim(0.1f);
    panel.setFrameHeight(Panel::TALL_FRAME);
    // The level isn't paused, and closeAllThatHoldPlay() passes this box over.
    panel.keepPlayGoing();
    // A swipe would take the box away while the search went on, so the player has to use the
    // cancel button.
    panel.makeModal();
    panel.open("");
}

void SolvingBox::showForHint(std::function<void(bool solved)> onDone) {
    if (flow::levels()->isNotPlaying()) return;  // it was lost under the finger or behind the menu

    Panel::closeAllThatHoldPlay();  // or the autopilot would wait for ever

    // Only the hiding is put off: onDone is called at once, and may be null.
    const auto finish = [onDone = std::move(onDone)](bool solved) {
        // The outcome may come before the box that waits for it.
        muvex::EventScheduler::scheduleFunction(
            [] {
                // The session may have ended between the outcome and this call.
                if (running::isRunning()) modal::MessageRegistry::getInstance()->hide("solving");
            },
            0);
        if (onDone) onDone(solved);
    };
    auto* search = flow::hints()->useHint(finish);
    // No search has begun, so there is nothing to wait for and no box is shown.
    if (!search) return;
    flow::boxes()->showSolvingMessage(search);
    HintGlove::leadOnceFound();
}

}  // namespace quorvel
