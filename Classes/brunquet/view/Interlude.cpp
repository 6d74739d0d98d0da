/*
 * Puts a node in front of a scene that waits for one touch or the back key, as a pause or as a
 * party with confetti. Both begin in `create`, which adds the node and a hand that beckons after a
 * delay, then hand their ending to `listen`. That ending sends the hand away, runs the caller's
 * function and lets `leave` remove the node once its last fade or fall is over.
 */
#include "brunquet/view/Interlude.h"

#include "brunquet/view/MainLayer.h"
#include "brunquet/view/TappingHand.h"
#include "common/view/OnStage.h"
#include "common/view/effects/Confetti.h"
#include "common/view/screens/AnyTouch.h"
#include "common/view/screens/Arrival.h"
#include "engine/base/Random.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/nodehelper.h"

namespace brunquet::view {

using namespace engine;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr float PALING_SECONDS = 0.25f;

ColorRgb anyColor() {
    constexpr int COLORS[] = {0xE0465F, 0xF08A2C, 0xFFC93C, 0x7BC25A, 0x1FA3B5, 0x8A5FB0};
    return muvex::colorhelper::from(pickOne(COLORS))->get3B();
}

// The world's origin is turned into the parent's space, so the canvas starts at the same place on
// the screen wherever the parent stands. It is transparent until a fade is run on it.
Node* addCanvas(Node* parent) {
    return nodehelper::set(ColorLayer::create(CANVAS))
        ->opacity(0)
        ->add(parent)
        ->pos(parent->convertToNodeSpace({}))
        ->get();
}

}  // namespace

void Interlude::pause(Node* scene, std::function<void()> onResume) {
    constexpr int PALE = 150;
    Interlude* pause = create(scene, "paused", PALING_SECONDS);
    Node* canvas = addCanvas(pause);
    actionhelper::newaction()->fadeto(PALING_SECONDS, PALE)->run(canvas);
    pause->listen([=] {
        // A fade to pale that still runs would pull against the fade out.
        canvas->stopAllActions();
        actionhelper::newaction()->fadeout(PALING_SECONDS)->run(canvas);
        // As long as the canvas needs to fade: it is a child and goes with this node.
        pause->leave(PALING_SECONDS);
        onResume();
    });
    common::answerAfter(pause, PALING_SECONDS);
}

void Interlude::party(Node* scene, int blocks, std::function<void()> onAgain) {
    constexpr float TIME_TO_SEE = 1.5f, FALL = 1.5f;  // of the confetti
    Interlude* party = create(scene, "party", TIME_TO_SEE + 1);
    for (int block = 0; block < blocks; ++block) {
        // The middle of each block's share of the width: 3 blocks give 1/6, 1/2 and 5/6.
        const float x = (float(block) + 0.5f) / float(blocks);
        common::confettiFountain(party, {.nextColor = anyColor, .place = {x, 0}, .seconds = 1.5f});
    }
    party->listen([=] {
        auto* cover = actionhelper::newaction()->sequence()->fadein(PALING_SECONDS)->func(onAgain)->removeself();
        // The canvas goes into the scene and not into the party, whose z order is 1, so the
        // confetti falls on in front of it.
        cover->end()->run(addCanvas(scene));
        party->leave(FALL);
    });
    common::answerAfterRest(party, TIME_TO_SEE);
}

Interlude* Interlude::create(Node* scene, const char* name, float handAfter) {
    auto* interlude = autoreleased(new Interlude);
    interlude->init();
    nodehelper::set(interlude)->name(name)->size(nodehelper::vs)->pos(nodehelper::vo)->zorder(1)->add(scene);
    TappingHand* hand = interlude->hand_ = TappingHand::create();
    nodehelper::set(hand)->zorder(1)->add(interlude)->posrparent(TappingHand::PLACE);
    const auto beckon = [hand] { hand->beckon(); };
    // Run on the hand itself, because its `leave` stops its own actions: after an early touch it
    // no longer beckons.
    actionhelper::newaction()->sequence()->delay(handAfter)->func(beckon)->end()->run(hand);
    return interlude;
}

void Interlude::listen(std::function<void()> onTouch) {
    const auto end = [this, onTouch = std::move(onTouch)] {
        common::stopInput(this);
        hand_->leave();
        onTouch();
    };
    common::onFirstTouch(this, end);
    muvex::backkey::closes(this, end);
}

void Interlude::leave(float after) {
    actionhelper::newaction()->sequence()->delay(after)->removeself()->end()->run(this);
}

}  // namespace brunquet::view
