#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

namespace quorvel {

class BlockGridCell;

// Walks over the playing board's cells along a row or a column, both ends included. A diagonal has no cells.
class BlockGridLineIterator : public engine::Ref {
public:
    void setLine(const engine::Vec2& from, const engine::Vec2& to);
    bool hasNext();
    BlockGridCell* next();  // null off the board

private:
    engine::Vec2 current_;
    engine::Vec2 end_;
    bool horizontal_ = false;
    float step_ = 1;
    bool done_ = true;
};

}  // namespace quorvel
