#pragma once

namespace yabbel {

// Offers scripts a way to any level, and to what no screen leads to. Call these while a level is being played.
void offerDeveloperCalls();

}  // namespace yabbel
