#pragma once

namespace quorvel {

// For scripts: "call tour" shows every screen once, "call level 3-12" loads a level, and "call themes" and others show
// the screens that nothing leads to.
void offerDeveloperCalls();

}  // namespace quorvel
