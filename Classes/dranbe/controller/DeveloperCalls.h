#pragma once

namespace dranbe::controller {

// For scripts: "call level levelCat", "call boost 1", "call settings" and the other screens by name.
void offerDeveloperCalls();

}  // namespace dranbe::controller
