#pragma once

namespace kavotrine {

// For scripts, beside those of every game on wires:
//
//     call intro        the menu with all its pages
//     call world 0|1|2  opens that world, and lets all further runs take place in it
void offerDeveloperCalls();

}  // namespace kavotrine
