/*
 * Builds a bar from three pictures, white behind, the filling between and the border in front, and
 * shows progress by stretching the filling sideways.
 */
#include "wistomere/view/story/ProgressBar.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

ProgressBar* ProgressBar::create() {
    auto* bar = engine::autoreleased(new ProgressBar);
    bar->init();
    nodehelper::set(bar)->positionRelativeSafeArea({0.5f, 0.15f})->zorder(4)->name("progressBar");

    Node* frame = spritehelper::newsprite("progressBarBorder.png")->stw(visibleWidth() / 2)->add(bar)->get();
    spritehelper::newsprite("progressBarFillingWhite.png")->zorder(-2)->add(frame)->center(nullptr);
    // Anchored at its left end, so that it grows to the right; it starts with no width.
    bar->fill_ = spritehelper::newsprite("progressBarFilling.png")
                     ->name("fill")
                     ->anchor({0, 0.5f})
                     ->sx(0)
                     ->zorder(-1)
                     ->add(frame)
                     ->posrparent({0, 0.5f})
                     ->get();
    nodehelper::set(bar)->cascadeCandO(true);
    return bar;
}

void ProgressBar::setShown(bool shown) {
    // Drops a hiding that is still waiting, or a bar shown again within 1.5 seconds would vanish.
    stopAllActions();
    if (shown) return setVisible(true);
    actionhelper::newaction()->sequence()->delay(1.5f)->hide()->end()->run(this);
}

}  // namespace wistomere
