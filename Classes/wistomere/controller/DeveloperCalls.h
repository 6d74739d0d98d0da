#pragma once

namespace wistomere {

// For scripts: "call story 3", "call hint 3" and "call solution 3" open a puzzle, "call time 12.5" winds it to that
// second, and "call selfCheck" plays the test story.
void offerDeveloperCalls();

}  // namespace wistomere
