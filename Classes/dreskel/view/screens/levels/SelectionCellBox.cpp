/*
 * Shows a box with a lock and decides what a tap on it means. There is no field for being locked:
 * the child named "lock" is the state, so initState() makes the box locked by adding it and
 * unlock() ends that by removing it. The selection is held by the row.
 */
#include "dreskel/view/screens/levels/SelectionCellBox.h"

#include "dreskel/view/screens/Overlays.h"
#include "dreskel/view/screens/levels/LevelSelectionCell.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/spritehelper.h"

namespace dreskel {

using namespace muvex;

SelectionCellBox* SelectionCellBox::create(LevelSelectionCell* cell, int boxIndex) {
    auto* box = engine::autoreleased(new SelectionCellBox(cell, boxIndex));
    box->initWithFile(PICTURE);
    box->initState();
    return box;
}

void SelectionCellBox::initState() {
    setOpacity(LOCKED_OPACITY);
    spritehelper::newsprite("Interface/lock.png")->name("lock")->add(this)->center(nullptr);

    const engine::Size size = getContentSize();
    auto* caption = engine::Label::create("NEED %S POINTS", "fonts/LuckiestGuy.ttf", 14);
    caption->setDimensions(size.width, 0.4f * size.height);
    caption->setAlignment(engine::Label::Align::Center, engine::Label::VerticalAlign::Bottom);
    caption->enableOutline({53, 33, 63, 255}, 1.5f);
    nodehelper::set(caption)->anchor({0.5f, 0})->pos({size.width / 2, 0})->name("label")->add(this);
}

// A locked box is unlocked and then selected by the same tap. Box 0 is the selected one from the
// start, yet its first tap only unlocks it, because the lock is tested first.
void SelectionCellBox::onTap() {
    overlays::playClick();
    if (isLocked()) {
        unlock();
    } else if (boxIndex_ == cell_->getCurrentSelectedIndex()) {
        return cell_->playLevel();
    }
    cell_->setCurrentSelectedIndex(boxIndex_);
}

void SelectionCellBox::unlock() {
    removeChildByName("lock");
    removeChildByName("label");
    setOpacity(255);
    // One unlocked box lights up the whole row, while the other box keeps its own dim opacity
    // until it is unlocked too.
    cell_->setOpacity(255);
}

}  // namespace dreskel
