#pragma once

namespace engine {
class Node;
}

namespace common {

// For a screen, panel or box that comes under a finger. Until it stands still, after so many seconds, neither it nor
// what lies behind it answers to touches or the back key; a finger that comes down meanwhile presses nothing later.
void answerAfter(engine::Node* screen, float seconds);

// The same for what comes up in the heat of play: whoever is still tapping then is heard only after a short rest, or
// a little later.
void answerAfterRest(engine::Node* screen, float seconds);

}  // namespace common
