#pragma once

#include "test/Prototype.h"
#include "test/polygon/Grid.h"

namespace test {

// Each drag adds a corner to a polygon. The cells under its edges and inside it light up.
class PolygonOnGrid : public Prototype {
public:
    void init() override;

    const Grid* getGrid() const { return grid_; }
    // The first touch leaves two: where it began and where it ended, also when that is the same place.
    const std::vector<engine::Vec2>& getPoints() const { return points_; }

private:
    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void addCellsInside(const std::vector<engine::Vec2>& polygon, Grid::Cells& cells) const;

    Grid* grid_ = nullptr;
    engine::DrawNode* outline_ = nullptr;
    std::vector<engine::Vec2> points_;
};

}  // namespace test
