#pragma once

#include <functional>

namespace engine {
class Node;
}

// The phone's back key reaches only what lies in front. It ends with the node.
namespace muvex::backkey {

void closes(engine::Node* panel, std::function<void()> close);  // a panel, box or screen
// What is played on. The function gives false while nothing runs that could be paused.
void pauses(engine::Node* play, std::function<bool()> openPause);
void waits(engine::Node* cover);  // a wipe, or a screen on its way in
// A screen without a use for the key, which doesn't reach what lies behind it either.
void ignores(engine::Node* screen);

}  // namespace muvex::backkey
