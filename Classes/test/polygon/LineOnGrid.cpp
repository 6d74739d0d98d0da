/*
 * Works out the line and its cells anew at each move, from the touch's start and its present
 * place, both taken into the layer's space.
 */
#include "test/polygon/LineOnGrid.h"

namespace test {

void LineOnGrid::init() {
    Prototype::init();
    grid_ = Grid::create(getLayer()->getContentSize(), 20);
    getLayer()->addChild(grid_);
    outline_ = addPen();
}

void LineOnGrid::onTouchMoved(const engine::Touch& touch) {
    const engine::Vec2 start = inLayer(touch.getStartLocation());
    const engine::Vec2 end = inLayer(touch.getLocation());
    outline_->clear();
    outline_->drawLine(start, end, WHITE);

    Grid::Cells cells;
    grid_->addCellsUnder(start, end, cells);
    grid_->light(cells);
}

}  // namespace test
