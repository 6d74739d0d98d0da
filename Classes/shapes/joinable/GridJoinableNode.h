#pragma once

#include "common/joinable/BlockStyle.h"
#include "common/joinable/GridJoinable.h"
#include "engine/scene/Node.h"

namespace shapes {

using common::BlockStyle;
using common::GridJoinable;
using common::GridJoinableJoiningContext;

inline constexpr float CELL_SIZE = 32;  // units, in the space of a block's parent

// A joinable block that stands in a cell of its parent.
class GridJoinableNode : public engine::Node, public GridJoinable {
public:
    static GridJoinableNode* createWithSpriteSheet(bool smallImages);  // in the plain style

    virtual engine::Node* getOptimizedNode() = 0;  // what is coloured, moved and added to a parent
    virtual void resetDisplay() = 0;               // to the bare block

    virtual void redraw(Context* context) {
        resetDisplay();
        refreshSides(context);
        refreshCorners(context);
    }

    const engine::Vec2& getGridPosition() const override { return gridPosition_; }
    // Joins go by the grid position; the node itself may be on its way there.
    void assignGridPosition(const engine::Vec2& cell) { gridPosition_ = cell; }
    void setGridPosition(const engine::Vec2& cell) {
        assignGridPosition(cell);
        setPosition(calculateGridPosition(cell));
    }
    static engine::Vec2 calculateGridPosition(const engine::Vec2& cell) {
        return (cell + engine::Vec2(0.5f, 0.5f)) * CELL_SIZE;
    }

private:
    engine::Vec2 gridPosition_;
};

}  // namespace shapes
