#pragma once

namespace shapes {

// For scripts, in both grid puzzles: "call constellation".
void offerDeveloperCalls();

}  // namespace shapes
