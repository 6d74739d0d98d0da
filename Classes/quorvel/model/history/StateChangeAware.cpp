/*
 * Records anew when nothing is recorded yet or some record reports a change, so the first update()
 * after clear() returns true.
 */
#include "quorvel/model/history/StateChangeAware.h"

#include <algorithm>

namespace quorvel {

bool StateChangeAware::update() {
    const auto isChanged = [](const auto& record) { return record->isChanged(); };
    if (!records_.empty() && std::none_of(records_.begin(), records_.end(), isChanged)) return false;
    init();
    return true;
}

}  // namespace quorvel
