#pragma once

namespace sklenta::controller {

// Lets scripts call what no race leads to: "tutorial", "brake", "touch-control", "rival", "finish-line", "pause" and
// "game-over".
void offerDeveloperCalls();

}  // namespace sklenta::controller
