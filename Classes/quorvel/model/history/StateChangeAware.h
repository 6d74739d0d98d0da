#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/history/BoardState.h"

namespace quorvel {

// Watches one part of the playing board for the history of moves.
class StateChangeAware : public engine::Ref {
public:
    // True when its part isn't as it was last recorded; then it records it anew.
    virtual bool update();
    virtual const engine::RefVector<BoardState>& getCurrentState() const { return records_; }
    virtual void clear() { records_.clear(); }
    virtual void init() = 0;  // records its part as it is now

protected:
    engine::RefVector<BoardState> records_;
};

}  // namespace quorvel
