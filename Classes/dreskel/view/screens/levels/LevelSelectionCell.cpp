/*
 * Builds a row from a tile and its boxes, placed from left to right, and hands taps on to the
 * boxes. The row holds which box is selected, while the box decides whether a tap unlocks, selects
 * or plays, and calls back into the row for the last two.
 */
#include "dreskel/view/screens/levels/LevelSelectionCell.h"

#include "dreskel/view/hud/Lettering.h"
#include "muvex/utils/render/spritehelper.h"

namespace dreskel {

using namespace muvex;

LevelSelectionCell* LevelSelectionCell::create(int row, OnPlay onPlay) {
    auto* cell = autoreleased(new LevelSelectionCell(row, std::move(onPlay)));
    cell->init();
    cell->layOut();
    return cell;
}

void LevelSelectionCell::layOut() {
    setName("row" + std::to_string(levelIndex_));
    tile_ = spritehelper::newsprite(TILE_PICTURE)->anchor({0, 0.5f})->name("tile")->add(this)->get();
    const engine::Size tileSize = tile_->getContentSize();
    tile_->setPositionY(tileSize.height / 2);

    engine::Node* left = tile_;
    for (int index = 0; index < std::ssize(boxes_); ++index) {
        SelectionCellBox* box = boxes_[index] = SelectionCellBox::create(this, index);
        // Each box is placed 5 to the right of the one before it, and the first beside the tile,
        // so `left` ends up as the last box.
        left = nodehelper::set(box)->anchor({0, 0.5f})->name("box")->add(this)->offsetfrom(left, {5, 0}, {1, 0})->get();
    }
    // Three columns of a grid of four, which stands in the middle of the screen.
    setContentSize({3 * (left->getContentSize().width + 5) + tileSize.width, tileSize.height});

    auto* number = lettering::plain("#" + std::to_string(levelIndex_));
    nodehelper::set(number)->anchor({0, 1})->pos({10, tileSize.height - 20})->name("label")->add(this);
    // Cascading carries the dimming to the tile and the number, until a box that is unlocked sets
    // the row back to 255.
    setCascadeOpacityEnabled(true);
    setOpacity(SelectionCellBox::LOCKED_OPACITY);
}

void LevelSelectionCell::onTap(const engine::Vec2& location) {
    if (nodehelper::hitTest(tile_, location)) return boxes_[selectedIndex_]->onTap();
    for (SelectionCellBox* box : boxes_) {
        if (nodehelper::hitTest(box, location)) return box->onTap();
    }
}

// The old box shrinks before the new one grows, so choosing the selected box again still leaves it
// at 1.05.
void LevelSelectionCell::setCurrentSelectedIndex(int box) {
    boxes_[selectedIndex_]->setScale(1);
    selectedIndex_ = box;
    boxes_[box]->setScale(1.05f);
}

}  // namespace dreskel
