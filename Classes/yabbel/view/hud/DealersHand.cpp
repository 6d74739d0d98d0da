/*
 * Loops a demonstration: the finger fades in at the form, carries the copy to its place, lets the
 * plaques shine and returns unseen. showDrag() has to come first, as it makes the finger and sets
 * the drag that the other steps read. The finger's position leads, and the copy's is worked out
 * from it. Clearing ends both nodes' actions and puts the light out.
 */
#include "yabbel/view/hud/DealersHand.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/input/DragTouchListener.h"
#include "yabbel/view/hud/Rays.h"

namespace yabbel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr Vec2 FINGERTIP(5, -5);  // from the place that the finger touches

}  // namespace

DealersHand* DealersHand::create() { return engine::autoreleased(new DealersHand); }

Vec2 DealersHand::restPlace() const { return drag_.form->getPosition() + FINGERTIP; }

void DealersHand::showDrag(const Drag& drag) {
    // Uses the old drag's copy and light, so it has to run before the new drag is stored.
    if (finger_) clear();
    if (drag_.copy) drag_.copy->removeFromParent();
    drag_ = drag;
    nodehelper::set(drag_.copy)->cascadeOpacity(true)->opacity(0)->zorder(-1)->add(this);
    hidden_ = false;
    setVisible(true);
    if (finger_) {
        // A finger that is already there travels to the new form before the loop starts.
        actionhelper::newaction()->sequence()->moveto(0.25f, restPlace())->easesineinout()->func([this] { repeat(); });
        actionhelper::helper()->end()->run(finger_);
        return;
    }
    auto* picture = muvex::spritehelper::newsprite("finger.png")->sth(0.78f * nodehelper::vs.width)->name("finger");
    finger_ = picture->anchor({0.5f, 1})->rot(-45)->pos(restPlace())->add(this)->get();
    repeat();
}

void DealersHand::repeat() {
    // Reverses the sum in carry(). For a place of (100, 200) and a lift of (0, 60) the finger ends
    // at (105, 135), from which carry() gets (100, 200) again.
    const Vec2 end = drag_.place - shapes::DragTouchListener::getLift(drag_.copy) + FINGERTIP;
    auto* drag = actionhelper::newaction()->forever()->sequence()->func([this] { lift(); });
    drag->spawn()->fadein(0.05f)->moveto(1, end)->easesineout()->updatefunc(1, [this](float) { carry(); })->end();
    drag->func([this] { showFit(); });
    drag->spawn()->fadeout(0.1f)->moveto(1, restPlace())->easesineinout()->end()->end()->end()->run(finger_);
}

void DealersHand::lift() {
    drag_.copy->stopAllActions();
    nodehelper::set(drag_.copy)->opacity(0.85f);
    carry();
}

void DealersHand::carry() {
    drag_.copy->setPosition(finger_->getPosition() - FINGERTIP + shapes::DragTouchListener::getLift(drag_.copy));
}

void DealersHand::showFit() {
    // Sets the copy by the finger's final position, whichever of the two parallel actions ran
    // last.
    carry();
    drag_.light(true);
    const auto shine = [this] {
        throwRays(this, drag_.copy->getPosition(), nodehelper::getscaledsize(drag_.copy), 4, engine::ColorRgb::WHITE);
    };
    // Takes 0.55 seconds in all, so the copy has faded before the finger's one-second way back
    // ends and lift() shows it again.
    auto* steps = actionhelper::newaction()->sequence()->delay(0.15f)->func(shine)->fadein(0.1f);
    steps->func([this] { drag_.light(false); })->fadeout(0.3f)->end()->run(drag_.copy);
}

void DealersHand::clear() {
    stop();
    drag_.copy->setOpacity(0);
    drag_.light(false);
}

void DealersHand::stop() {
    finger_->stopAllActions();
    if (drag_.copy) drag_.copy->stopAllActions();
}

void DealersHand::giveWay(bool hidden) {
    // After withdraw() there is no copy, and the hand stays away.
    if (!drag_.copy || hidden == hidden_) return;
    hidden_ = hidden;
    if (hidden) {
        clear();
        return setVisible(false);
    }
    nodehelper::set(finger_)->pos(restPlace())->opacity(0);
    setVisible(true);
    actionhelper::newaction()->sequence()->delay(0.75f)->func([this] { repeat(); })->end()->run(finger_);
}

void DealersHand::withdraw() {
    clear();
    // Only after clear(), which still needs the copy.
    drag_.copy = nullptr;  // it stays a child
    actionhelper::newaction()->sequence()->fadeout(0.25f)->hide()->end()->run(finger_);
}

}  // namespace yabbel
