#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/BoardGrid.h"
#include "quorvel/model/hints/SolutionDrawing.h"

namespace quorvel {

// Dots of a hint, which the set wipes away as it passes. The drawing goes with the last of them.
class DotPathSolutionDrawing : public SolutionDrawing {
public:
    ~DotPathSolutionDrawing() override;
    virtual void init(engine::RefVector<BoardCollectible> dots);  // they belong to this one from now on

    bool isEmpty() const override { return dots_.empty(); }
    void removeSelf() override;

private:
    engine::RefVector<BoardCollectible> dots_;
};

}  // namespace quorvel
