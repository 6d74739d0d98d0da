#pragma once

#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/collections/Shapes.h"

namespace quorvel {

// Walks round the board a few cells inside its edge, looking for places where loose blocks may appear.
class SpawnBlocksIterator : public engine::Ref {
public:
    // Size and distances in cells: the walk lies `inset` inside the edge, the innermost places `depth` inside.
    void reset(const engine::Size& boardSize, int inset, int depth);
    void advance(float cells);

    engine::Vec2 getPosition() const;
    engine::Vec2 getAdvanceNormal() const;                // points inwards
    engine::Vec2 getOffsetPosition(float inwards) const;  // 0 on the walk, 1 at the innermost place
    int getClosestSide(const engine::Vec2& cell) const;   // as in muvex::RectShapeTranversal

private:
    muvex::AtomicRef<muvex::RectShapeTranversal*> walk_;
    int inset_ = 0;
    int depth_ = 0;
};

}  // namespace quorvel
