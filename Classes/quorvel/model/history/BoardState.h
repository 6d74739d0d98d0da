#pragma once

#include "engine/base/Ref.h"

namespace quorvel {

// A record of one thing on the playing board, which can be put back. It holds only while its level is loaded.
class BoardState : public engine::Ref {
public:
    template <class Record, class... Subject>
    static Record* record(const Subject&... subject) {
        auto* state = engine::autoreleased(new Record);
        state->set(subject...);
        return state;
    }

    virtual bool isChanged() const = 0;  // the board is no longer as recorded
    virtual void restore() = 0;
    // Whether the two are the same to the player. Records of what he doesn't see equal anything.
    virtual bool compare(const BoardState* other) const = 0;
};

}  // namespace quorvel
