#pragma once

#include <functional>

namespace engine {
class Node;
}

// The phone's back key reaches only what lies in front. So does the player's turning away, to another app or another
// window. Both end with the node.
namespace muvex::backkey {

// A panel, box or screen: the key closes it. Whoever turns away finds it again as it was; one that would go on by
// itself stops that when the player turns away.
void closes(
    engine::Node* panel, std::function<void()> close, std::function<void()> whenTurnedAway = [] {});

// A wipe, or a screen on its way in: the key has to wait.
void waits(engine::Node* cover);

// What is played on: the key opens its pause, and so does turning away. Between two runs the function does nothing.
void pauses(engine::Node* play, std::function<void()> openPause);

// The player turns away.
void turnAway();

}  // namespace muvex::backkey
