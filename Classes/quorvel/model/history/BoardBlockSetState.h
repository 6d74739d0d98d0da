#pragma once

#include "engine/base/RefPtr.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/history/BoardState.h"
#include "quorvel/model/solution/BlockSolver.h"

namespace quorvel {

// The player's set: where it was, which way it went, and its blocks. Restoring lets go of those that it has picked up
// since.
class BoardBlockSetState : public BoardState {
public:
    void set(BlockSet* set);
    bool isChanged() const override;
    void restore() override;
    bool compare(const BoardState* other) const override;
    static bool compare(const BoardBlockSetState* a, const BoardBlockSetState* b) { return a->compare(b); }

    // How the set came from here to a later record; None when it hasn't moved.
    BlockSolver::AdvancedByAction getMoveTo(const BoardBlockSetState* later) const;

private:
    engine::RefPtr<BlockSet> set_;
    BlockSetParameters parameters_;
    std::vector<int> ids_;
    Points cells_;
};

}  // namespace quorvel
