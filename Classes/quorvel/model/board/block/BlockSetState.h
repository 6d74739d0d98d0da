#pragma once

#include "engine/base/RefPtr.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/solution/BlockSolver.h"

namespace quorvel {

// A snapshot of a block set: where it was, and where each of its blocks was.
class BlockSetState : public engine::Ref {
public:
    virtual void set(BlockSet* set);
    bool equals(const BlockSet* set) const;  // taken from this very set, and nothing has changed since
    bool compareParameters(const BlockSet* set) const;

    // Puts everything back. Blocks that the set has picked up since are dropped where they are.
    virtual void restore() { restore(set_); }
    void restore(BlockSet* set) const;  // onto another set, such as the search's copy

    BlockSet* getBlockSet() const { return set_; }
    const BlockSetParameters& getParameters() const { return parameters_; }
    const Points& getPositions() const { return positions_; }  // in the order of the set's blocks

    // The search's notes: how it came here.
    engine::RefPtr<BlockSetState> previous;
    int moves = 0;
    int drops = 0;

private:
    engine::RefPtr<BlockSet> set_;
    BlockSetParameters parameters_;
    Points positions_;

    friend class ExtendedBlockSetState;
};

// One that also knows the blocks by id, so that it can be shown on the board that a search has copied.
class ExtendedBlockSetState : public BlockSetState {
public:
    void set(BlockSet* set) override;
    // As it was at another moment.
    void set(BlockSet* set, const BlockSetParameters& parameters, Points positions, std::vector<int> ids);
    void restoreFull();  // moves the blocks of those ids; the set's own fields stay

    const std::vector<int>& getIds() const { return ids_; }

    BlockSolver::AdvancedByAction action = BlockSolver::AdvancedByAction::None;

private:
    std::vector<int> ids_;
};

}  // namespace quorvel
