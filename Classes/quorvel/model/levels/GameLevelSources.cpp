/*
 * Gives load and unload reasons the names that statistics use, taking the enum's number as the
 * place in a table.
 */
#include "quorvel/model/levels/GameLevelSources.h"

#include <iterator>

namespace quorvel {

namespace {

// Both tables must keep the order of their enum. Load reason 4 lies past the four names here, so
// it becomes "Other".
constexpr const char* LOAD_NAMES[] = {"Selected", "Continued", "CameBack", "Restarted"};
constexpr const char* UNLOAD_NAMES[] = {"Complete",         "GameOver",  "Other",  "Leave",
                                        "LeaveForPrevious", "Continued", "Skipped"};

template <typename Source, std::size_t N>
const char* nameOf(Source source, const char* const (&names)[N]) {
    const auto index = static_cast<std::size_t>(source);
    return index < N ? names[index] : "Other";
}

}  // namespace

const char* getSourceName(GameLevelLoadSource source) { return nameOf(source, LOAD_NAMES); }
const char* getSourceName(GameLevelUnloadSource source) { return nameOf(source, UNLOAD_NAMES); }

}  // namespace quorvel
