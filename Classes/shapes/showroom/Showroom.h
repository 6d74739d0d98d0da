#pragma once

#include <functional>
#include <string>

// What both grid puzzles offer to a script's `call`.
namespace shapes {

void offerWithNumber(const std::string& name, std::function<void(int)> show);  // from 0 up: "call level 17"
void offerConstellation();

}  // namespace shapes
