#pragma once

#include <set>

namespace dranbe::model {

// How far the player is in a list of levels.
struct LevelState {
    int current = 0;
    int latest = 0;  // the one after the last that is won
    int count = 0;
    std::set<int> doubles{};  // won with the double sausage too
};

}  // namespace dranbe::model
