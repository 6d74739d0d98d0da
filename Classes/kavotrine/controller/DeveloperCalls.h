#pragma once

namespace kavotrine {

// For scripts, once the menu is up:
//
//     call intro            the menu with all its pages
//     call challenge-layer  the wait for a challenger
//     call tutorial         the easier way to play
//     call world 0|1|2      opens that world, and lets all further runs take place in it
//     call score N          adds so many points
void offerDeveloperCalls();

}  // namespace kavotrine
