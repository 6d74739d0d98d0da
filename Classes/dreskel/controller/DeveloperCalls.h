#pragma once

namespace dreskel {

// Lets scripts `call` what nothing in the game opens or places: "race", "levels", "pauseScreen", "gameOver", "balloon",
// "snow", "stopSnow", "autoplay", "follow COLOUR" and "physics FILE".
void offerDeveloperCalls();

}  // namespace dreskel
