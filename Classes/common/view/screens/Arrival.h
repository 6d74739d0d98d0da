#pragma once

namespace engine {
class Node;
}

namespace common {

// For a screen, panel or box that comes under a finger. Until it stands still, after so many seconds, neither it nor
// what lies behind it answers to touches or the back key; a finger that comes down meanwhile presses nothing later.
void answerAfter(engine::Node* screen, float seconds);

}  // namespace common
