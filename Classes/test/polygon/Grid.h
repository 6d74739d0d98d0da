#pragma once

#include "engine/scene/DrawNode.h"
#include "muvex/model/core/vars/IntPoint.h"

#include <set>

namespace test {

// Squared paper whose cells can be lit.
class Grid : public engine::DrawNode {
public:
    using Cells = std::vector<muvex::IntPoint>;

    static Grid* create(const engine::Size& area, float cellSize);

    float getCellSize() const { return cellSize_; }
    void addCellsUnder(const engine::Vec2& from, const engine::Vec2& to, Cells& cells) const;  // under that line
    void light(const Cells& cells);                                                            // these and no others
    const std::set<muvex::IntPoint>& getLitCells() const { return lit_; }

private:
    Grid() : DrawNode(1) {}

    float cellSize_ = 0;
    int columns_ = 0;
    int rows_ = 0;
    std::set<muvex::IntPoint> lit_;
};

}  // namespace test
