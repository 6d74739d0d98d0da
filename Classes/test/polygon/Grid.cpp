/*
 * Turns lines into cells, and draws the lit cells with the ruling over them. light clears the
 * drawing first, so each call replaces what the last one showed.
 */
#include "test/polygon/Grid.h"

#include "muvex/utils/MathUtils.h"

namespace test {

Grid* Grid::create(const engine::Size& area, float cellSize) {
    auto* grid = engine::autoreleased(new Grid);
    grid->init();
    grid->cellSize_ = cellSize;
    // Rounded up, so that a remainder gets a cell of its own: a width of 330 with cells of 20
    // gives 17 columns.
    grid->columns_ = static_cast<int>(std::ceil(area.width / cellSize));
    grid->rows_ = static_cast<int>(std::ceil(area.height / cellSize));
    grid->light({});
    return grid;
}

void Grid::addCellsUnder(const engine::Vec2& from, const engine::Vec2& to, Cells& cells) const {
    muvex::MathUtils::raytrace(from / cellSize_, to / cellSize_, cells);
}

void Grid::light(const Cells& cells) {
    constexpr engine::ColorRgbaF LINE{1, 1, 1, 1};
    constexpr engine::ColorRgbaF LIGHT{1, 1, 1, 100 / 255.0f};
    const auto corner = [this](int x, int y) {
        return engine::Vec2(static_cast<float>(x), static_cast<float>(y)) * cellSize_;
    };

    clear();
    lit_.clear();
    for (const auto& [x, y] : cells) {
        const bool onPaper = x >= 0 && x < columns_ && y >= 0 && y < rows_;
        // Edges that meet can name a cell twice. The set lets it through once, as a second
        // see-through square would make it brighter.
        if (onPaper && lit_.emplace(x, y).second) drawSolidRect(corner(x, y), corner(x + 1, y + 1), LIGHT);
    }
    for (int x = 0; x <= columns_; ++x) drawLine(corner(x, 0), corner(x, rows_), LINE);
    for (int y = 0; y <= rows_; ++y) drawLine(corner(0, y), corner(columns_, y), LINE);
}

}  // namespace test
