#pragma once

namespace yabbel {

// Offers scripts a way to any level, and to what no screen leads to.
void offerDeveloperCalls();

}  // namespace yabbel
