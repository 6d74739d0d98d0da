#pragma once

#include <cstdint>

namespace quorvel {

class BoardSolutionBlockSet;
class BoardSolutionContext;

// What a set of the search has become, where, and what it has left on the board, in one number. From equal ones the
// same can be done, so only the first is followed.
struct TrackedShape {
    TrackedShape(const BoardSolutionContext& context, const BoardSolutionBlockSet* set);
    bool operator==(const TrackedShape&) const = default;

    std::uint64_t fingerprint;
};

}  // namespace quorvel
