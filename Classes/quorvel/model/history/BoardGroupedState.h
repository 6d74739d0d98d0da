#pragma once

#include "engine/base/Containers.h"
#include "engine/base/RefPtr.h"
#include "quorvel/model/history/BoardState.h"

namespace quorvel {

// Several records that are restored together.
class BoardGroupedState : public BoardState {
public:
    // Makes a record of that kind and appends it.
    template <class Record, class... Subject>
    Record* add(const Subject&... subject) {
        Record* state = record<Record>(subject...);
        append(state);
        return state;
    }
    void append(BoardState* state) { members_.pushBack(state); }

    // The first record of that kind; null when there is none.
    template <class Record>
    Record* find() const {
        for (const auto& member : members_) {
            if (auto* found = dynamic_cast<Record*>(member.get())) return found;
        }
        return nullptr;
    }

    bool isChanged() const override { return true; }
    void restore() override;                               // first of all, what came later leaves the board
    bool compare(const BoardState* other) const override;  // each record here has its equal there

private:
    engine::RefVector<BoardState> members_;
};

}  // namespace quorvel
