/*
 * Stacks coloured fillings in a dark glass from the bottom up and drains the lowest. fillings_
 * keeps them in that order, and each one's height and place are shares of the content height.
 * Random new fillings go on top when the sum falls below 1.
 */
#include "vashtel/model/juice/JuiceMeter.h"

#include "engine/base/Random.h"
#include "engine/scene/DrawNode.h"
#include "muvex/utils/VisibleRect.h"
#include "vashtel/model/Basics.h"

namespace vashtel {

JuiceMeter* JuiceMeter::create() {
    auto* meter = engine::autoreleased(new JuiceMeter);
    meter->init();
    // Needs the content size that init sets, since the fillings are measured by it.
    meter->reset();
    return meter;
}

bool JuiceMeter::init() {
    ScreenObject::init();
    const engine::Vec2 size = engine::Vec2(muvex::VisibleRect::getVisibleRect().size) * engine::Vec2(0.05f, 0.85f);
    setContentSize(engine::Size(size));
    setPosition(muvex::VisibleRect::percent(0.1f, 0.5f));
    auto* glass = engine::DrawNode::create();
    glass->drawSolidRect(size * -0.52f, size * 0.52f, {0, 0, 0, 0.5f});
    addCentred(this, glass);
    return true;
}

// Each new filling takes 0.1 to 0.3 of the glass, so it takes about four to ten, and the last may
// rise above a level of 1.
void JuiceMeter::reset() {
    for (JuiceMeterFilling* filling : fillings_) filling->removeFromParent();
    fillings_.clear();
    while (getTotalFill() < 1) generateFilling();
}

float JuiceMeter::getTotalFill() const {
    float total = 0;
    for (const JuiceMeterFilling* filling : fillings_) total += filling->getValue();
    return total;
}

JuiceMeterFilling* JuiceMeter::addFilling(float amount) {
    const float width = getContentSize().width;
    auto* filling = JuiceMeterFilling::create({width, getJuicePosition(amount)}, amount, Candy::getRandomColor());
    // The total is read before the new filling joins the list, so it starts where the others end.
    filling->setPosition(width / 2, getJuicePosition(getTotalFill()));
    addChild(filling);
    fillings_.pushBack(filling);
    return filling;
}

float JuiceMeter::generateFilling() { return addFilling(engine::uniformFloat(0.1f, 0.3f))->getValue(); }

void JuiceMeter::shred(Candy::Color color, float amount) {
    if (fillings_.empty() || fillings_.front()->getCandyColor() != color) return;
    // What is left over isn't passed on to the next filling.
    if (fillings_.front()->shred(amount) > 0) {
        fillings_.front()->removeFromParent();
        fillings_.erase(0);
    }
    // Everything above sinks by what was drained: after 0.2 loses 0.05, the next filling starts at
    // 0.15.
    float level = 0;
    for (JuiceMeterFilling* filling : fillings_) {
        filling->setPositionY(getJuicePosition(level));
        level += filling->getValue();
    }
    if (level < 1) generateFilling();
}

}  // namespace vashtel
