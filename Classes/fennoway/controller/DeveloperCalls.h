#pragma once

namespace fennoway {

// Lets scripts call up what ordinary play doesn't show, or only after minutes: "call intro", "call result 4270".
void offerDeveloperCalls();

}  // namespace fennoway
