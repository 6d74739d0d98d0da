#pragma once

#include "test/Prototype.h"
#include "test/polygon/Grid.h"

namespace test {

// A drag draws a straight line, and the cells that it crosses light up.
class LineOnGrid : public Prototype {
public:
    void init() override;

    const Grid* getGrid() const { return grid_; }

private:
    void onTouchMoved(const engine::Touch& touch) override;

    Grid* grid_ = nullptr;
    engine::DrawNode* outline_ = nullptr;
};

}  // namespace test
