#pragma once

#include "common/app/PendingCalls.h"

#include <cstdint>
#include <optional>

namespace common {

// The advertisement between two games: at most one in a minute of play. Time in the background doesn't count.
class Interstitial {
public:
    static constexpr const char* PLACEMENT = "level_complete";

    enum class First { AtOnce, AfterAMinute };
    explicit Interstitial(First first);

    void show();  // if one is due; the next is then fetched

private:
    std::optional<std::int64_t> lastMillis_;  // in active time
    PendingCalls pending_;
};

}  // namespace common
