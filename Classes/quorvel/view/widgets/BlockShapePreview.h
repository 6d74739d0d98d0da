#pragma once

#include "engine/scene/Sprite.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// Shows the shapes that are still to be built.
class BlockShapePreview : public engine::Sprite {
public:
    // Turns the first shape as a solution would have it on the board.
    virtual void setSolutionShapePoints(const Points& points, bool animate);
};

}  // namespace quorvel
