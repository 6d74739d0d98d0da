#pragma once

namespace vashtel {

// For scripts: "call menu", "call card 3", "call reward 7" and so on show what play reaches only now and then.
void offerDeveloperCalls();

}  // namespace vashtel
