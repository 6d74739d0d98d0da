/*
 * Restores its members in two rounds, removals first and the rest after them, each in the order of
 * appending.
 */
#include "quorvel/model/history/BoardGroupedState.h"

#include "quorvel/model/history/RemoveIterativeBoardBlockState.h"

#include <algorithm>

namespace quorvel {

void BoardGroupedState::restore() {
    for (const bool removals : {true, false}) {
        for (const auto& member : members_) {
            const bool removes = dynamic_cast<RemoveIterativeBoardBlockState*>(member.get());
            if (removes == removals) member->restore();
        }
    }
}

bool BoardGroupedState::compare(const BoardState* other) const {
    const auto* group = dynamic_cast<const BoardGroupedState*>(other);
    // Works one way: a group of A matches one of A and B, since nothing asks for B. An empty group
    // matches every other group.
    return group && std::all_of(members_.begin(), members_.end(), [group](const auto& own) {
               return std::any_of(group->members_.begin(), group->members_.end(),
                                  [&](const auto& theirs) { return own->compare(theirs); });
           });
}

}  // namespace quorvel
