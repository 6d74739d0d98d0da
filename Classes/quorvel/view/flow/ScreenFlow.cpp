/*
 * Runs the wipe between two screens: a cover sweeps in, the old node is removed and the callback
 * changes the scene, and 0.2 seconds later the cover sweeps out. With a session running, the cover
 * waits in waitingWipes_ meanwhile, and whoever collects it through takeTransitionOut() has to
 * clear it instead.
 */
#include "quorvel/view/flow/ScreenFlow.h"

#include "common/model/Languages.h"
#include "muvex/utils/render/ActionUtils.h"
#include "pelkin/Cover.h"
#include "quorvel/model/Running.h"

namespace quorvel {

ScreenFlow::ScreenFlow() = default;
ScreenFlow::~ScreenFlow() = default;

void ScreenFlow::transitionOutAndCallFunc(engine::Node* node, Callback function, float duration,
                                          const engine::ColorRgb& color) {
    const engine::RefPtr<pelkin::Cover> cover = pelkin::Cover::create(color, {1, 0}, duration);
    cover->addToScene(pelkin::Cover::Z_ORDER);
    // Without a session flow::screens() is left alone, so nobody can take the cover and it clears
    // itself.
    const bool mayBeTaken = running::isRunning();
    if (mayBeTaken) flow::screens()->waitingWipes_.pushBack(cover);

    const auto clear = [cover, mayBeTaken] {
        // A screen that has taken the wipe clears it when it is ready.
        if (!mayBeTaken || (running::isRunning() && flow::screens()->waitingWipes_.eraseObject(cover)))
            cover->sweepOut(0);
    };
    cover->sweepIn(255, [cover, clear, function = std::move(function), old = engine::RefPtr(node)] {
        if (old) old->removeFromParent();
        if (function) function();
        muvex::actionhelper::newaction()->sequence()->delay(0.2f)->func(clear)->end()->run(cover);
    });
}

ScreenFlow::Callback ScreenFlow::takeTransitionOut() {
    // Emptying the list makes the delayed clear find nothing to erase, so the cover stays until
    // this callback runs.
    return [wipes = std::exchange(waitingWipes_, {})] {
        for (const auto& wipe : wipes) wipe->sweepOut(0);
    };
}

void ScreenFlow::updateFont() { common::Languages::updateFont({"Exo2-Light"}); }

}  // namespace quorvel
