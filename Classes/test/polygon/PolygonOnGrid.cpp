/*
 * Collects corners in points_ and shows, while a finger moves, the polygon that they make with the
 * finger as the last corner. The finger's place is kept only when the touch ends. Cells under the
 * edges and cells inside go into one list, from which Grid::light drops doubles.
 */
#include "test/polygon/PolygonOnGrid.h"

#include "muvex/utils/MathUtils.h"
#include "muvex/utils/RenderUtils.h"

namespace test {

void PolygonOnGrid::init() {
    Prototype::init();
    grid_ = Grid::create(getLayer()->getContentSize(), 10);
    getLayer()->addChild(grid_);
    outline_ = addPen();
}

void PolygonOnGrid::onTouchBegan(const engine::Touch& touch) {
    if (points_.empty()) points_.push_back(inLayer(touch.getLocation()));
}

void PolygonOnGrid::onTouchMoved(const engine::Touch& touch) {
    std::vector<engine::Vec2> polygon = points_;
    polygon.push_back(inLayer(touch.getLocation()));

    outline_->clear();
    Grid::Cells cells;
    // Two points have one edge; going round would trace it there and back. There are at least two,
    // as onTouchBegan fills an empty points_.
    const std::size_t edges = polygon.size() >= 3 ? polygon.size() : 1;
    for (std::size_t i = 0; i < edges; ++i) {
        const engine::Vec2& next = polygon[(i + 1) % polygon.size()];
        outline_->drawLine(polygon[i], next, WHITE);
        grid_->addCellsUnder(polygon[i], next, cells);
    }
    if (polygon.size() >= 3) addCellsInside(polygon, cells);
    grid_->light(cells);
}

void PolygonOnGrid::onTouchEnded(const engine::Touch& touch) { points_.push_back(inLayer(touch.getLocation())); }

// A cell counts by its lower left corner.
void PolygonOnGrid::addCellsInside(const std::vector<engine::Vec2>& polygon, Grid::Cells& cells) const {
    const float size = grid_->getCellSize();
    const auto inCells = [size](float length) { return static_cast<int>(std::floor(length / size)); };
    const engine::Rect box = muvex::RenderUtils::getRectFromPoints(polygon);
    const int left = inCells(box.origin.x), bottom = inCells(box.origin.y);
    // A box from 18 to 31 with cells of 10 gives columns 1 and 2. Column 3 can have a corner
    // inside too, at 30, but there an edge passes through the same cell and lights it.
    for (int x = left; x <= left + inCells(box.size.width); ++x) {
        for (int y = bottom; y <= bottom + inCells(box.size.height); ++y) {
            const engine::Vec2 corner = engine::Vec2(static_cast<float>(x), static_cast<float>(y)) * size;
            if (muvex::MathUtils::pointInPolygon(corner, polygon)) cells.emplace_back(x, y);
        }
    }
}

}  // namespace test
