#pragma once

namespace lumotrine {

// For scripts, beside those of every game on wires:
//
//     call options      the menu with the pages of worlds and settings
//     call challenges   from now on runs go to the server "ChallengeHost", and challengers come from it
//     call sign         the banner that asks for a name
//     call world 0|1|2  all further runs take place there
//     call level N      the next run is that level, counted from 1
//     call heat 0|1|2   the ball's trail
//     call complete     wins the level that is being played
//     call new-skin     ends it with the screen of a new skin
void offerDeveloperCalls();

}  // namespace lumotrine
