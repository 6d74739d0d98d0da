/*
 * Builds a reel whose strip slides down behind a clipping window and wraps by whole turns, so that
 * it seems endless. A repeating move drives the strip, update lifts it by one turn once it has run
 * past the end, and setStopped swaps the endless move for a last one onto a picture.
 */
#include "vashtel/view/hud/SlotMachineRoll.h"

#include "engine/base/Random.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

SlotMachineRoll* SlotMachineRoll::create(const Size& size, const std::vector<std::string>& icons) {
    auto* roll = engine::autoreleased(new SlotMachineRoll);
    roll->setContentSize(size);
    roll->iconCount_ = static_cast<int>(icons.size());
    const auto square = [&size] {
        return primitivehelper::newprimitive()
            ->fillcolor(colorhelper::fromhex(0xE6E7E8))
            ->drawfillsquare({{}, size})
            ->get();
    };
    roll->addChild(square());
    Node* window = muvex::clipperhelper::newclip()->stencil(square())->add(roll)->get();
    roll->strip_ = nodehelper::set(Node::create())->size(size)->add(window)->get();
    // One picture more than there are icons: the last repeats the first, so the jump back by a
    // turn doesn't show. The list must not be empty, as its size is the divisor.
    for (int i = 0; i <= roll->iconCount_; ++i) {
        auto* icon = spritehelper::newsprite(icons[i % roll->iconCount_])->stw(size.width)->add(roll->strip_);
        icon->posrparent({0.5f, 0.5f + static_cast<float>(i)});
    }
    nodehelper::set(roll)->cascadeOpacity(true);
    roll->scheduleUpdate();
    return roll;
}

void SlotMachineRoll::update(float) {
    if (strip_->getPositionY() < -wrapHeight()) strip_->setPositionY(strip_->getPositionY() + wrapHeight());
}

int SlotMachineRoll::getPositionIndex() const {
    return stopped_ ? restPosition_ : static_cast<int>(std::lround(-strip_->getPositionY() / getContentSize().height));
}

void SlotMachineRoll::setStopped(bool stopped, int position) {
    if (stopped_ == stopped) return;
    // Asked before stopped_ changes, as getPositionIndex rounds the strip's place only while the
    // reel rolls.
    if (position < 0) position = stopped ? getPositionIndex() : engine::uniformInt(0, iconCount_);
    stopped_ = stopped;
    const float y = -getContentSize().height * static_cast<float>(position);
    strip_->stopAllActions();
    if (!stopped) {
        strip_->setPositionY(y);
        actionhelper::newaction()->forever()->moveby(0.2f, Vec2(0, -40))->end()->run(strip_);
        return;
    }

    // It never runs backwards: what has gone by comes round again.
    float way = y - strip_->getPositionY();
    const bool goesRound = way > 0;
    if (goesRound) way -= wrapHeight();
    // With 4 icons 50 high and the strip at -120, a stop on 0 gives a way of 120, less 200 is -80.
    // It rests at -200, on the repeated first picture, so the position is 4.
    restPosition_ = goesRound && position == 0 ? iconCount_ : position;
    actionhelper::newaction()->moveby(0.2f, Vec2(0, way))->run(strip_);
}

}  // namespace vashtel
