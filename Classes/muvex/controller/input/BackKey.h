#pragma once

#include <functional>

namespace engine {
class Node;
}

// The phone's back key reaches only what lies in front. It ends with the node.
namespace muvex::backkey {

void closes(engine::Node* panel, std::function<void()> close);  // a panel, box or screen
void waits(engine::Node* cover);                                // a wipe, or what has no use for the key
void pauses(engine::Node* play,
            std::function<void()> openPause);  // what is played on; between two runs it does nothing

}  // namespace muvex::backkey
