/*
 * Moves brick lines between a free and an active list, and lets shredding eat through the active
 * ones in order. init() has to run first, as create() does, to fill both lists.
 */
#include "vashtel/model/bricks/BrickManager.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/VisibleRect.h"

namespace vashtel {

BrickManager* BrickManager::create() {
    auto* manager = engine::autoreleased(new BrickManager);
    manager->init();
    return manager;
}

void BrickManager::init() {
    constexpr int LINES = 4;
    bricks_ = muvex::ExpandingObjectCache<Brick*>::create(Brick::create, &Brick::isActive);
    const engine::Rect screen = muvex::VisibleRect::getVisibleRect();
    const engine::Size lineSize(screen.size.width, 0.05f * screen.size.height);

    // The shade spans all the lines: 4 times 0.05 is the lowest fifth of the visible height.
    band_ = muvex::ScreenObject::create();
    band_->hook().pos(screen.origin).view(muvex::viewlayer::PLAIN);
    auto* shade = engine::DrawNode::create();
    shade->drawSolidRect({}, {lineSize.width, lineSize.height * LINES}, {0, 0, 0, 0.2f});
    band_->addChild(shade);

    for (int i = 0; i < LINES; ++i) {
        BrickLine* line = BrickLine::create();
        line->setAnchorPoint({0, 0});
        line->setLineSize(lineSize);
        freeLines_.pushBack(line);
        // Takes the line just pushed, so the free list is empty again after each round and the
        // levels run from 0 to 3.
        addBrickLine();
    }
}

void BrickManager::addBrickLine() {
    if (!muvex::Assertion::make(!freeLines_.empty())) return;
    BrickLine* line = freeLines_.back();
    line->setLevel(static_cast<int>(activeLines_.size()));
    line->reset();
    // Joins the active list before leaving the free one, so the line is never without a list that
    // holds it.
    activeLines_.pushBack(line);
    freeLines_.eraseObject(line);
}

// Each line is offered only what earlier ones left: of 10, if two take 4 and 3, the third gets 3.
// Done lines are replaced after the loop, since that changes the list it walks.
void BrickManager::shred(PlanetColor color, float amount) {
    float remaining = amount;
    for (BrickLine* line : activeLines_) {
        if (line->isLineShreddable()) remaining -= line->shredColor(color, remaining);
    }
    muvex::Assertion::make(remaining <= amount);
    if (remaining < amount) replaceDoneLines();
}

void BrickManager::replaceDoneLines() {
    size_t toAdd = 0;
    for (size_t i = 0; i < activeLines_.size();) {
        if (!activeLines_[i]->isDone()) {
            ++i;
            continue;
        }
        for (size_t below = 0; below < i; ++below) activeLines_[below]->incrementLevel();
        toAdd += i;
        freeLines_.pushBack(activeLines_[i]);
        // The index stays put, because the next line slides into this place.
        activeLines_.erase(i);
    }
    for (; toAdd > 0; --toAdd) addBrickLine();
}

}  // namespace vashtel
