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
        auto* record = engine::autoreleased(new Record);
        record->set(subject...);
        members_.pushBack(record);
        return record;
    }

    bool isChanged() const override { return true; }
    void restore() override;                               // first of all, what came later leaves the board
    bool compare(const BoardState* other) const override;  // each record here has its equal there

private:
    engine::RefVector<BoardState> members_;
};

}  // namespace quorvel
